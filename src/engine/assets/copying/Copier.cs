namespace Vell.Engine;

/// <summary>
/// A copier for object trees: templates, parts of them, and live objects. A copy has the same objects with their names, places, layers and
/// active states, and the same components in the same order, with their <see cref="AuthoredAttribute"/> members. Everything else starts as
/// constructed. Lists and plain records are copied, too. References into the copied tree lead to the copy; all others stay the same.
/// </summary>
public static class Copier
{
    [ThreadStatic] static List<EngineObject>? originals;

    /// <summary>Copies an object tree. The copy is outside of every scene, so nothing runs on it until it is placed.</summary>
    public static SceneObject Copy(SceneObject source)
    {
        var all = originals ?? [];
        originals = null;
        try
        {
            var copy = CopyShape(source, null, all);
            CopyValues(all);
            return copy;
        }
        finally
        {
            foreach (var original in all) original.FreshCopy = null;
            all.Clear();
            originals = all;
        }
    }

    /// <summary>Copies the whole object of a component and returns the component's copy.</summary>
    public static T Copy<T>(T source) where T : Component
    {
        var sceneObject = source.Object;
        int index = 0;
        foreach (var component in sceneObject.Components)
        {
            if (component == source) break;
            if (!component.IsDestroyed) index++;
        }
        var copy = Copy(sceneObject);
        return source is Transform ? (T)(Component)copy.Transform : (T)copy.Components[index];
    }

    static SceneObject CopyShape(SceneObject source, SceneObject? parent, List<EngineObject> all)
    {
        var copy = new SceneObject(source, parent);
        RegisterCopy(source, copy, all);
        RegisterCopy(source.Transform, copy.Transform, all);
        for (int i = 0; i < source.Components.Count; i++)
        {
            var component = source.Components[i];
            if (component.IsDestroyed) continue;
            var copiedComponent = ClassCopier.Of(component.GetType()).Create();
            copy.AddInert((Component)copiedComponent, component.Enabled);
            RegisterCopy(component, (Component)copiedComponent, all);
        }
        for (int i = 0; i < source.Transform.ChildCount; i++)
            if (source.Transform[i].Object is { IsDestroyed: false } child) CopyShape(child, copy, all);
        return copy;
    }

    static void RegisterCopy(EngineObject original, EngineObject copy, List<EngineObject> all)
    {
        original.FreshCopy = copy;
        all.Add(original);
    }

    static void CopyValues(List<EngineObject> all)
    {
        bool needsAfterLoading = false;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] is not Component component || component is Transform) continue;
            var copier = ClassCopier.Of(component.GetType());
            copier.Copy(component, component.FreshCopy!);
            needsAfterLoading |= copier.NeedsAfterLoading;
        }
        if (!needsAfterLoading) return;
        foreach (var original in all)
            if (original.FreshCopy is IAfterValuesSet listener) listener.AfterValuesSet();
    }
}
