namespace Vell.Framework.Presentation;

public static class SceneObjectExtension
{
    /// <summary>Sets the visual layer, on request also of everything below, inactive objects included.</summary>
    public static void SetLayer(this SceneObject sceneObject, int layer, bool includeChildren)
    {
        if (includeChildren) sceneObject.SetLayerOfTree(layer);
        else sceneObject.Layer = layer;
    }
}
