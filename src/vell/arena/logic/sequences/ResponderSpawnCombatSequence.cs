namespace Vell.Arena;

/// <summary>Runs logic for its own team, or for the team of each target. If the logic is a template, each team gets a copy.</summary>
public sealed class ResponderSpawnCombatSequence : ResponderSpawnMultipleSequencesBase
{
    [InjectOptional] readonly QueueSegmentVisual? injectedQueueSegmentVisual;
    [Inject] readonly ActionResponseSceneObjectFactory queueSegmentHelper = null!;
    [Inject] readonly ICombatTeam combatTeam = null!;

    [Authored] public SceneObject abilitySequenceGO = null!;
    [Authored] public QueueSegmentVisual? queueSegmentVisual;
    [Authored] public TargetSelector? targetSelectionOverride;

    public SceneObject AbilitySequenceGO => abilitySequenceGO;
    public QueueSegmentVisual? QueueSegmentVisuals => injectedQueueSegmentVisual ?? queueSegmentVisual;

    protected override IEnumerable<IQueueSegment?> GenerateQueueSegments(out IVantrelWrapper? queueSegmentExtras, IVantrelWrapper? extras)
    {
        queueSegmentExtras = QueueSegmentVisuals.ToPayload();
        var teams = targetSelectionOverride.IsAlive()
            ? targetSelectionOverride.CurrentValidTorkTargets.Current.Select(tork => tork.CharacterControllerTargeter.FriendlyTeamFacade.CombatTeam)
            : [combatTeam];
        return teams.Select(team => CreateSegment(team, extras));
    }

    IQueueSegment CreateSegment(ICombatTeam team, IVantrelWrapper? extras)
    {
        // An object that is in no scene is a template.
        var logic = abilitySequenceGO.Scene == null ? team.SpawnCombatLogic(abilitySequenceGO, QueueSegmentVisuals) : abilitySequenceGO;
        logic.SetActive(true);
        logic.Transform.Position = Transform.Position;
        return queueSegmentHelper.CreateQueueSegment(logic, extras, queueSegmentExtras: null, concurrently: false);
    }
}
