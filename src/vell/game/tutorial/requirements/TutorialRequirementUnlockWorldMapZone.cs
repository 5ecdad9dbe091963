/*
 * Watches whether a zone of the star map is open, and can open it. The state of the zone's first
 * node stands for the whole zone, and both IsOpen and DoSatisfy find that node through
 * GetFirstNodeId. DoSatisfy changes the saved state of the node, and a later UpdateSatisfaction
 * reads it back through IsOpen.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementUnlockWorldMapZoneDescriptor : BaseTutorialRequirementDescriptor
{
    [Authored] public WorldMapGalaxyScriptable Galaxy = null!;
    [Authored] public WorldMapZoneScriptable Zone = null!;
}

/// <summary>Satisfied when the way to a planet is open. Also if the planet doesn't exist (any more), so that it can't block the tutorial.</summary>
public sealed class TutorialRequirementUnlockWorldMapZone : TutorialRequirement
{
    readonly WorldMapProgressManager progressManager;
    readonly VellGalaxyMapDatabase galaxyDatabase;

    public TutorialRequirementUnlockWorldMapZone(
        TutorialRequirementUnlockWorldMapZoneDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel,
        WorldMapProgressManager progressManager, VellGalaxyMapDatabase galaxyDatabase, SceneDatabase sceneDatabase, VellNavigablePanelDatabase panels)
        : base(descriptor, profileAttributes, syncPanel)
    {
        (this.progressManager, this.galaxyDatabase) = (progressManager, galaxyDatabase);
        (GalaxyId, ZoneId) = (descriptor.Galaxy.GalaxyId, descriptor.Zone.Id);
        AddBeg(new TutorialBegNavigateToMenuTab(panels.Play!));
        AddBeg(new TutorialBegNavigateToScene(sceneDatabase.Map!));
        AddBeg(new TutorialBegUnlockWorldMapZone(GalaxyId, ZoneId));
        SetAvailable();
    }

    public string GalaxyId { get; }
    public string ZoneId { get; }

    public override void UpdateSatisfaction()
    {
        if (!IsSatisfied.Current && IsOpen()) SetSatisfied();
    }

    protected override IPromise DoSatisfy()
    {
        // If the galaxy, the zone or its first node is missing, there is nothing to unlock, and
        // the method resolves without creating any progress.
        if (GetFirstNodeId() is { } nodeId && progressManager.GetOrCreateMapProgress(GalaxyId) is { } progress)
        {
            var save = progress.GetExistingNodeSave(ZoneId, nodeId) ?? progress.CreateNodeSave(ZoneId, nodeId);
            // Only a locked node is changed, so that a node already visited or completed isn't set
            // back.
            if (save.State == WorldMapNodeState.Locked) save.SetState(WorldMapNodeState.UnlockedUnvisited);
            progress.SetNodeToFocusOn(ZoneId, nodeId);
        }
        return new Deferred().Resolve();
    }

    bool IsOpen()
    {
        if (galaxyDatabase.GetGalaxyForId(GalaxyId) == null) return true;
        // Looks up existing progress only, so that checking doesn't create any. A galaxy without
        // progress counts as closed.
        if (progressManager.GetExistingMapProgress(GalaxyId) is not { } progress) return false;
        // A missing zone or one without nodes counts as open. Otherwise a node without a save is
        // taken as Locked: no save gives false, UnlockedUnvisited or Complete gives true.
        return GetFirstNodeId() is not { } nodeId || (progress.GetExistingNodeSave(ZoneId, nodeId)?.State ?? WorldMapNodeState.Locked) != WorldMapNodeState.Locked;
    }

    /// <summary>
    /// Null as soon as one step of the lookup finds nothing.
    /// </summary>
    string? GetFirstNodeId() => galaxyDatabase.GetGalaxyForId(GalaxyId)?.GetZoneForId(ZoneId)?.Nodes.FirstOrDefault()?.Id;
}
