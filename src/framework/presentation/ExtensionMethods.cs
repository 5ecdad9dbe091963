using System.Reflection;

namespace Vell.Framework.Presentation;

public static class ExtensionMethods
{
    const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Maps a value from one range to another, without clamping it to the range.</summary>
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    /// <summary>
    /// Copies the values of all fields and properties that the component's own class declares. Returns null if the other component has another
    /// class.
    /// </summary>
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
                // A property may reject a value that is only valid for the other component.
            }
        }
        foreach (var field in type.GetFields(OwnMembers)) field.SetValue(component, field.GetValue(other));
        return component as T;
    }
}
