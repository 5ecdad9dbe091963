namespace Vell.Framework.Presentation;

public static class SceneObjectExtension
{
    /// <summary>Sets the layer of an object and, if requested, of all its descendants, including inactive ones.</summary>
    public static void SetLayer(this SceneObject sceneObject, int layer, bool includeChildren)
    {
        if (includeChildren) sceneObject.SetLayerOfTree(layer);
        else sceneObject.Layer = layer;
    }
}
