using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel;

/// <summary>Supplies a thing that belongs to its scene object without being a component of it.</summary>
public interface IPropertySource<T> where T : class
{
    bool TryGetProperty([NotNullWhen(true)] out T? result);
}

/// <summary>Finds what a scene object has of a type: a component, or what a component supplies.</summary>
public static class SceneObjectPropertyExtensions
{
    /// <summary>The first in the order of the components.</summary>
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
        result = sceneObject.Transform as T;
        return result != null;
    }

    /// <summary>Looks on the object and then upwards.</summary>
    public static bool TryGetPropertyInParent<T>(this SceneObject? sceneObject, [NotNullWhen(true)] out T? result) where T : class
    {
        result = null;
        for (var at = sceneObject; at.IsAlive(); at = at.Transform.Parent?.Object)
        {
            if (at.TryGetProperty(out result)) return true;
        }
        return false;
    }

    /// <summary>Replaces the list's contents by everything of the type, in the order of the components.</summary>
    public static void ListProperties<T>(this SceneObject? sceneObject, List<T> result) where T : class
    {
        result.Clear();
        if (!sceneObject.IsAlive()) return;
        var components = VantrelListPool<Component>.Claim();
        sceneObject.GetAll(components);
        foreach (var component in components)
        {
            if (component is IPropertySource<T> source && source.TryGetProperty(out var property)) result.Add(property);
            if (component is T own) result.Add(own);
        }
        VantrelListPool<Component>.Release(components);
    }

    public static T? Property<T>(this IPropertySource<T> source) where T : class => source.TryGetProperty(out var result) ? result : null;
}
