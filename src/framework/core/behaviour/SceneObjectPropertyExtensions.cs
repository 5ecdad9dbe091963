using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel;

/// <summary>Provides an object that belongs to a scene object, but isn't one of its components.</summary>
public interface IPropertySource<T> where T : class
{
    bool TryGetProperty([NotNullWhen(true)] out T? result);
}

/// <summary>Finds an object of a given type on a scene object: a component, or an object that a component provides.</summary>
public static class SceneObjectPropertyExtensions
{
    /// <summary>Returns the first match, in the order of the components.</summary>
    public static bool TryGetProperty<T>(this SceneObject? sceneObject, [NotNullWhen(true)] out T? result) where T : class
    {
        result = null;
        if (!sceneObject.IsAlive()) return false;
        var components = sceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].IsAlive()) continue;
            if (components[i] is IPropertySource<T> source && source.TryGetProperty(out result)) return true;
            result = components[i] as T;
            if (result != null) return true;
        }
        // The list of components doesn't contain the transform.
        result = sceneObject.Transform as T;
        return result != null;
    }

    /// <summary>Searches the object, then its parents.</summary>
    public static bool TryGetPropertyInParent<T>(this SceneObject? sceneObject, [NotNullWhen(true)] out T? result) where T : class
    {
        result = null;
        for (var current = sceneObject; current.IsAlive(); current = current.Transform.Parent?.Object)
        {
            if (current.TryGetProperty(out result)) return true;
        }
        return false;
    }

    /// <summary>Replaces the contents of the list with all matches, in the order of the components.</summary>
    public static void ListProperties<T>(this SceneObject? sceneObject, List<T> result) where T : class
    {
        result.Clear();
        if (!sceneObject.IsAlive()) return;
        var components = VantrelListPool<Component>.Claim();
        sceneObject.GetAll(components);
        foreach (var component in components)
        {
            if (component is IPropertySource<T> source && source.TryGetProperty(out var property)) result.Add(property);
            if (component is T match) result.Add(match);
        }
        VantrelListPool<Component>.Release(components);
    }

    public static T? Property<T>(this IPropertySource<T> source) where T : class => source.TryGetProperty(out var result) ? result : null;
}
