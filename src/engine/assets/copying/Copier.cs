namespace Vell.Engine;

/// <summary>
/// Copies object trees: templates, parts of them and live objects alike. A copy has the same objects with their names, places, layers and
/// switches, and the same components in their order, with what is <see cref="AuthoredAttribute"/>; everything else starts as constructed.
/// Lists and plain records are copied too. A reference into the copied tree leads to the copy; any other stays as it is.
/// </summary>
public static class Copier
{
    [ThreadStatic] static List<EngineObject>? originals;

    /// <summary>The copy is outside of every scene, so nothing runs on it until it is placed.</summary>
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

    /// <summary>Copies the whole object that carries the component and gives the component's copy.</summary>
    public static T Copy<T>(T source) where T : Component
    {
        var holder = source.Object;
        int index = 0;
        foreach (var component in holder.Components)
        {
            if (component == source) break;
            if (!component.IsDestroyed) index++;
        }
        var copy = Copy(holder);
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
            var made = ClassCopier.Of(component.GetType()).Create();
            copy.AddInert((Component)made, component.Enabled);
            RegisterCopy(component, (Component)made, all);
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
        bool anyListens = false;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] is not Component component || component is Transform) continue;
            var copier = ClassCopier.Of(component.GetType());
            copier.Copy(component, component.FreshCopy!);
            anyListens |= copier.NeedsAfterLoading;
        }
        if (!anyListens) return;
        foreach (var original in all)
            if (original.FreshCopy is IAfterLoading listener) listener.AfterLoading();
    }
}
