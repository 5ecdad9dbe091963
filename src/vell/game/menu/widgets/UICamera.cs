namespace Vell.Game.Menu;

/// <summary>Marks the camera that renders the screens.</summary>
public sealed class UICamera : Component
{
    public const string Template = "Prefabs/UICamera";

    /// <summary>Higher than that of the cameras behind the screens, so that this one is drawn after them.</summary>
    const float Depth = 100;

    [Authored] public Camera Camera = null!;

    [Template(Template)]
    static void Build(TemplateNode node)
    {
        var camera = node.Add<Camera>(camera =>
            (camera.IsMain, camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, true, Depth, Layers.Mask(Layers.UI)));
        node.Add<UICamera>(marker => marker.Camera = camera);
    }
}
