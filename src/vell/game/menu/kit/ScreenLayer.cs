namespace Vell.Game.Menu;

/// <summary>
/// Everything that lies on the screen, from the ground to the error window. What stands later is drawn over the earlier and touched before
/// it; within a layer that is what opened later. Menu, map and battle share the list. The world behind the screens (tiles, fighters, planets)
/// has cameras of its own and sorts its pictures by <see cref="SortingLayers"/>.
/// </summary>
public enum ScreenLayer
{
    /// <summary>Skies.</summary>
    Ground = SortingLayers.Background,

    /// <summary>What belongs to the fight behind its controls, like numbers of damage.</summary>
    Stage = SortingLayers.Foreground,

    /// <summary>Tabs, the screens in front of them, the controls of map and battle, and prizes.</summary>
    Screens = SortingLayers.UI,
    Tray,
    Currencies,

    /// <summary>What flies to the currencies, and journeys between planets.</summary>
    Flights,

    /// <summary>The tutorial's darkness around what it shows, and its finger.</summary>
    Hints,

    /// <summary>Invisible: holds the player's fingers off while something moves by itself.</summary>
    Blocker,
    Dialogue,

    /// <summary>Whatever opens in front of all that: see <see cref="FrontWindow"/>.</summary>
    Windows,

    /// <summary>Sparks and coins that leap up.</summary>
    Effects,

    /// <summary>Short notes at the edge.</summary>
    Notes,

    /// <summary>Darkness over the whole screen, and the sign that the game waits for its server.</summary>
    Covers,

    /// <summary>The device's own edge, for testers.</summary>
    Frame,

    /// <summary>From here on each has a camera of its own, so that nothing that a scene does touches it.</summary>
    Loading,
    Posters,

    /// <summary>What the server has to say.</summary>
    Messages,

    /// <summary>Lists that open from a field, before the screen that has the field.</summary>
    Lists,
}

public static class ScreenLayers
{
    /// <summary>A screen of its own in a layer.</summary>
    /// <param name="order">Among what is always there in this layer; what opens and closes has its order from a <see cref="CameraDepthSorterCanvas"/>.</param>
    public static TemplateNode Canvas(this TemplateNode node, ScreenLayer layer, int order = 0) => node.Canvas(order, (int)layer);

    /// <summary>The same with a camera of its own, over the whole game. It needs no services around it.</summary>
    public static TemplateNode CanvasOverAll(this TemplateNode node, ScreenLayer layer)
    {
        var camera = node.Child("Camera").Add<Camera>(camera =>
            (camera.IsOrthographic, camera.Depth, camera.LayerMask) = (true, 1000 + (int)layer, Layers.Mask(Layers.Overlay)));
        var canvas = node.Child("Canvas").Canvas(layer).Layer(Layers.Overlay);
        canvas.Object.Get<Canvas>()!.Camera = camera;
        return canvas;
    }

    /// <summary>Takes a part of a screen out of it and into another layer.</summary>
    public static TemplateNode OwnLayer(this TemplateNode node, ScreenLayer layer)
    {
        node.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer) = (true, (int)layer));
        return node;
    }
}
