namespace Vell.Framework.Core;

public static class GlobalVantrelExtensions
{
    /// <summary>Returns the component of this type on the same object. Adds one if there is none.</summary>
    public static T GetOrCreateComponent<T>(this Component component) where T : Component, new() =>
        component.Get<T>() ?? component.Object.Add<T>();
}

public static class GeometryExtensions
{
    public static void FillParentContainer(this UIRect rect) => rect.Fill();
}
