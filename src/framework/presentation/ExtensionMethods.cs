using System.Reflection;

namespace Vell.Framework.Presentation;

public static class ExtensionMethods
{
    const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Moves a value from one range to another, beyond the ends as well.</summary>
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    /// <summary>Takes over everything that the component's own class declares; null for a component of another class.</summary>
    public static T? GetCopyOf<T>(this Component component, T other) where T : Component
    {
        var type = component.GetType();
        if (type != other.GetType()) return null;

        foreach (var property in type.GetProperties(OwnMembers))
        {
            if (property is not { CanRead: true, CanWrite: true } || property.GetIndexParameters().Length > 0) continue;
            try
            {
                property.SetValue(component, property.GetValue(other));
            }
            catch (TargetInvocationException)
            {
                // A property may refuse a value that only fits the other component.
            }
        }
        foreach (var field in type.GetFields(OwnMembers)) field.SetValue(component, field.GetValue(other));
        return component as T;
    }
}
