using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.Board;

namespace Vell.Arena;

// This part of the class shows the match in the stadium, in camera shots.
public sealed partial class CombatTurnManager
{
    // Null in headless fights, which have no stadium.
    [InjectOptional] readonly IStadiumProvider? environmentManager;

    /// <summary>The seconds that the match gets after a shot or a blow to go on by itself.</summary>
    const float TimeToGoOn = .1f;

    readonly LensManager<Lens> skipBoutEndCinematic = new();
    IStadiumOneOffShot? latestInterruption;

    readonly LensManager<Lens> skipBoutResult = new();

    public bool HasStadium => Stadium != null;

    IStadium? Stadium => environmentManager?.CurrentStadium;

    /// <summary>While the lens is held, bouts end without their last shot.</summary>
    public Lens RequestSkipBoutEndCinematic() => skipBoutEndCinematic.CreateLens();

    /// <summary>For code that shows the results of bouts. It has no effect on the match itself, which shows none.</summary>
    public Lens RequestSkipBoutResult() => skipBoutResult.CreateLens();

    /// <summary>Interrupts the current view with a shot, and then shows the board again if it is still needed. Returns null if the stadium has no such shot.</summary>
    /// <param name="flipLeftRight">Whether the models change places.</param>
    public IPromise<IStadiumOneOffShot>? InterruptWithSingleShot(string shotName, ShotTransitionType transitionType, bool flipLeftRight)
    {
        // Reverses the spin of the left team's alien, which is on the right in a reversed shot.
        var extras = new BasicActionResponse<ReverseShotInfo, SpinDirectionShotInfo>(
            new(flipLeftRight), new(ReverseLeftSpinDirection: !flipLeftRight, ReverseRightSpinDirection: flipLeftRight));
        var display = Stadium?.DisplaySingleShotView(shotName, DescribeView(flipLeftRight, extras) with { TimeInfo = null }, transitionType);
        display?.Done(shot =>
        {
            latestInterruption = shot;
            shot.IsComplete.Done(() => StartRoutine(ResumePreparation(shot)));
        });
        return display;
    }

    /// <summary>Shows both aliens again, unless the round waited only for this shot or another one follows: they would only flash up.</summary>
    IEnumerator ResumePreparation(IStadiumOneOffShot shot)
    {
        var infoAtStart = encounterInfo.Current;
        if (infoAtStart.BoutInfo.RoundInfo.Phase != TorkCombatRoundPhase.Match) yield break;
        yield return new WaitSeconds(TimeToGoOn);
        if (shot == latestInterruption && encounterInfo.Current == infoAtStart) ShowPreparation();
    }

    /// <summary>Shows both aliens until something happens. Also shows the board again, which the last shot may have hidden.</summary>
    void ShowPreparation()
    {
        var type = (PrefersAttack(Left), PrefersAttack(Right)) switch
        {
            (true, true) => MatchingViewType.AttackVersusAttack,
            (false, false) => MatchingViewType.DefenceVersusDefence,
            _ => MatchingViewType.AttackVersusDefence,
        };
        var view = DescribeView(isReversed: false, new BasicActionResponse<MatchingViewTypeContext>(new(type)));
        if (Stadium?.DisplayMatchingTransitionView(type, view) is { } leadIn) leadIn.IsComplete.Done(() => Stadium?.DisplayMatchingView(type, view));
        else Stadium?.DisplayMatchingView(type, view);
    }

    /// <summary>Whether an alien has at least as much strength as health.</summary>
    static bool PrefersAttack(TeamFacade team) =>
        TorkOf(team).Representation.AlienBase is { } alien && alien.BaseStrengthPoints >= alien.BaseHealthPoints;

    IEnumerator ShowBoutEnd(BoutResult result, TeamFacade? winner)
    {
        if (skipBoutEndCinematic.AnyLensesExist()) yield break;
        var type = result switch
        {
            BoutResult.BurstFinish => ViewType.BurstFinish,
            BoutResult.StaminaFinish => ViewType.StaminaFinish,
            BoutResult.RingOutFinish => ViewType.RingOutFinish,
            _ => ViewType.MutualStaminaFinish,
        };
        bool isReversed = winner != null && winner != Left;
        var victory = new PlayerVictoryInfo(winner == null ? null : winner.CombatTeam.TeamType == TeamType.Player);
        var extras = new BasicActionResponse<ReverseShotInfo, PlayerVictoryInfo>(new(isReversed), victory);
        if (Stadium?.DisplaySingleShotView(type, DescribeView(isReversed, extras), ShotTransitionType.BoutEnd) is not { } display) yield break;
        yield return new PromiseYieldInstruction(display);
        if (display.IsResolved()) yield return new PromiseYieldInstruction(display.Result.IsComplete);
    }

