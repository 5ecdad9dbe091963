using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class HierarchyCallbackTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    /// <summary>Records the notified object, the event, and how many levels the object is below the changed one.</summary>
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
        var parent = test.Scene.Create("parent").Transform;
        for (int i = 1; i <= 5; i++) parent.Object.CreateChild($"{i}").Add<Listener>();
        var third = parent[2];
        third.Object.CreateChild("3a").Add<Listener>();

        third.SetAsLastSiblingWithCallbacks();
        Assert.Equal(["4", "5", "3", "3a"], Listener.Log.Select(line => line.Split(' ')[0]));

        // The order is 1, 2, 4, 5, 3 now. Setting the same parent again changes nothing and notifies nobody.
        Listener.Log.Clear();
        var fifth = parent[3];
        fifth.SetParentWithCallbacks(parent);
        fifth.SetParentWithCallbacks(null);

        Assert.Equal(["3 SiblingIndexChanged 0 below 3", "3a SiblingIndexChanged 1 below 3", "5 ParentChanged 0 below 5"], Listener.Log);
    }

    [Fact]
    public void Reordering_a_root_object_notifies_only_the_roots_of_its_own_scene()
    {
        Listener.Log.Clear();
        var other = test.World.Scenes.CreateEmpty("Other");
        // The roots to notify are those of the object's own scene, not of the active one.
        test.World.Scenes.SetActive(test.Scene);
        var moved = other.Create("moved");
        other.Create("beside").Add<Listener>();

        moved.Transform.SetAsLastSiblingWithCallbacks();

        Assert.Equal(["beside SiblingIndexChanged 0 below beside"], Listener.Log);
    }
}
