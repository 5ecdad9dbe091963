using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementCompleteWorldMapNodeDescriptor : BaseTutorialRequirementDescriptor
{
    [Authored] public WorldMapGalaxyScriptable Galaxy = null!;
    [Authored] public WorldMapZoneScriptable Zone = null!;
    [Authored] public WorldMapNodeEncounterScriptable Node = null!;

    /// <summary>Whether to guide the player to the battle. If false, the tutorial asks nothing in the meantime.</summary>
    [Authored] public bool DoBegs;

    /// <summary>Whether the game starts directly with the battle. Otherwise, the player is shown the way to it.</summary>
    [Authored] public bool LoadIntoCombat;
}

/// <summary>Satisfied when the player has won a certain battle of the star map.</summary>
public sealed class TutorialRequirementCompleteWorldMapNode : TutorialRequirement
{
    readonly WorldMapProgressManager progressManager;
    readonly MapNodeSkipper skipper;

    public TutorialRequirementCompleteWorldMapNode(
        TutorialRequirementCompleteWorldMapNodeDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel,
        WorldMapProgressManager progressManager, MapNodeSkipper skipper, SceneDatabase sceneDatabase, VellNavigablePanelDatabase panels)
        : base(descriptor, profileAttributes, syncPanel)
    {
        (this.progressManager, this.skipper) = (progressManager, skipper);
        (Galaxy, Zone, Node) = (descriptor.Galaxy, descriptor.Zone, descriptor.Node);
        (DoBegs, LoadIntoCombat) = (descriptor.DoBegs, descriptor.LoadIntoCombat);
        if (DoBegs)
        {
            if (!LoadIntoCombat) AddBeg(new TutorialBegNavigateToMenuTab(panels.Play!));
            AddBeg(new TutorialBegNavigateToScene(LoadIntoCombat ? sceneDatabase.Battle! : sceneDatabase.Map!));
            AddBeg(new TutorialBegCompleteWorldMapEncounter(Galaxy, Zone, Node));
        }
        else AddBeg(new TutorialBegIdleBeg());
        SetAvailable();
    }

    public WorldMapGalaxyScriptable Galaxy { get; }
    public WorldMapZoneScriptable Zone { get; }
    public IWorldMapNodeEncounterData Node { get; }
    public bool DoBegs { get; }
    public bool LoadIntoCombat { get; }

    public override void UpdateSatisfaction()
    {
        if (IsSatisfied.Current) return;
        if (progressManager.GetOrCreateMapProgress(Galaxy.GalaxyId)?.GetExistingNodeSave(Zone.Id, Node.Id)?.State == WorldMapNodeState.Complete)
            SetSatisfied();
    }

    /// <summary>
    /// Accepts a win before the map has completed the node. Only for the first battle, which comes before the player has seen any map.
    /// </summary>
    public void AcceptWin()
    {
        if (!IsSatisfied.Current && LoadIntoCombat && progressManager.GetExistingMapProgress(Galaxy.GalaxyId)?.HasWon(Zone.Id, Node.Id) == true) SetSatisfied();
    }

    protected override IPromise DoSatisfy() => skipper.CompleteUpTo(Galaxy.GalaxyId, Zone.Id, Node.Id);
}
