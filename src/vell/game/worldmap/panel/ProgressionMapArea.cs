namespace Vell.Game.WorldMap;

/// <summary>The strip with the nodes of the zone that the player is in.</summary>
public sealed class ProgressionMapArea : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/ProgressionMapArea";

    /// <summary>From the lower edge of the screen to the middle of the lowest node that is seen whole.</summary>
    const float LowestNodeHeight = 780;

    [Authored] public UIRect NodeLayout = null!;
    [Authored] internal CanvasGroup canvasGroup = null!;
    [Authored] internal SceneObject EncounterNodeTemplate = null!;
    [Inject] readonly IWorldMapCameraSourceProvider cameraSourceProvider = null!;

    readonly List<VellNodeView> views = [];

    /// <summary>Another planet was shown before.</summary>
    bool hasTravelled;

    /// <summary>Where the nodes of now stand.</summary>
    public MapWorld Scenery { get; private set; } = null!;

    public void ShowWorld(VellMapZone zone) => (hasTravelled, Scenery) = (Scenery != null, new(zone.ZoneData));

    public void ForceLayout()
    {
        Initialize();
        // On short screens a low node rises above the panel that tells about it.
        float lowest = LowestNodeHeight - World.Screen.CanvasHeight / 2;
        foreach (var view in GetShownViews())
        {
            int number = view.Node!.NodeLocalIndex;
            var place = MapPath.PlaceOf(number);
            ((UIRect)view.Transform).AnchoredPosition = place;
            view.forwardLine.StretchAlong(MapPath.PlaceOf(number + 1) - place);
            if (view.focusCameraHandle.viewRect is { } seen) seen.Position = seen.Position with { Y = MathF.Min(0, place.Y - lowest) / MapPath.CanvasUnitsPerWorldUnit };
        }
        PlaceTraveller();
    }

    public float GetFirstNodeWorldX() => GetShownViews() is [var first, ..] ? first.PlanePosition.X : 0;
    public float GetLastNodeWorldX() => GetShownViews() is [.., var last] ? last.PlanePosition.X : 0;
    public float GetNodeWorldX(VellMapNode node) => FindView(node)?.PlanePosition.X ?? 0;

    /// <summary>From the first node to the last; only its width matters.</summary>
    public Rect GetWorldRectFirstToLastNodeCenters() => new(GetFirstNodeWorldX(), 0, GetLastNodeWorldX() - GetFirstNodeWorldX(), 0);

    /// <summary>Null while the node isn't shown.</summary>
    public VellNodeView? FindView(VellMapNode? node) => GetShownViews().Find(view => view.Node == node);

    protected override void Initialized()
    {
        Get<Canvas>()!.Camera = cameraSourceProvider.NodeRawCamera;
        EncounterNodeTemplate.Destroy();
        Transform.Position = Vector3.Zero;
    }

    /// <summary>A node that has just opened calls him by itself. Without one he rests where he fought last.</summary>
    void PlaceTraveller()
    {
        if (views.Exists(static view => view.Node!.State == WorldMapNodeState.UnlockedUnvisited)) return;
        var traveller = Object.GetInChildren<MapTraveller>(includeInactive: true);
        if (views.FindLast(static view => view.Node!.State != WorldMapNodeState.Locked)?.Node is { } last) traveller?.StandOn(last);
        else if (hasTravelled && views is [var first, ..]) traveller?.StandBefore(first.Node!);
    }

    List<VellNodeView> GetShownViews()
    {
        Initialize();
        views.Clear();
        for (int i = 0; i < NodeLayout.ChildCount; i++)
            if (NodeLayout[i].Object is { IsActive: true } child && child.Get<VellNodeView>() is { Node: not null } view) views.Add(view);
        return views;
    }
}
