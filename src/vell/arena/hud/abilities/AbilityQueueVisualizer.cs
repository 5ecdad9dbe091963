namespace Vell.Arena;

/// <summary>A row with an icon for each entry in the queues of a team's turn, in the order in which the entries will run.</summary>
public sealed class AbilityQueueVisualizer : VantrelInitializableBehaviour
{
    public enum TurnStructure
    {
        Launch,
        PrePrepare,
        PostPrepare,
        PreExecute,

        /// <summary>The team's attacks. No queue belongs to them, so they have no icons in the row.</summary>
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

    /// <summary>Sets the order of the phases. It has an effect when the row changes next.</summary>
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
        OrderSectionsFrom(TurnStructure.Launch);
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
        // The attacks come just before the last phase, so the row is ordered as if it began with them.
        OrderSectionsFrom(phase.Type == TurnPhaseType.EndExecute ? TurnStructure.AttackCombo : ToTurnStructure(phase.Type));

    /// <summary>Shows the phases in their cyclic order, beginning with this one.</summary>
    void OrderSectionsFrom(TurnStructure first)
    {
        TurnStructure[] cycle =
        [
            TurnStructure.PrePrepare, TurnStructure.PostPrepare, TurnStructure.Launch,
            TurnStructure.PreExecute, TurnStructure.AttackCombo, TurnStructure.PostExecute,
        ];
        int start = Array.IndexOf(cycle, first);
        OrderTurnSections([.. cycle[start..], .. cycle[..start]]);
    }

    void Rebuild()
    {
        var entries = GetVisibleEntries();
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
        // The first entry is at the left end of the left row and at the right end of the right one. Its icon is drawn in front of the others.
        foreach (var placement in visualPlacements) placement.UpdatePositionAndRearrange(sendLayoutToFront: isRightSide, sendVisualToFront: true);
        // Slots without an icon stay in the row until it is empty.
        if (visualPlacements.Count > 0) return;
        foreach (var placement in markedForRemoval) placement.ReturnToPool();
        markedForRemoval.Clear();
    }

    /// <summary>Returns the queue entries that have a picture.</summary>
    List<QueueSegmentVisualInstance> GetVisibleEntries()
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
