namespace Vell.Game.Menu;

/// <summary>Marks the camera that renders the screens.</summary>
public sealed class UICamera : Component
{
    public const string Template = "Prefabs/UICamera";

    [Authored] public Camera Camera = null!;

    [Template(Template)]
    static void Build(TemplateNode node)
    {
        var camera = node.Add<Camera>(camera =>
            (camera.IsMain, camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, true, 100, Layers.Mask(Layers.UI)));
        node.Add<UICamera>(marker => marker.Camera = camera);
    }
}
