using System.Reflection;

namespace Vell.Framework.Presentation;

public static class ExtensionMethods
{
    const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Maps a value from the range between <paramref name="from1"/> and <paramref name="to1"/> to the range between <paramref name="from2"/> and
    /// <paramref name="to2"/>, without clamping it.
    /// </summary>
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    /// <summary>Converts a length on the screen to inches. Assumes 96 pixels per inch if the density is unknown.</summary>
    internal static float ToInches(this ScreenInfo screen, float pixels) => pixels / (screen.DotsPerInch > 0 ? screen.DotsPerInch : 96);

    /// <summary>
    /// Overwrites the values of this component with those of another one: all fields and properties that their own class declares. Returns null
    /// if the classes differ.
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
