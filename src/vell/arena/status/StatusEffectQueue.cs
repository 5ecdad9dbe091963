/*
 * Keeps a row of icon slots in step with the lenses of one alien's VisualStatusEffectBag.
 * FollowMatch runs when the encounter info changes: it starts to watch the current alien's bag at
 * LaunchCountdown and lets go of it at Score. While a bag is watched, its OnLensChange runs
 * UpdateStatus, which compares the slots with the bag's lenses.
 */
namespace Vell.Arena;

/// <summary>A row with the status icons of the alien that fights for the team. Icons that are left at the end of a bout stay until the next bout begins.</summary>
public sealed class StatusEffectQueue : VantrelInitializableBehaviour
{
    [Authored] public bool isRightSide = true;

    [Inject] readonly TeamFacade teamFacade = null!;
    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly StatusEffectQueuePlacement.Factory placementFactory = null!;

    readonly List<(IVisualStatusEffectLens Lens, StatusEffectQueuePlacement Placement)> statusEffectPlacements = [];
    VisualStatusEffectBag? watchedBag;

    /// <summary>Removes the icons whose lenses are finished, and adds new ones at the end.</summary>
    public void UpdateStatus()
    {
        // Counts down so that RemoveAt doesn't shift entries that are still to be checked.
        for (int i = statusEffectPlacements.Count - 1; i >= 0; i--)
        {
            if (!statusEffectPlacements[i].Lens.IsFinished) continue;
            statusEffectPlacements[i].Placement.ReturnToPool();
            statusEffectPlacements.RemoveAt(i);
        }
        foreach (var lens in watchedBag?.Lenses ?? [])
            if (!statusEffectPlacements.Exists(existing => existing.Lens == lens))
                statusEffectPlacements.Add((lens, placementFactory.Create(lens.Sprite, lens.TooltipConfig, isRightSide, Transform)));
        foreach (var (_, placement) in statusEffectPlacements) placement.UpdatePosition();
    }

    protected override void Initialized()
    {
        combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged += FollowMatch;
        FollowMatch();
    }

    protected override void Destroyed()
    {
        // Without Initialized there is no subscription to undo.
        if (!IsInitialized) return;
        Watch(null);
        combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged -= FollowMatch;
    }

    void FollowMatch()
    {
        var info = combatSystem.CombatTurnManager.EncounterInfo.Current;
        if (info.Phase != TorkCombatEncounterPhase.Encounter) return;
        if (info.BoutInfo.BoutPhase == TorkCombatBoutPhase.LaunchCountdown)
        {
            Watch(teamFacade.CombatTeam.CurrentCombatTorkInstance.Current!.VisualStatusEffectBag);
            // The subscription reports only later changes, so this call shows lenses that the bag
            // already holds and clears finished ones from the last bout.
            UpdateStatus();
        }
        else if (info.BoutInfo.BoutPhase == TorkCombatBoutPhase.Score) Watch(null);
    }

    void Watch(VisualStatusEffectBag? bag)
    {
        // Unsubscribes first, so that watching the same bag again, when the info changes twice
        // during LaunchCountdown, doesn't run UpdateStatus twice per change.
        if (watchedBag != null) watchedBag.OnLensChange -= UpdateStatus;
        watchedBag = bag;
        if (watchedBag != null) watchedBag.OnLensChange += UpdateStatus;
    }
}
