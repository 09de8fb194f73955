/*
 * Checks that Precompiler.Compile leaves almost nothing to compile when code first runs. Walk
 * holds an async method, an iterator and lambdas, and the runtime's count of compiled methods is
 * compared before and after one walk.
 */
using System.Reflection;
using System.Runtime;

namespace Stage.Tests;

public sealed class PrecompilerTests
{
    readonly record struct Step(int Length);

    /// <summary>A turn in small: it waits, looks through what a list holds, and goes on step by step.</summary>
    sealed class Walk
    {
        readonly TaskCompletionSource<int> _die = new();

        public int At { get; private set; }

        public void Throw(int die) => _die.SetResult(die);

        public async Task Go()
        {
            foreach (var step in Steps(await _die.Task))
                At += step.Length;
        }

        static IEnumerable<Step> Steps(int count)
        {
            for (int i = 0; i < count; i++)
                yield return new(new List<Step> { new(1), new(2) }.Where(step => step.Length > 1).Sum(step => step.Length));
        }
    }

    [Fact]
    public void The_first_turn_has_next_to_nothing_left_to_compile()
    {
        // Async methods, iterators and lambdas keep their code in private nested types, so these
        // are collected at any depth.
        static Type[] Parts(Type type) => [type, .. type.GetNestedTypes(BindingFlags.NonPublic).SelectMany(Parts)];

        Precompiler.Compile([.. Parts(typeof(Walk)), .. Parts(typeof(Step))]);
        long before = JitInfo.GetCompiledMethodCount(currentThread: true);
        var walk = new Walk();
        var going = walk.Go();
        // Go continues inside this call, on the same thread, so the count for this thread includes
        // it.
        walk.Throw(3);
        long compiled = JitInfo.GetCompiledMethodCount(currentThread: true) - before;

        Assert.True(going.IsCompletedSuccessfully);
        Assert.Equal(6, walk.At);
        Assert.InRange(compiled, 0, 5);
    }
}
