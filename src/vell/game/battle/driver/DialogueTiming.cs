using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;

namespace Vell.Game.Battle;

/// <summary>
/// Dialogues during the fight stop the game. This component holds them back until a moment when no shot is in the air and no fighter is being hit
/// or entering.
/// </summary>
public sealed class DialogueTiming : Component
{
    /// <summary>
    /// In seconds. After <see cref="Patience"/>, a moment is good enough even if the board or a fighter is still moving; after
    /// <see cref="LongestWait"/>, any moment is.
    /// </summary>
    const float Patience = 2.5f, LongestWait = 5;

    [Inject] readonly DialogQueue queue = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellCharacterBattleManager fighters = null!;
    [Inject] readonly Battlefield battlefield = null!;
    [Inject] readonly IGridInfo gridInfo = null!;

    /// <summary>Holds dialogues back while it exists.</summary>
    ILens? blockingLens;
    float pendingSeconds;

    protected override void Frame()
    {
        var phase = combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase;
        if (phase is not (VellCombatPhase.AlienSelection or VellCombatPhase.Combat) || combatSystem.IsDecided)
        {
            // The fight is over, so hints that are still waiting would come too late.
            if (blockingLens != null) queue.SkipPending();
            LensUtilities.FlushLens(ref blockingLens);
        }
        // The further lines of a dialogue are shown without waiting for another good moment.
        else if (queue.IsVisible.Current) LensUtilities.FlushLens(ref blockingLens);
        else if (!queue.HasPending)
        {
            blockingLens ??= queue.BlockDisplayingNewPayloads();
            pendingSeconds = 0;
        }
        else if (IsGoodMoment(pendingSeconds += World.Time.Delta)) LensUtilities.FlushLens(ref blockingLens);
    }

    /// <summary>
    /// For callers that wait before they enqueue a dialogue. Returns true in a good moment: a dialogue that is enqueued then is shown at once,
    /// while its text still applies.
    /// </summary>
    /// <param name="waitedSeconds">How many seconds the caller has been waiting.</param>
    public bool TryBegin(float waitedSeconds)
    {
        if (!IsGoodMoment(waitedSeconds)) return false;
        LensUtilities.FlushLens(ref blockingLens);
        return true;
    }

    /// <summary>Never true once the fight is decided, because a hint would come too late.</summary>
    bool IsGoodMoment(float waitedSeconds) => !combatSystem.IsDecided && (waitedSeconds > LongestWait || IsQuiet(isStrict: waitedSeconds < Patience));

    protected override void Destroyed() => LensUtilities.FlushLens(ref blockingLens);

    bool IsQuiet(bool isStrict)
    {
        if (battlefield.AreShotsUnderWay || fighters.IsAnyoneEntering || isStrict && !gridInfo.GridEvents.BoardIsSettled) return false;
        return IsQuiet(combatSystem.PlayerCharacterBattleController) && IsQuiet(combatSystem.EnemyCharacterBattleController);

        bool IsQuiet(VellCharacterBattleController fighter) => !fighter.IsReeling && (!isStrict || fighter.IsAtRest);
    }
}
