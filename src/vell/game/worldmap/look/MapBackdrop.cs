namespace Vell.Game.WorldMap;

/// <summary>The background of the map: the planet with its beacon, and the sky around it. Runs after the camera has been placed.</summary>
[CallbackOrder(Late = 500)]
public sealed class MapBackdrop : Component
{
    internal const string Template = "Prefabs/Map/Backdrop";

    /// <summary>How far the planet turns while the player scrolls from the first node to the last, in degrees.</summary>
    const float Turn = 26;

    /// <summary>An additional turn at the first node, in degrees. Otherwise the second node would hide the beacon.</summary>
    const float FirstTurn = 8;
    const float SecondsToLight = .8f;

    /// <summary>Darkens the planet of the circus. It is as striped as the tents in front of it, which would be hard to see.</summary>
    static readonly Color circusPlanetColor = Color.FromHex("#8F86C4");

    /// <summary>How far the neighbouring planets drift while the player scrolls from the first node to the last.</summary>
    const float NeighbourParallax = 130;

    /// <summary>The edges of the screen, in the units of a background's anchors.</summary>
    const float LowerEdge = -5, UpperEdge = 6;

    [Authored] internal Canvas skyCanvas = null!, planetCanvas = null!;
    [Authored] internal Image sky = null!, nebula = null!, planet = null!, beacon = null!, beaconLit = null!;
    [Authored] internal UIRect backgroundHolder = null!, globe = null!;
    [Authored] internal SceneObject circusLights = null!;
    [Authored] internal UIRect neighbours = null!;
    [Authored] internal Image nextWorld = null!, previousWorld = null!;
    [Inject] readonly IWorldMapCameraSourceProvider cameras = null!;
    [Inject] readonly VellWorldMapScrollingController scrolling = null!;
    [Inject] readonly IWorldMapStructureProvider map = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;

    SceneObject? ambience;
    bool isLit;
    float shownProgress = -1;

    public void Show(VellMapZone zone)
    {
        var world = new MapWorld(zone.ZoneData);
        sky.Sprite = World.Resources.Load<Sprite>(world.Sky);
        nebula.Sprite = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(world.Nebula);
        PlaceNebula(zone.ZoneData.ZoneBackground);
        planet.Sprite = World.Resources.Load<Sprite>(world.Planet);
        planet.Color = world.IsCircus ? circusPlanetColor : Color.White;
        beacon.Sprite = World.Resources.Load<Sprite>(world.Beacon);
        beaconLit.Sprite = World.Resources.Load<Sprite>(world.BeaconLit);
        circusLights.SetActive(world.IsCircus);
        ShowNeighbour(nextWorld, map.GetNextZone(zone.Id));
        ShowNeighbour(previousWorld, map.GetPreviousZone(zone.Id));
        ambience?.Destroy();
        ambience = instantiator.Copy("Templates/Map/Ambience/" + world.Name, Transform);
        isLit = IsComplete(zone);
        beaconLit.Color = Color.White.WithAlpha(isLit ? 1 : 0);
    }

    public void LightBeacon() => isLit = true;

    protected override void Start() => skyCanvas.Camera = planetCanvas.Camera = cameras.PlanetaryRawCamera;

    protected override void LateFrame()
    {
        float alpha = beaconLit.Color.A;
        if (isLit && alpha < 1) beaconLit.Color = Color.White.WithAlpha(MathF.Min(1, alpha + World.Time.Delta / SecondsToLight));

        // 0 at the first node and 1 at the last. Follows the camera, which lags behind the finger.
        float progress = scrolling.OffsetToT(cameras.NodeRawCamera.Transform.Position.X);
        if (progress == shownProgress) return;
        shownProgress = progress;
        // The additional turn ends after a quarter of the way.
        globe.LocalEulerAngles = new(0, 0, (progress - 1) * Turn - FirstTurn * MathF.Max(0, 1 - 4 * progress));
        neighbours.AnchoredPosition = new(-progress * NeighbourParallax, 0);
    }

    /// <summary>Keeps the proportions of the picture: a higher one also becomes wider.</summary>
    void PlaceNebula(WorldMapZoneBackground background)
    {
        float bottom = OnScreen(background.MinAnchor), top = OnScreen(background.MaxAnchor), half = (top - bottom) / 2;
        (backgroundHolder.AnchorMin, backgroundHolder.AnchorMax) = (new(.5f - half, bottom), new(.5f + half, top));

        static float OnScreen(float anchor) => (anchor - LowerEdge) / (UpperEdge - LowerEdge);
    }

    void ShowNeighbour(Image picture, VellMapZone? zone)
    {
        picture.Object.SetActive(zone != null);
        if (zone == null) return;
        var world = new MapWorld(zone.ZoneData);
        picture.Sprite = World.Resources.Load<Sprite>(IsComplete(zone) ? world.SmallPlanetLit : world.SmallPlanet);
    }

    static bool IsComplete(VellMapZone zone) => zone.Nodes.All(static node => node.State == WorldMapNodeState.Complete);
}
