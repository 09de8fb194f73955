/*
 * Checks that a task passed through Excuse raises no UnobservedTaskException when it fails after
 * its waiter has timed out.
 */
using System.Runtime.CompilerServices;

public class FaultTests
{
    [Fact]
    public void What_fails_after_everybody_has_given_up_is_no_fault()
    {
        List<Exception> unheard = [];
        void Hear(object? sender, UnobservedTaskExceptionEventArgs error) => unheard.Add(error.Exception);
        TaskScheduler.UnobservedTaskException += Hear;
        GiveUp();
        // The event is raised by the finalizer of a failed task, so the task must be collected and
        // its finalizer awaited before the handler is removed.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        TaskScheduler.UnobservedTaskException -= Hear;
        Assert.Empty(unheard);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // a frame of the stack that is left holds nothing
    static void GiveUp()
    {
        // The wait ends at once with a timeout because the task is still open. Only then does the
        // task fail, with nobody left to read its exception.
        var answer = new TaskCompletionSource();
        Assert.IsType<TimeoutException>(answer.Task.Excuse().WaitAsync(TimeSpan.Zero).Exception?.InnerException);
        answer.SetException(new IOException("The browser has closed the connection."));
    }
}
