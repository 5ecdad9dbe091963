namespace Vell.Game.WorldMap;

/// <summary>The strip with the nodes of the zone that the player is in.</summary>
public sealed class ProgressionMapArea : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/ProgressionMapArea";

    /// <summary>The distance from the lower edge of the screen to the centre of the lowest node that is fully visible.</summary>
    const float LowestNodeHeight = 780;

    [Authored] public UIRect NodeLayout = null!;
    [Authored] internal CanvasGroup canvasGroup = null!;
    [Authored] internal SceneObject EncounterNodeTemplate = null!;
    [Inject] readonly IWorldMapCameraSourceProvider cameraSourceProvider = null!;

    readonly List<VellNodeView> views = [];

    /// <summary>Whether another planet was shown before.</summary>
    bool hasTravelled;

    /// <summary>The pictures of the current zone's world.</summary>
    public MapWorld Scenery { get; private set; } = null!;

    public void SetScenery(VellMapZone zone) => (hasTravelled, Scenery) = (Scenery != null, new(zone.ZoneData));

    public void ForceLayout()
    {
        Initialize();
        // On short screens, a low node must move up when it is selected, because the panel that describes it would cover it.
        float lowest = LowestNodeHeight - World.Screen.CanvasHeight / 2;
        foreach (var view in GetShownViews())
        {
            int number = view.Node!.NodeLocalIndex;
            var position = MapPath.GetNodePosition(number);
            ((UIRect)view.Transform).AnchoredPosition = position;
            view.forwardLine.StretchAlong(MapPath.GetNodePosition(number + 1) - position);
            if (view.focusCameraHandle.viewRect is { } viewRect) viewRect.Position = viewRect.Position with { Y = MathF.Min(0, position.Y - lowest) / MapPath.CanvasUnitsPerWorldUnit };
        }
        PlaceTraveller();
    }

    public float GetFirstNodeWorldX() => GetShownViews() is [var first, ..] ? first.PlanePosition.X : 0;
    public float GetLastNodeWorldX() => GetShownViews() is [.., var last] ? last.PlanePosition.X : 0;
    public float GetNodeWorldX(VellMapNode node) => FindView(node)?.PlanePosition.X ?? 0;

    /// <summary>Reaches from the first node to the last. Only its width is meaningful.</summary>
    public Rect GetWorldRectFirstToLastNodeCenters() => new(GetFirstNodeWorldX(), 0, GetLastNodeWorldX() - GetFirstNodeWorldX(), 0);

    /// <summary>Null while the node isn't shown.</summary>
    public VellNodeView? FindView(VellMapNode? node) => GetShownViews().Find(view => view.Node == node);

    protected override void Initialized()
    {
        Get<Canvas>()!.Camera = cameraSourceProvider.NodeRawCamera;
        // The nodes are copies of the one in the loaded template, not of this one, which was copied with the rest of the strip.
        EncounterNodeTemplate.Destroy();
        Transform.Position = Vector3.Zero;
    }

    /// <summary>Places the figure of the messenger Vell at the last unlocked node. Does nothing if a node has just been unlocked, because he then walks there by himself.</summary>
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
