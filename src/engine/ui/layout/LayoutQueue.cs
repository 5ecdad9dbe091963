using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>Collects what changed and lays each tree out once, at the end of the frame.</summary>
public sealed class LayoutQueue
{
    readonly List<SceneObject> changed = [];

    /// <summary>Has the outermost layout around an object run again in this frame.</summary>
    public void Mark(SceneObject node)
    {
        var root = RootOf(node);
        if (root != null && !changed.Contains(root)) changed.Add(root);
    }

    internal void Run()
    {
        // The second round is for what the first one changed, such as texts that wrapped anew; more would hide a circle.
        for (int round = 0; round < 2 && changed.Count > 0; round++)
        {
            using var snapshot = Snapshot<SceneObject>.Of(changed);
            changed.Clear();
            foreach (var root in snapshot.Items) TryLayout(root);
        }
    }

    static void TryLayout(SceneObject root)
    {
        if (!root.IsAlive() || !root.IsActiveInHierarchy) return;
        try
        {
            Layout(root.Transform);
        }
        catch (Exception exception)
        {
            root.World.Log.Exception(exception, root);
        }
    }

    static void Layout(Transform root)
    {
        for (int axis = 0; axis < 2; axis++)
        {
            Measure(root, axis);
            Place(root, axis);
        }
    }

    static void Measure(Transform node, int axis)
    {
        if (!node.Object.IsActive) return;
        for (int i = 0; i < node.ChildCount; i++) Measure(node[i], axis);
        var components = node.Object.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutMeasurer measurer && components[i].Enabled) measurer.Measure(axis);
    }

    static void Place(Transform node, int axis)
    {
        if (!node.Object.IsActive) return;
        var components = node.Object.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController controller && components[i].Enabled) controller.Place(axis);
        for (int i = 0; i < node.ChildCount; i++) Place(node[i], axis);
    }

    /// <summary>The outermost object in an unbroken chain of layouts; null: no layout is concerned.</summary>
    static SceneObject? RootOf(SceneObject node)
    {
        var root = node.Get<ILayoutController>() == null ? null : node;
        for (var at = node.Transform.Parent; at != null && at.Object.Get<ILayoutMeasurer>() != null; at = at.Parent) root = at.Object;
        return root;
    }
}
