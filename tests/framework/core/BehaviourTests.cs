using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Dispatcher;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class BehaviourTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    sealed class Recorder : VantrelReinitializableBehaviour, IPoolEntered
    {
        public readonly List<string> Log = [];

        public void OnEnterPool() => Log.Add("pooled");
        protected override void Initialized()
        {
            Initialize();
            Log.Add("initialized");
        }
        protected override void InitializedThenEnabled() => Log.Add("enabled");
        protected override void Reinitialized() => Log.Add("reinitialized");
    }

    [Fact]
    public void A_behaviour_reports_being_enabled_only_after_its_initialisation()
    {
        var recorder = world.Add<Recorder>();
        world.Step();
        Assert.Equal(["initialized", "enabled"], recorder.Log);
        recorder.Enabled = false;
        recorder.Enabled = true;
        Assert.Equal(["initialized", "enabled", "enabled"], recorder.Log);

        var parent = world.Scene.Create("parent");
        parent.SetActive(false);
        var earlyRecorder = parent.CreateChild("child").Add<Recorder>();
        parent.InitializeChildren(includeInactive: false);
        Assert.Empty(earlyRecorder.Log);
        parent.InitializeChildren(includeInactive: true);
        parent.SetActive(true);
        world.Step();
        Assert.Equal(["initialized", "enabled"], earlyRecorder.Log);
    }

    [Fact]
    public void A_pool_returns_the_last_released_object_ready_for_use()
    {
        var pool = world.Add<PoolingService>("pool");
        var home = world.Scene.Create("home").Transform;
        int createdCount = 0;
        Recorder Make()
        {
            createdCount++;
            return new SceneObject("pooled").Add<Recorder>();
        }

        pool.Warm(Make, 2);
        var first = pool.Claim(Make, home, new(1, 2, 3));
        Assert.Equal((2, home, new Vector3(1, 2, 3)), (createdCount, first.Transform.Parent, first.Transform.Position));
        Assert.Equal(["pooled", "initialized", "enabled"], first.Log);

        first.Log.Clear();
        pool.Release(first);
        pool.Release(first);
        Assert.False(first.Object.IsActive);
        Assert.NotSame(first, pool.Claim(Make, Vector3.Zero, "highRes"));
        Assert.Same(first, pool.Claim(Make, Vector3.Zero));
        Assert.Equal(["pooled", "enabled", "reinitialized"], first.Log);
        Assert.Equal(3, createdCount);
    }

    [Fact]
    public void Destroying_a_hierarchy_returns_its_pooled_parts_to_their_pool()
    {
        var pool = world.Add<PoolingService>("pool");
        Recorder Make() => new SceneObject("pooled").Add<Recorder>();
        var panel = world.Scene.Create("panel");
        var part = pool.Claim(Make, panel.Transform, Vector3.Zero, "variant");

        panel.GameplayDestroy();
        panel.GameplayDestroy();
        world.Step();

        Assert.False(panel.IsAlive());
        Assert.Same(part, pool.Claim(Make, Vector3.Zero, "variant"));
        part.Object.SetActive(false);
        part.Object.GameplayDestroy();
        Assert.Same(part, pool.Claim(Make, Vector3.Zero, "variant"));
        Assert.True(part.IsAlive());
    }

    [Fact]
    public void A_list_pool_returns_a_recent_list_with_enough_capacity_or_else_enlarges_one()
    {
        VantrelListPool<BehaviourTests>.Clear();
        foreach (int capacity in new[] { 4, 200, 8 }) VantrelListPool<BehaviourTests>.Release(new(capacity));
        Assert.Equal(200, VantrelListPool<BehaviourTests>.Claim(100).Capacity);

        VantrelListPool<BehaviourTests>.Clear();
        var lists = Enumerable.Range(0, 9).Select(_ => new List<BehaviourTests>(4)).ToArray();
        foreach (var list in lists) VantrelListPool<BehaviourTests>.Release(list);
        Assert.Same(lists[1], VantrelListPool<BehaviourTests>.Claim(100));
        Assert.Equal((100, 8), (lists[1].Capacity, VantrelListPool<BehaviourTests>.GetSize()));
        Assert.Same(lists[7], VantrelListPool<BehaviourTests>.Claim());
    }

    [Fact]
    public void Posted_actions_run_in_order_and_those_after_a_throwing_one_run_in_the_next_frame()
    {
        var log = new List<string>();
        var dispatcher = new Dispatcher();
        dispatcher.Invoke(() => dispatcher.Invoke(() => log.Add("posted while running")));
        dispatcher.Invoke(() => log.Add("first"));
        dispatcher.InvokePending();
        Assert.Equal(["first", "posted while running"], log);

        dispatcher.Invoke(() => throw new FormatException());
        dispatcher.Invoke(() => log.Add("next frame"));
        Assert.Throws<FormatException>(dispatcher.InvokePending);
        Assert.Equal(2, log.Count);
        dispatcher.InvokePending();
        Assert.Equal("next frame", log[^1]);
    }

    [Fact]
    public void An_installed_dispatcher_runs_its_work_in_the_next_frame()
    {
        int runs = 0;
        world.World.Scenes.Register(new("Start", _ => { }) { Install = container => container.Install<DispatcherInstaller>() });
        var start = world.World.Scenes.Load("Start");

        start.Container.Resolve<IDispatcher>().Invoke(() => runs++);
        world.Step(2);

        Assert.Equal(1, runs);
    }

    sealed class Listener : Component, IHierarchyComponent
    {
        public static readonly List<string> Log = [];
        public void HierarchyChanged(HierarchyComponentEvent evt) =>
            Log.Add($"{Name} {evt.EventType} {evt.DistanceUpHierarchy} below {evt.Transform.Name}");
    }

    [Fact]
    public void Components_are_notified_when_their_sibling_index_or_parent_changes()
    {
        Listener.Log.Clear();
        var parent = world.Scene.Create("parent").Transform;
        for (int i = 1; i <= 5; i++) parent.Object.CreateChild($"{i}").Add<Listener>();
        var third = parent[2];
        third.Object.CreateChild("3a").Add<Listener>();

        third.SetAsLastSiblingWithCallbacks();
        Assert.Equal(["4", "5", "3", "3a"], Listener.Log.Select(line => line.Split(' ')[0]));
        Listener.Log.Clear();
        parent[3].SetParentWithCallbacks(parent);
        parent[3].SetParentWithCallbacks(null);

        Assert.Equal(["3 SiblingIndexChanged 0 below 3", "3a SiblingIndexChanged 1 below 3", "5 ParentChanged 0 below 5"], Listener.Log);
    }

    [Fact]
    public void Reordering_a_root_object_notifies_only_the_roots_of_its_own_scene()
    {
        Listener.Log.Clear();
        var other = world.World.Scenes.CreateEmpty("Other");
        world.World.Scenes.SetActive(world.Scene);
        var moved = other.Create("moved");
        other.Create("beside").Add<Listener>();

        moved.Transform.SetAsLastSiblingWithCallbacks();

        Assert.Equal(["beside SiblingIndexChanged 0 below beside"], Listener.Log);
    }

    sealed class Source : Component, IPropertySource<string>
    {
        public string? Text;
        public bool TryGetProperty([NotNullWhen(true)] out string? result) => (result = Text) != null;
    }

    [Fact]
    public void A_property_is_either_a_component_itself_or_supplied_by_one()
    {
        var child = world.Scene.Create("root").CreateChild("child");
        child.Add<Source>();
        child.Transform.Parent!.Object.Add<Source>(source => source.Text = "from above");

        Assert.False(child.TryGetProperty<string>(out _));
        Assert.True(child.TryGetPropertyInParent<string>(out string? found));
        Assert.Equal("from above", found);
        Assert.True(child.TryGetProperty<Source>(out _));
    }
}
