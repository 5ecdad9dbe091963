namespace Vell.Game.Menu;

/// <summary>
/// The layers of everything on the screen, from the background to the error window. A later layer is drawn over the earlier ones and receives touches
/// before them; within a layer, the same goes for what was opened later. The menu, the star map and the battle share the list. The world behind the
/// screens (tiles, fighters, planets) has its own cameras and is sorted by <see cref="SortingLayers"/>.
/// </summary>
public enum ScreenLayer
{
    /// <summary>Skies.</summary>
    Background = SortingLayers.Background,

    /// <summary>Parts of a battle that lie behind its controls, such as damage numbers.</summary>
    Stage = SortingLayers.Foreground,

    /// <summary>Tabs, the screens in front of them, the controls of the star map and the battle, and rewards.</summary>
    Screens = SortingLayers.UI,
    Tray,
    Currencies,

    /// <summary>Rewards that fly to the currencies, and journeys between planets.</summary>
    Flights,

    /// <summary>The tutorial's finger, and the darkness around what it points out.</summary>
    Hints,

    /// <summary>Invisible: blocks touches while something moves by itself.</summary>
    Blocker,
    Dialogue,

    /// <summary>Windows in front of all previous layers: see <see cref="FrontWindow"/>.</summary>
    Windows,

    /// <summary>Sparks and coins that leap up.</summary>
    Effects,

    /// <summary>Short notes at the edge.</summary>
    Notes,

    /// <summary>The cover that darkens the whole screen, and the sign that the game is waiting for its server.</summary>
    Covers,

    /// <summary>The simulated notch of a device, for testers.</summary>
    Frame,

    /// <summary>The loading screen. Like the next two layers, it has its own camera, so that scenes can't interfere with it.</summary>
    Loading,

    /// <summary>Advertisements.</summary>
    Posters,

    /// <summary>Messages from the server, and other windows that don't belong to a scene.</summary>
    Messages,

    /// <summary>Lists of drop-down fields, and tooltips, in front of the screen to which they belong.</summary>
    Lists,
}

public static class ScreenLayers
{
    /// <summary>Higher than the depth of any scene's camera, so that the layers with their own cameras are drawn last.</summary>
    const float OverlayCameraDepth = 1000;

    /// <summary>Gives the object its own canvas in a layer.</summary>
    /// <param name="order">The order among canvases that always exist. The others get theirs from a <see cref="CameraDepthSorterCanvas"/>.</param>
    public static TemplateNode Canvas(this TemplateNode node, ScreenLayer layer, int order = 0) => node.Canvas(order, (int)layer);

    /// <summary>Gives the object its own canvas and camera, which draws over the whole game. It works without the services of a scene.</summary>
    public static TemplateNode CanvasOverAll(this TemplateNode node, ScreenLayer layer)
    {
        var camera = node.Child("Camera").Add<Camera>(camera =>
            (camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, OverlayCameraDepth + (int)layer, Layers.Mask(Layers.Overlay)));
        var canvas = node.Child("Canvas").Canvas(layer).Layer(Layers.Overlay);
        canvas.Object.Get<Canvas>()!.Camera = camera;
        return canvas;
    }

    /// <summary>Draws a part of a screen in another layer than the rest.</summary>
    public static TemplateNode OwnLayer(this TemplateNode node, ScreenLayer layer)
    {
        node.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer) = (true, (int)layer));
        return node;
    }
}
