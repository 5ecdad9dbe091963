using Kestra.Vantrel.Util;

namespace Vell.Framework.Core;

/// <summary>Changes the parent and sibling index of transforms, and notifies every affected <see cref="IHierarchyComponent"/>.</summary>
public static class HierarchyExtensions
{
    readonly record struct TransformWithDepth(Transform RootTransform, Transform Transform, int Depth);

    /// <summary>Notifies every <see cref="IHierarchyComponent"/> on the object and below it, even though the hierarchy hasn't changed.</summary>
    public static void InvalidateSortingHierarchy(this Transform t) =>
        t.Object.InvalidateChild(HierarchyComponentEventType.Invalidate);

    public static void SetParentWithCallbacks(this Transform t, Transform? newParent, bool worldPositionStays = true)
    {
        if (newParent == t.Parent) return;
        // Moves the object to the end first, to notify the siblings that move up while it is still among them.
        t.SetAsLastSiblingWithCallbacks(includeSelf: false);
        t.SetParent(newParent, worldPositionStays);
        t.Object.InvalidateChild(HierarchyComponentEventType.ParentChanged);
    }

    /// <param name="includeSelf">Whether the moved object is notified as well.</param>
    public static void SetAsLastSiblingWithCallbacks(this Transform t, bool includeSelf = true)
    {
        int oldIndex = t.SiblingIndex;
        t.SetAsLastSibling();
        if (t.SiblingIndex != oldIndex) NotifySiblings(t, oldIndex, includeSelf);
    }

    public static void SetSiblingIndexWithCallbacks(this Transform t, int newIndex)
    {
        int oldIndex = t.SiblingIndex;
        if (newIndex == oldIndex) return;
        t.SiblingIndex = newIndex;
        NotifySiblings(t, Math.Min(oldIndex, newIndex), includeSelf: true);
    }

    /// <summary>Adds the siblings of <paramref name="t"/>, from an index on, to the list. The siblings of a root object are the roots of its scene.</summary>
    public static void GatherSiblings(List<SceneObject> toPopulate, Transform t, int minIndex, bool includeSelf)
    {
        int count = t.Parent?.ChildCount ?? t.Object.Scene?.Roots.Count ?? 0;
        for (int i = Math.Max(0, minIndex); i < count; i++)
        {
            var sibling = t.Parent?[i].Object ?? t.Object.Scene!.Roots[i];
            if (includeSelf || sibling != t.Object) toPopulate.Add(sibling);
        }
    }

    /// <summary>Notifies every <see cref="IHierarchyComponent"/> on the object and below it, including inactive ones.</summary>
    public static void InvalidateChild(this SceneObject sceneObject, HierarchyComponentEventType evtType)
    {
        var transforms = VantrelListPool<TransformWithDepth>.Claim();
        transforms.Add(new(sceneObject.Transform, sceneObject.Transform, Depth: 0));
        Invalidate(transforms, evtType);
    }

    /// <inheritdoc cref="InvalidateChild"/>
    public static void InvalidateChildren(IReadOnlyList<SceneObject> objects, HierarchyComponentEventType evtType)
    {
        var transforms = VantrelListPool<TransformWithDepth>.Claim();
        for (int i = 0; i < objects.Count; i++) transforms.Add(new(objects[i].Transform, objects[i].Transform, Depth: 0));
        Invalidate(transforms, evtType);
    }

    static void NotifySiblings(Transform t, int minIndex, bool includeSelf)
    {
        var siblings = VantrelListPool<SceneObject>.Claim();
        GatherSiblings(siblings, t, minIndex, includeSelf);
        InvalidateChildren(siblings, HierarchyComponentEventType.SiblingIndexChanged);
        VantrelListPool<SceneObject>.Release(siblings);
    }

    /// <summary>Notifies level by level, the last child first. Releases the given list.</summary>
    static void Invalidate(List<TransformWithDepth> remainingTransforms, HierarchyComponentEventType evtType)
    {
        for (int i = 0; i < remainingTransforms.Count; i++)
        {
            var (root, transform, depth) = remainingTransforms[i];
            for (int child = transform.ChildCount - 1; child >= 0; child--) remainingTransforms.Add(new(root, transform[child], depth + 1));
        }

        var components = VantrelListPool<IHierarchyComponent>.Claim();
        foreach (var (root, transform, depth) in remainingTransforms)
        {
            components.Clear();
            transform.Object.GetAll(components);
            foreach (var component in components) component.HierarchyChanged(new(depth, evtType, root));
        }
        VantrelListPool<IHierarchyComponent>.Release(components);
        VantrelListPool<TransformWithDepth>.Release(remainingTransforms);
    }
}
