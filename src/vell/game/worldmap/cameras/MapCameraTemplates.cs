using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

static class MapCameraTemplates
{
    public const string Planetary = "Prefabs/Map/PlanetaryCamera", Nodes = "Prefabs/Map/NodeCamera";
    public const string PlanetaryHandle = "Prefabs/Map/PlanetaryCameraHandle", PlanetaryFocusHandle = "Prefabs/Map/PlanetaryFocusCameraHandle";
    public const string NodeHandle = "Prefabs/Map/NodeCameraHandle";

    /// <summary>The screen's width in units of the world.</summary>
    const float Width = ScreenInfo.CanvasWidth / MapPath.CanvasUnitsPerWorldUnit;

    /// <summary>While a node is selected, the planet appears a little smaller and higher, so that the panel doesn't cover all of it.</summary>
    const float FocusWidth = Width * 1.42f / 1.32f, FocusHeight = -2.66f;

    [Template(Planetary)]
    static void PlanetaryCamera(TemplateNode node) => AddCamera(node, 0, Layers.Space, Palette.Night);

    [Template(Nodes)]
    static void NodeCamera(TemplateNode node) => AddCamera(node, 5, Layers.Map, null);

    [Template(PlanetaryHandle)]
    [Template(PlanetaryFocusHandle)]
    static void PlanetaryCameraHandle(TemplateNode node)
    {
        bool isFocus = node.TemplatePath == PlanetaryFocusHandle;
        var view = node.Rect(Anchor.Center, 0, isFocus ? FocusHeight : 0, isFocus ? FocusWidth : Width, .01f).UIRect;
        node.Add<WorldMapPlanetaryCamera>(handle =>
            (handle.cameraConfig, handle.viewRect, handle.priority) = (MapTemplates.Motion(node), view, isFocus ? 10 : 0));
    }

    [Template(NodeHandle)]
    static void NodeCameraHandle(TemplateNode node)
    {
        var view = node.Rect(Anchor.Center, 0, 0, Width, .01f).UIRect;
        node.Add<InteractiveCamera>(handle => (handle.cameraConfig, handle.viewRect) = (node.Resources.Load<MapCameraMotion>("ScriptableObjects/PlayWorldMap/DragMotion"), view));
    }

    static void AddCamera(TemplateNode node, float depth, int layer, Color? background) => node.Add<Camera>(camera =>
        (camera.IsOrthographic, camera.Depth, camera.LayerMask, camera.Background) = (true, depth, Layers.Mask(layer), background));
}
