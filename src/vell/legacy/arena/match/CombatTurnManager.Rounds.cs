/*
 * Plays the rounds of a bout as nested routines. RunRounds heals the leaders, then repeats
 * preparation and attacks until CheckBoutEndConditions reports a decision. RunAttacks begins the
 * phases of all teams together, but lets the teams strike one after the other through RunAttack. A
 * routine can't return a result to the one that waits for it, so the callers check for a decision
 * again themselves.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Legacy.Arena;

public sealed partial class CombatTurnManager
{
    /// <summary>A team's stamina was counted anew after an attack.</summary>
    public event Action<ICombatTeam> OnResolvingStaminaForTeam = _ => { };

    IEnumerator RunRounds()
    {
        foreach (var team in controlledTeams)
            if (team.CombatTeam.CurrentCombatCharacter is { } leader) leader.HealCharacter(leader.MaxHealth);

        for (int round = 1; ; round++)
        {
            // Must be set first, because PublishRound reads the number from here.
            roundNumber.UpdateValue(round);
            PublishRound(TorkCombatRoundPhase.Start);
            boutSummary.NumRounds++;
            foreach (var team in controlledTeams) team.CharacterTurnControl.RunPrePrepareLogic();

            PublishRound(TorkCombatRoundPhase.Match);
            // ConvertAll starts the preparation of every team before the wait begins, so the teams
            // get ready side by side.
            var preparations = controlledTeams.ConvertAll(static team => team.CharacterTurnControl.PrepareTurnAction());
            var timersShown = controlledTeams.ConvertAll(static team => team.MatchTimer.RequestHoldTimerActiveLens());
            yield return new PromiseYieldInstruction(Deferred.When(preparations));
            foreach (var lens in timersShown) lens.Finish();

            if (!CheckBoutEndConditions(staminaValid: false))
            {
                PublishRound(TorkCombatRoundPhase.Resolve);
                yield return RunAttacks(TurnPhaseType.BeginExecute, TurnPhaseType.EndExecute);
            }
            // The only way out of the loop. It also catches a decision that fell during
            // preparation, and the deciding round never publishes its End phase.
            if (CheckBoutEndConditions(staminaValid: false)) yield break;
            PublishRound(TorkCombatRoundPhase.End);
        }
    }

    /// <summary>All phases begin now, and each waits for its team's turn.</summary>
    IEnumerator RunAttacks(TurnPhaseType first, TurnPhaseType? last)
    {
        // Creating a HeldPhase already starts its phase, so all of them are under way before the
        // first team strikes. Without a last type, there is no closing phase.
        var attacks = controlledTeams.ConvertAll(team => new TeamAttack(
            team, new(team, first), last is { } type ? new HeldPhase(team, type) : null));
        bool isDecided = false;
        foreach (var attack in attacks)
        {
            yield return RunAttack(attack);
            // The assignment is intended: the result is needed again below, after the clean-up
            // that has to run in either case.
            if (isDecided = CheckBoutEndConditions(staminaValid: false)) break;
        }
        // If the first team decides the bout, the phases of the second still wait for their turn.
        // Dropping them ends that wait; phases that have run are passed over.
        foreach (var attack in attacks)
        {
            attack.Before.Drop();
            attack.After?.Drop();
        }
        foreach (var team in controlledTeams) team.RhythmSystemInfo.ClearAllAttacks();
        if (isDecided) yield break;
        foreach (var team in controlledTeams)
        {
            // Stamina is counted only after all teams have struck, and not at all once the bout is
            // decided.
            TorkOf(team).ResolveStaminaCharge();
            OnResolvingStaminaForTeam(team.CombatTeam);
        }
    }

    /// <summary>Ends as soon as the bout is decided.</summary>
    IEnumerator RunAttack(TeamAttack attack)
    {
        yield return attack.Before.Run();
        if (CheckBoutEndConditions(staminaValid: false)) yield break;

        var rhythm = attack.Team.RhythmSystemInfo;
        while (rhythm.PeekAttack(out var next))
        {
            // Collects the attacks of one type from the head of the queue. Types A, A, B, A make
            // three chunks, of 2, 1 and 1 attacks; the order is kept.
            var chunk = new List<TorkSequence>();
            while (rhythm.PeekAttack(out var same) && same.torkSequenceType == next.torkSequenceType) chunk.Add(rhythm.DequeueAttack());
            yield return attackSequenceProcessor.ProcessAttackChunk(
                chunk, TorkOf(attack.Team), TorkOf(attack.Team.CharacterSystemTargetter.TargetTeamFacade));
            if (CheckBoutEndConditions(staminaValid: false)) yield break;
            var pace = constants.CombatConstantsScriptable;
            // Speed 0 waits for the longest interval, 1 for the shortest and .5 for their mean.
            // Speeds outside this range are clamped.
            yield return new WaitSeconds(float.Lerp(pace.MaxGrindInterval, pace.MinGrindInterval, Math.Clamp(pace.CombatSpeed, 0, 1)));
        }
        if (attack.After != null) yield return attack.After.Run();
    }

    void PublishRound(TorkCombatRoundPhase phase) => Publish(TorkCombatBoutPhase.Round, new(roundNumber.Current, phase));

    sealed record TeamAttack(TeamFacade Team, HeldPhase Before, HeldPhase? After);

    /// <summary>A phase that has begun, but runs only when its team's turn has come.</summary>
    sealed class HeldPhase
    {
        readonly Deferred hold = new();
        readonly IPromise isDone;

        /// <summary>
        /// The phase receives the hold at once and has to wait for it. A team without a phase of
        /// this type makes First throw.
        /// </summary>
        public HeldPhase(TeamFacade team, TurnPhaseType type) =>
            isDone = team.CharacterTurnControl.AllPhases.First(phase => phase.Type == type).Execute(hold);

        public IEnumerator Run()
        {
            // Releases the phase, then looks once per frame whether it is done. A phase that fails
            // isn't pending either, so it ends the wait too.
            hold.Resolve();
            while (isDone.IsPending()) yield return null;
        }

        public void Drop()
        {
            if (hold.IsPending()) hold.Reject(new OperationCanceledException("Canceled"));
        }
    }
}
