using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

// This part of the class runs the rounds of a bout. A hit is a moment of the camera shot in which a team attacks; a blow is the damage that it deals then.
public sealed partial class CombatTurnManager
{
    /// <summary>How many seconds the shot of an attack stays after stamina has changed.</summary>
    const float TimeToSeeStamina = .5f;

    readonly LensManager<Lens> haltUntilUIFinishesLens = new();

    /// <summary>Raised when a team's stamina has been counted again after an attack.</summary>
    public event Action<ICombatTeam> OnResolvingStaminaForTeam = _ => { };

    /// <summary>If the lens is held when the attacks end, their shot stays as long as if stamina had changed.</summary>
    public Lens RequestHaltResolveLens() => haltUntilUIFinishesLens.CreateLens();

    IEnumerator RunRounds()
    {
        foreach (var team in controlledTeams)
            if (team.CombatTeam.CurrentCombatCharacter is { } hero) hero.HealCharacter(hero.MaxHealth);

        for (int round = 1; ; round++)
        {
            World.Notify(roundNumber.UpdateValue, round);
            PublishRound(TorkCombatRoundPhase.Start);
            boutSummary.NumRounds++;
            foreach (var team in controlledTeams) team.CharacterTurnControl.RunPrePrepareLogic();

            ShowPreparation();
            PublishRound(TorkCombatRoundPhase.Match);
            var preparations = controlledTeams.ConvertAll(static team => team.CharacterTurnControl.PrepareTurnAction());
            var timerLenses = controlledTeams.ConvertAll(static team => team.MatchTimer.RequestHoldTimerActiveLens());
            yield return new PromiseYieldInstruction(Deferred.When(preparations));
            foreach (var lens in timerLenses) lens.Finish();

            if (!CheckBoutEndConditions(staminaValid: false))
            {
                PublishRound(TorkCombatRoundPhase.Resolve);
                yield return RunAttacks(TurnPhaseType.BeginExecute, TurnPhaseType.EndExecute);
            }
            if (CheckBoutEndConditions(staminaValid: false)) yield break;
            PublishRound(TorkCombatRoundPhase.End);
        }
    }

    /// <summary>Begins all phases now, but lets each one wait for its team's turn.</summary>
    /// <param name="shotId">A shot that is shown even if nobody attacks. Null for any shot of an attack.</param>
    IEnumerator RunAttacks(TurnPhaseType firstPhase, TurnPhaseType? lastPhase, string? shotId = null)
    {
        var attacks = controlledTeams.ConvertAll(team => new TeamAttack(
            team, new(team, firstPhase), lastPhase is { } type ? new HeldPhase(team, type) : null));
        var (leftAttacks, rightAttacks) = (attacks[0].HasAnything, attacks[1].HasAnything);
        bool isForced = shotId != null && !leftAttacks && !rightAttacks;
        var attackShot = new AttackShot(this, shotId, leftAttacks || isForced, rightAttacks);
        if (isForced) yield return attackShot.WaitForHit(0);
        bool isDecided = false;
        for (int i = 0; i < attacks.Count && !isDecided; i++)
        {
            yield return RunAttack(attacks[i], attackShot, i);
            isDecided = CheckBoutEndConditions(staminaValid: false);
            if (!isDecided) attackShot.EndHit(i);
        }
        foreach (var attack in attacks)
        {
            attack.Before.Cancel();
            attack.After?.Cancel();
        }
        foreach (var team in controlledTeams) team.RhythmSystemInfo.ClearAllAttacks();
        attackShot.StopLoops();
        if (isDecided) yield break;

        bool staminaChanged = false;
        foreach (var team in controlledTeams)
        {
            staminaChanged |= TorkOf(team).ResolveStaminaCharge();
            World.Notify(OnResolvingStaminaForTeam, team.CombatTeam);
        }
        if (attackShot.IsRunning && (staminaChanged || haltUntilUIFinishesLens.AnyLensesExist())) yield return new WaitSeconds(TimeToSeeStamina);
        while (attackShot.IsRunning) yield return null;
    }

    /// <summary>Runs everything that a team does in its turn. Ends early if the bout is decided.</summary>
    IEnumerator RunAttack(TeamAttack attack, AttackShot attackShot, int index)
    {
        yield return new PromiseYieldInstruction(attack.Team.CharacterTurnControl.WhenAttackAllowed());
        if (attack.Before.HasSegments) yield return attackShot.WaitForHit(index);
        yield return attack.Before.Run();
        if (CheckBoutEndConditions(staminaValid: false)) yield break;

        var rhythm = attack.Team.RhythmSystemInfo;
        while (rhythm.PeekAttack(out var next))
        {
            // Waits for the hit before each blow, as the previous one may have shown a shot of its own.
            yield return attackShot.WaitForHit(index);
            var chunk = new List<TorkSequence>();
            while (rhythm.PeekAttack(out var following) && following.torkSequenceType == next.torkSequenceType) chunk.Add(rhythm.DequeueAttack());
            yield return attackSequenceProcessor.ProcessAttackChunk(
                chunk, TorkOf(attack.Team), TorkOf(attack.Team.CharacterSystemTargetter.TargetTeamFacade));
            if (CheckBoutEndConditions(staminaValid: false)) yield break;
            // A shared shot goes on by itself, so there is no pause after the last blow.
            if (attackShot.IsShared && !rhythm.PeekAttack(out _)) break;
            var pace = constants.CombatConstantsScriptable;
            float pause = float.Lerp(pace.MaxGrindInterval, pace.MinGrindInterval, Math.Clamp(pace.CombatSpeed, 0, 1));
            // After the last blow, waits no longer than the hit lasts: otherwise the hit would begin again, only to be cut off at once.
            yield return new WaitSeconds(rhythm.PeekAttack(out _) ? pause : MathF.Min(pause, attackShot.SecondsLeft));
        }
        if (attack.After == null) yield break;
        if (attack.After.HasSegments) yield return attackShot.WaitForHit(index);
        yield return attack.After.Run();
    }

    void PublishRound(TorkCombatRoundPhase phase) => Publish(TorkCombatBoutPhase.Round, new(roundNumber.Current, phase));

    sealed record TeamAttack(TeamFacade Team, HeldPhase Before, HeldPhase? After)
    {
        public bool HasAnything => Before.HasSegments || After?.HasSegments == true || Team.RhythmSystemInfo.AttacksInQueue.Current > 0;
    }

    /// <summary>A phase that has begun, but runs only when its team's turn comes.</summary>
    sealed class HeldPhase
    {
        readonly Deferred hold = new();
        readonly ICombatTurnControllerPhase phase;
        readonly IPromise completion;

        public HeldPhase(TeamFacade team, TurnPhaseType type)
        {
            phase = team.CharacterTurnControl.AllPhases.First(phase => phase.Type == type);
            completion = phase.Execute(hold);
        }

        public bool HasSegments => phase.QueueSystem.RemainingSegments.Count > 0;

        public IEnumerator Run()
        {
            hold.Resolve();
            while (completion.IsPending()) yield return null;
        }

        public void Cancel()
        {
            if (hold.IsPending()) hold.Reject(new OperationCanceledException("Canceled"));
        }
    }
}
