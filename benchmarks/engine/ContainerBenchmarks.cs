using BenchmarkDotNet.Attributes;
using Vell.Engine;

namespace Vell.Benchmarks;

/// <summary>
/// Goals: a singleton is resolved in under 50 ns, a container with 300 services is set up in under 5 ms, and a template of 50 objects with 120
/// components is copied and injected in under 100 microseconds. Only the created objects are allocated.
/// </summary>
[MemoryDiagnoser]
public class ContainerBenchmarks
{
    readonly World world = new();
    readonly SceneObject template = new("Panel");
    Container battle = null!;

    [GlobalSetup]
    public void SetUp()
    {
        world.MakeCurrent();
        world.Container.Bind<Clock>().Single();
        world.Container.Bind<Score>().Single();
        // The singletons are in the world's container, four levels above that of the battle.
        var start = new Container(world.Scenes.CreateEmpty("Start").Container);
        battle = new(new(start));
        battle.Bind<Bullet>();

        // With the template itself, there are 50 objects.
        const int Children = 49, Badges = 71;
        for (int i = 0; i < Children; i++) template.CreateChild("Part").Add<Label>();
        for (int i = 0; i < Badges; i++) template.Transform[i % Children].Object.Add<Badge>();
    }

    [Benchmark]
    public object ResolveSingletonOfAnAncestor() => battle.Resolve<Clock>();

    [Benchmark]
    public object ResolveTransient() => battle.Resolve<Bullet>();

    [Benchmark]
    public void SetUpContextOf300Services()
    {
        using var context = new Container(battle);
        for (int i = 0; i < 300; i++) context.Bind<Service>().AndInterfaces().Id(i).Single();
        for (int i = 0; i < 300; i++) context.Resolve<Service>(i);
    }

    [Benchmark]
    public void CopyAndInjectTemplate() => battle.Instantiator.Copy(template).DestroyNow();

    public interface IService;

    public sealed class Clock;
    public sealed class Score;

    public sealed class Bullet(Clock clock)
    {
        public Clock Clock => clock;
    }

    public sealed class Service(Clock clock, Score score) : IService
    {
        [Inject] public readonly Clock InjectedClock = clock;
        public Score Score => score;
    }

    public sealed class Label : Component
    {
        [Inject] readonly Clock clock = null!;
        [Authored] public string Text = "Label";
        public Clock Clock => clock;
    }

    public sealed class Badge : Component
    {
        [Inject] readonly Clock clock = null!;
        [Inject] readonly Score score = null!;
        [Authored] public int Number = 3;
        public (Clock, Score) Both => (clock, score);
    }
}
