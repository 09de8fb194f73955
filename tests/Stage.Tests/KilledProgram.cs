using System.Diagnostics;

/// <summary>The test program once more, in a process of its own, where it tells one number after the other until it is killed.</summary>
static class KilledProgram
{
    /// <summary>Lets it live until some moment after one of its next numbers. Answers the last that it has told.</summary>
    /// <param name="told">The last one before.</param>
    public static int Live(int told, Random random, params string[] arguments)
    {
        string[] command = ["exec", typeof(KilledProgram).Assembly.Location, .. arguments];
        var start = new ProcessStartInfo(Environment.ProcessPath!, command) { RedirectStandardInput = true, RedirectStandardOutput = true };
        using var program = Process.Start(start)!;
        for (int until = told + random.Next(1, 80); told < until;)
            told = int.Parse(program.StandardOutput.ReadLine()!);
        Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 5));
        program.Kill();
        if (program.StandardOutput.ReadToEnd().Split('\n') is [.., var last, _])
            told = int.Parse(last);
        program.WaitForExit();
        return told;
    }

    /// <summary>For the program itself: when the tests are ended, nobody is left to kill it, and it would fill the disk.</summary>
    public static void EndWithTests() => Task.Run(static () =>
    {
        Console.In.Read(); // nobody ever writes there, so this waits until the tests are gone
        Environment.Exit(0);
    });
}