    /// <param name="isReversed">Whether the models change places.</param>
    TurnManagerBoutInfo DescribeView(bool isReversed, IVantrelWrapper extras)
    {
        var (first, second) = isReversed ? (Right, Left) : (Left, Right);
        return new(RigOf(first), RigOf(second), Left.MatchTimer, extras);
    }

    static TorkAnimationRig RigOf(TeamFacade team) => TorkOf(team).LiveInstance.Current!.TorkAnimationRig;

    sealed record TurnManagerBoutInfo(
        TorkAnimationRig LeftTork, TorkAnimationRig RightTork, ITimeLeftNormalized? TimeInfo, IVantrelWrapper Extras) : IBoutViewInfo;

    /// <summary>
    /// The shot of an attack. The first hit belongs to the team that attacks first, the second one to the other team.
    /// Each hit is repeated until its team is done.
    /// </summary>
    /// <param name="shotId">Null for any shot of an attack.</param>
    sealed class AttackShot(CombatTurnManager match, string? shotId, bool leftAttacks, bool rightAttacks)
    {
        readonly ILens?[] loops = new ILens?[2];
        readonly IPromise?[] hits = new IPromise?[2];
        IStadiumOneOffShot? shot;

        /// <summary>Whether each team has its own hit in the shot. The shot then goes on by itself: a longer wait would begin a hit again, only to cut it off.</summary>
        public bool IsShared { get; private set; }

        public bool IsRunning => shot?.IsComplete.IsPending() == true;

        /// <summary>Waits until the team's hit begins. Starts the shot for the first team, and starts it again if it ended early.</summary>
        public IEnumerator WaitForHit(int team)
        {
            if (!IsRunning) Show();
            while (hits[team]?.IsPending() == true) yield return null;
        }

        /// <summary>Seconds in which a team that attacks alone has to finish, before its hit is repeated.</summary>
        public float SecondsLeft => IsRunning && HitOf(0) is { } hit ? hit.SecondsLeft - TimeToGoOn : float.MaxValue;

        /// <summary>Called when the team is done, to let the shot go on.</summary>
        public void EndHit(int team)
        {
            LensUtilities.FlushLens(ref loops[team]);
            if (team == 0) leftAttacks = false;
            else rightAttacks = false;
            // In a shot that only one team uses, the rest is skipped, with the hit of the other team.
            if (IsRunning && !IsShared) HitOf(team == 1 || loops[1] == null ? 1 : 0)?.SkipToNormalizedTime(1);
        }

        public void StopLoops()
        {
            LensUtilities.FlushLens(ref loops[0]);
            LensUtilities.FlushLens(ref loops[1]);
        }

        void Show()
        {
            StopLoops();
            Array.Clear(hits);
            IsShared = leftAttacks && rightAttacks;
            bool isReversed = !leftAttacks && rightAttacks;
            var view = match.DescribeView(isReversed, new BasicActionResponse<ReverseShotInfo>(new(isReversed)));
            shot = shotId == null ? match.Stadium?.DisplaySingleShotView(ViewType.Attack, view) : match.Stadium?.DisplaySingleShotView(shotId, view);
            if (leftAttacks) Assign(team: 0, hit: 0);
            if (rightAttacks) Assign(team: 1, hit: leftAttacks ? 1 : 0);
        }

        void Assign(int team, int hit) => (loops[team], hits[team]) = (HitOf(hit)?.RequestLoop(), HitOf(hit)?.HitPromise);

        /// <summary>Returns the last hit if there are fewer.</summary>
        IHitController? HitOf(int index) => shot?.WeightedHits is { Count: > 0 } all ? all[Math.Min(index, all.Count - 1)] : null;
    }
}
