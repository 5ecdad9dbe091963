namespace Vell.Engine;

/// <summary>
/// Copies object trees: templates, parts of them, and live objects. A copy has the same objects with their names, positions, layers and
/// active states, and the same components in the same order, with their <see cref="AuthoredAttribute"/> members. Everything else starts as
/// constructed. Lists and plain data objects are copied, too. References into the copied tree lead to the copy; all others stay the same.
/// </summary>
public static class Copier
{
    /// <summary>An empty list that is reused, to save allocations. Null while it is in use, because an <see cref="IAfterValuesSet"/> may itself copy something.</summary>
    [ThreadStatic] static List<EngineObject>? sharedList;

    /// <summary>Copies an object tree. The copy is outside of every scene, so nothing runs on it until it is placed.</summary>
    public static SceneObject Copy(SceneObject source)
    {
        var originals = sharedList ?? [];
        sharedList = null;
        try
        {
            var copy = CopyShape(source, parent: null, originals);
            CopyValues(originals);
            return copy;
        }
        finally
        {
            foreach (var original in originals) original.FreshCopy = null;
            originals.Clear();
            sharedList = originals;
        }
    }

    /// <summary>Copies the whole object of a component and returns the component's copy.</summary>
    public static T Copy<T>(T source) where T : Component
    {
        var sceneObject = source.Object;
        // The index in the copy, which doesn't get the destroyed components.
        int index = 0;
        foreach (var component in sceneObject.Components)
        {
            if (component == source) break;
            if (!component.IsDestroyed) index++;
        }
        var copy = Copy(sceneObject);
        return source is Transform ? (T)(Component)copy.Transform : (T)copy.Components[index];
    }

    /// <summary>Copies the objects and creates their components, whose values are copied later: they may refer to any object of the tree.</summary>
    static SceneObject CopyShape(SceneObject source, SceneObject? parent, List<EngineObject> originals)
    {
        var copy = new SceneObject(source, parent);
        RegisterCopy(source, copy, originals);
        RegisterCopy(source.Transform, copy.Transform, originals);
        for (int i = 0; i < source.Components.Count; i++)
        {
            var component = source.Components[i];
            if (component.IsDestroyed) continue;
            var copiedComponent = ClassCopier.Of(component.GetType()).Create();
            copy.AddInert((Component)copiedComponent, component.Enabled);
            RegisterCopy(component, (Component)copiedComponent, originals);
        }
        for (int i = 0; i < source.Transform.ChildCount; i++)
            if (source.Transform[i].Object is { IsDestroyed: false } child) CopyShape(child, copy, originals);
        return copy;
    }

    static void RegisterCopy(EngineObject original, EngineObject copy, List<EngineObject> originals)
    {
        original.FreshCopy = copy;
        originals.Add(original);
    }

    static void CopyValues(List<EngineObject> originals)
    {
        bool needsNotification = false;
        for (int i = 0; i < originals.Count; i++)
        {
            // Transforms were copied together with their objects.
            if (originals[i] is not Component component || component is Transform) continue;
            var copier = ClassCopier.Of(component.GetType());
            copier.Copy(component, component.FreshCopy!);
            needsNotification |= copier.NeedsNotification;
        }
        if (!needsNotification) return;
        foreach (var original in originals)
            if (original.FreshCopy is IAfterValuesSet listener) listener.AfterValuesSet();
    }
}
