namespace Vell.Arena;

/// <summary>A row with what waits in the phases of a team's turn, in the order in which the turn will come to it.</summary>
public sealed class AbilityQueueVisualizer : VantrelInitializableBehaviour
{
    public enum TurnStructure
    {
        Launch,
        PrePrepare,
        PostPrepare,
        PreExecute,
        AttackCombo,
        PostExecute,
    }

    [Authored] public bool isRightSide = true;

    [Inject] readonly TeamFacade teamFacade = null!;
    [Inject] readonly AbilityQueuePlacement.Factory placementFactory = null!;

    readonly Dictionary<TurnStructure, IQueueSystem> turnSectionQueues = [];
    readonly List<AbilityQueuePlacement> markedForRemoval = [];
    List<AbilityQueuePlacement> visualPlacements = [];
    TurnStructure[] turnStructure = [];
    bool visualizerDirty;

    /// <summary>Counts when the row changes next.</summary>
    public void OrderTurnSections(params TurnStructure[] ordering) => turnStructure = ordering;

    protected override void Initialized()
    {
        foreach (var phase in teamFacade.CharacterTurnControl.AllPhases)
        {
            turnSectionQueues[ToTurnStructure(phase.Type)] = phase.QueueSystem;
            phase.OnPhaseBegin += PhaseStarted;
            phase.QueueSystem.OnQueueSegmentAdded += _ => visualizerDirty = true;
            phase.QueueSystem.OnQueueSegmentRemoved += _ => visualizerDirty = true;
        }
        BeginWith(TurnStructure.Launch);
    }

    protected override void Frame()
    {
        if (!visualizerDirty) return;
        visualizerDirty = false;
        Rebuild();
    }

    static TurnStructure ToTurnStructure(TurnPhaseType phase) => phase switch
    {
        TurnPhaseType.BeginPrepare => TurnStructure.PrePrepare,
        TurnPhaseType.BeginExecute => TurnStructure.PreExecute,
        TurnPhaseType.EndExecute => TurnStructure.PostExecute,
        TurnPhaseType.LaunchSequence => TurnStructure.Launch,
        _ => TurnStructure.PostPrepare,
    };

    void PhaseStarted(ICombatTurnControllerPhase phase) =>
        // Before the last phase the attacks come.
        BeginWith(phase.Type == TurnPhaseType.EndExecute ? TurnStructure.AttackCombo : ToTurnStructure(phase.Type));

    /// <summary>The turn goes round from there.</summary>
    void BeginWith(TurnStructure first)
    {
        TurnStructure[] round =
        [
            TurnStructure.PrePrepare, TurnStructure.PostPrepare, TurnStructure.Launch,
            TurnStructure.PreExecute, TurnStructure.AttackCombo, TurnStructure.PostExecute,
        ];
        int start = Array.IndexOf(round, first);
        OrderTurnSections([.. round[start..], .. round[..start]]);
    }

    void Rebuild()
    {
        var entries = ActiveEntries();
        for (int i = visualPlacements.Count - 1; i >= 0; i--)
        {
            var placement = visualPlacements[i];
            if (entries.Exists(entry => entry.Guid == placement.Guid)) continue;
            placement.ReleaseVisual();
            markedForRemoval.Add(placement);
            visualPlacements.RemoveAt(i);
        }
        visualPlacements = entries.ConvertAll(entry =>
        {
            var placement = visualPlacements.Find(placement => placement.Guid == entry.Guid) ?? placementFactory.Create(entry.Guid, isRightSide, Transform);
            placement.UpdateAppearance(entry);
            return placement;
        });
        foreach (var placement in visualPlacements) placement.UpdatePositionAndRearrange(isRightSide, sendVisualToFront: true);
        if (visualPlacements.Count > 0) return;
        foreach (var placement in markedForRemoval) placement.ReturnToPool();
        markedForRemoval.Clear();
    }

    /// <summary>Whatever has a picture.</summary>
    List<QueueSegmentVisualInstance> ActiveEntries()
    {
        var entries = new List<QueueSegmentVisualInstance>();
        foreach (var section in turnStructure)
        {
            if (!turnSectionQueues.TryGetValue(section, out var queue)) continue;
            foreach (var payload in queue.QueueSystemWrappers)
                if (payload != null && payload.TryResolve<QueueSegmentVisualInstance>(out var entry, optional: true) && entry.QueueSegmentVisual.Sprite != null)
                    entries.Add(entry);
        }
        return entries;
    }
}
