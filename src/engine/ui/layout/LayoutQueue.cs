using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>The objects that have changed. The layout of each affected tree is computed once, at the end of the frame.</summary>
public sealed class LayoutQueue
{
    readonly List<SceneObject> changed = [];

    /// <summary>Makes the outermost layout around an object run again at the end of the frame.</summary>
    public void MarkChanged(SceneObject node)
    {
        var root = RootOf(node);
        if (root != null && !changed.Contains(root)) changed.Add(root);
    }

    internal void Run()
    {
        // The second round is for what the first one has changed, such as texts that are wrapped differently. More rounds would hide a
        // circular dependency.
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
        catch (Exception error)
        {
            root.World.Log.Exception(error, root);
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

    /// <summary>Returns the outermost object in an unbroken chain of layouts. Null if the object doesn't affect any layout.</summary>
    static SceneObject? RootOf(SceneObject node)
    {
        var root = node.Get<ILayoutController>() == null ? null : node;
        for (var ancestor = node.Transform.Parent; ancestor != null && ancestor.Object.Get<ILayoutMeasurer>() != null; ancestor = ancestor.Parent) root = ancestor.Object;
        return root;
    }
}
