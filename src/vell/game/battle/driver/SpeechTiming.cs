using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;

namespace Vell.Game.Battle;

/// <summary>
/// Whoever speaks during the fight stops it. So he waits for a moment in which nothing hangs in the air, and nobody in the flash
/// of a hit or of an entrance.
/// </summary>
public sealed class SpeechTiming : Component
{
    /// <summary>After so many seconds without a pause, any moment is good that is not ugly; after the last ones, any.</summary>
    const float Patience = 2.5f, LongestWait = 5;

    [Inject] readonly DialogQueue queue = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellCharacterBattleManager fighters = null!;
    [Inject] readonly Battlefield battlefield = null!;
    [Inject] readonly IGridInfo gridInfo = null!;

    ILens? blockingLens;
    float waited;

    protected override void Frame()
    {
        var phase = combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase;
        if (phase is not (VellCombatPhase.AlienSelection or VellCombatPhase.Combat) || combatSystem.IsDecided)
        {
            // Nobody needs a lesson that came too late.
            if (blockingLens != null) queue.SkipPending();
            LensUtilities.FlushLens(ref blockingLens);
        }
        else if (queue.IsVisible.Current) LensUtilities.FlushLens(ref blockingLens);
        else if (!queue.HasPending)
        {
            blockingLens ??= queue.BlockDisplayingNewPayloads();
            waited = 0;
        }
        else if (IsGoodMoment(waited += World.Time.Delta)) LensUtilities.FlushLens(ref blockingLens);
    }

    /// <summary>For who has waited before they say anything: in a good moment that is heard at once, while it is still true.</summary>
    /// <param name="waited">Seconds since there is something to say.</param>
    public bool TryBegin(float waited)
    {
        if (!IsGoodMoment(waited)) return false;
        LensUtilities.FlushLens(ref blockingLens);
        return true;
    }

    /// <summary>Never after the end: what is said then is no lesson.</summary>
    bool IsGoodMoment(float waited) => !combatSystem.IsDecided && (waited > LongestWait || IsQuiet(waited < Patience));

    protected override void Destroyed() => LensUtilities.FlushLens(ref blockingLens);

    bool IsQuiet(bool isStrict)
    {
        if (battlefield.AreShotsUnderWay || fighters.IsAnyoneEntering || isStrict && !gridInfo.GridEvents.BoardIsSettled) return false;
        return IsQuiet(combatSystem.PlayerCharacterBattleController) && IsQuiet(combatSystem.EnemyCharacterBattleController);

        bool IsQuiet(VellCharacterBattleController fighter) => !fighter.IsReeling && (!isStrict || fighter.IsAtRest);
    }
}
