namespace Vell.Game.WorldMap;

/// <summary>Shows a node in the style of its world: its state, the portrait of a boss, and whether it is selected.</summary>
public sealed class NodeLook : VantrelInitializableBehaviour
{
    internal const string HopTrigger = "Pop";
    const float Size = 200, BossSize = 250;

    /// <summary>The height of a node's number above its middle: usually, below the feet of the figure that stands on the node, and on the door of a circus tent.</summary>
    const float NumberY = 8, LowerNumberY = -20, DoorNumberY = -32;

    [Authored] internal VellNodeView view = null!;
    [Authored] internal Image face = null!;
    [Authored] internal RawImage portrait = null!;
    [Authored] internal SceneObject glow = null!, ring = null!, hat = null!;
    [Authored] internal Animator animator = null!;
    [Inject] readonly ProgressionMapArea area = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;

    /// <summary>Shows the look for a state. The node hops if the player should notice the change.</summary>
    public void Show(WorldMapNodeState state, bool hops)
    {
        if (view.Node is not { } node) return;
        var world = area.Scenery;
        // The last node of a planet belongs to its boss. Nodes are counted from 1.
        bool isBoss = node.NodeLocalIndex == node.ViewInfo.NumNodesInZone, isOpen = state is WorldMapNodeState.UnlockedUnvisited or WorldMapNodeState.UnlockedVisited;
        face.Sprite = Load(world.GetNodePicture(state, isBoss));
        face.Rect.SizeDelta = new(isBoss ? BossSize : Size);
        view.forwardLine.Show(Load(state == WorldMapNodeState.Complete ? world.PathDot : world.PathDotLocked));
        glow.SetActive(isOpen);
        portrait.Rect.AnchoredPosition = new(0, world.IsCircus ? DoorNumberY : NumberY);
        hat.SetActive(world.IsCircus && isBoss && state != WorldMapNodeState.Locked);
        ShowPortrait(isBoss && state != WorldMapNodeState.Locked ? node : null);
        view.nodeInfo.Object.SetActive(state != WorldMapNodeState.Locked && !portrait.Object.IsActive);
        // The figure on the node must not hide the number.
        view.nodeInfo.Rect.AnchoredPosition = new(0, world.IsCircus ? DoorNumberY : isOpen ? LowerNumberY : NumberY);
        if (state == WorldMapNodeState.Complete) view.rewardComp.SetActive(false);
        if (hops) animator.SetTrigger(HopTrigger);
    }

    protected override void Frame()
    {
        if (ring.IsActive != view.IsSelected) ring.SetActive(view.IsSelected);
    }

    void ShowPortrait(VellMapNode? node) =>
        portrait.ShowFace((node as VellMapNodeEncounter)?.EncounterData.EnemyInstance.CharacterBase?.SimpleWeakAsset, assets);

    Sprite Load(string path) => World.Resources.Load<Sprite>(path);
}
