using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

/// <summary>The templates of the map's cameras and of their handles. A handle is a view that a camera shows while the handle is active.</summary>
static class MapCameraTemplates
{
    public const string Planetary = "Prefabs/Map/PlanetaryCamera", Nodes = "Prefabs/Map/NodeCamera";
    public const string PlanetaryHandle = "Prefabs/Map/PlanetaryCameraHandle", PlanetaryFocusHandle = "Prefabs/Map/PlanetaryFocusCameraHandle";
    public const string NodeHandle = "Prefabs/Map/NodeCameraHandle";

    /// <summary>The screen's width in units of the world.</summary>
    const float Width = ScreenInfo.CanvasWidth / MapPath.CanvasUnitsPerWorldUnit;

    /// <summary>
    /// While a node is selected, the planet appears a little smaller and higher, so that the panel doesn't cover all of it. The planet's scale
    /// is 1.42, but in this wider view it looks like 1.32.
    /// </summary>
    const float FocusWidth = Width * 1.42f / 1.32f, FocusY = -2.66f;

    /// <summary>Views are almost flat, so that only their width determines how much a camera shows.</summary>
    const float ViewHeight = .01f;

    [Template(Planetary)]
    static void PlanetaryCamera(TemplateNode node) => AddCamera(node, depth: 0, Layers.Space, Palette.Night);

    [Template(Nodes)]
    static void NodeCamera(TemplateNode node) => AddCamera(node, depth: 5, Layers.Map, background: null);

    [Template(PlanetaryHandle)]
    [Template(PlanetaryFocusHandle)]
    static void PlanetaryCameraHandle(TemplateNode node)
    {
        bool isFocus = node.TemplatePath == PlanetaryFocusHandle;
        var view = node.Rect(Anchor.Center, 0, isFocus ? FocusY : 0, isFocus ? FocusWidth : Width, ViewHeight).UIRect;
        node.Add<WorldMapPlanetaryCamera>(handle =>
            (handle.cameraConfig, handle.viewRect, handle.priority) = (MapTemplates.LoadCameraMotion(node), view, isFocus ? 10 : 0));
    }

    [Template(NodeHandle)]
    static void NodeCameraHandle(TemplateNode node)
    {
        var view = node.Rect(Anchor.Center, 0, 0, Width, ViewHeight).UIRect;
        node.Add<InteractiveCamera>(handle => (handle.cameraConfig, handle.viewRect) = (node.Resources.Load<MapCameraMotion>("ScriptableObjects/PlayWorldMap/DragMotion"), view));
    }

    static void AddCamera(TemplateNode node, float depth, int layer, Color? background) => node.Add<Camera>(camera =>
        (camera.IsOrthographic, camera.Depth, camera.LayerMask, camera.Background) = (true, depth, Layers.Mask(layer), background));
}
