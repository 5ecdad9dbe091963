using System.Collections;
using BenchmarkDotNet.Attributes;
using Vell.Engine;

namespace Vell.Benchmarks;

/// <summary>
/// Goals: a frame with 10,000 components whose frame callback does nothing takes less than 0.3 ms, one with 1,000 coroutines that wait for
/// the next frame less than 0.1 ms. Neither allocates memory.
/// </summary>
[MemoryDiagnoser]
[MinColumn]
public class FrameBenchmarks
{
    const double FrameTime = 1 / 60d;

    World worldWithComponents = null!, worldWithCoroutines = null!;

    [GlobalSetup]
    public void SetUp()
    {
        worldWithComponents = new();
        var scene = worldWithComponents.Scenes.CreateEmpty("Components");
        for (int i = 0; i < 10_000; i++) scene.Create("Idler").Add<Idler>();
        worldWithCoroutines = new();
        scene = worldWithCoroutines.Scenes.CreateEmpty("Routines");
        for (int i = 0; i < 1000; i++) scene.Create("Idler").Add<Waiter>();
    }

    [Benchmark]
    public void TenThousandComponents() => worldWithComponents.Frame(FrameTime);

    [Benchmark]
    public void ThousandCoroutines() => worldWithCoroutines.Frame(FrameTime);

    public sealed class Idler : Component
    {
        protected override void Frame() { }
    }

    public sealed class Waiter : Component
    {
        protected override void Created() => StartRoutine(Wait());

        static IEnumerator Wait()
        {
            while (true) yield return null;
        }
    }
}
