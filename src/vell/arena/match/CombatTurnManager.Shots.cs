using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.Board;

namespace Vell.Arena;

public sealed partial class CombatTurnManager
{
    // Fights that nobody watches have no stadium.
    [InjectOptional] readonly IStadiumProvider? environmentManager;

    const float TimeToGoOn = .1f;

    readonly LensManager<Lens> skipBoutEndCinematic = new();
    IStadiumOneOffShot? interruption;

    readonly LensManager<Lens> skipBoutResult = new();

    public bool HasStadium => Stadium != null;

    IStadium? Stadium => environmentManager?.CurrentStadium;

    /// <summary>While it is held, bouts end without their last shot.</summary>
    public Lens RequestSkipBoutEndCinematic() => skipBoutEndCinematic.CreateLens();

    /// <summary>Whoever shows results of bouts may ask for it; the match itself shows none.</summary>
    public Lens RequestSkipBoutResult() => skipBoutResult.CreateLens();

    /// <summary>Shows a shot in between, and the board again where it is still needed. Null: the stadium has no such shot.</summary>
    public IPromise<IStadiumOneOffShot>? InterruptWithSingleShot(string shotName, ShotTransitionType transitionType, bool flipLeftRight)
    {
        var extras = new BasicActionResponse<ReverseShotInfo, SpinDirectionShotInfo>(
            new(flipLeftRight), new(ReverseLeftSpinDirection: !flipLeftRight, ReverseRightSpinDirection: flipLeftRight));
        var display = Stadium?.DisplaySingleShotView(shotName, View(flipLeftRight, extras) with { TimeInfo = null }, transitionType);
        display?.Done(shot =>
        {
            interruption = shot;
            shot.IsComplete.Done(() => StartRoutine(GoOnPreparing(shot)));
        });
        return display;
    }

    /// <summary>Unless the shot was the last thing that the round waited for, or another one follows: then both aliens would only flash up.</summary>
    IEnumerator GoOnPreparing(IStadiumOneOffShot shot)
    {
        var present = encounterInfo.Current;
        if (present.BoutInfo.RoundInfo.Phase != TorkCombatRoundPhase.Match) yield break;
        yield return new WaitSeconds(TimeToGoOn);
        if (shot == interruption && encounterInfo.Current == present) ShowPreparation();
    }

    /// <summary>Shows both aliens until something happens, and gives the board back that the last shot may have hidden.</summary>
    void ShowPreparation()
    {
        var type = (PrefersAttack(Left), PrefersAttack(Right)) switch
        {
            (true, true) => MatchingViewType.AttackVersusAttack,
            (false, false) => MatchingViewType.DefenceVersusDefence,
            _ => MatchingViewType.AttackVersusDefence,
        };
        var view = View(isReversed: false, new BasicActionResponse<MatchingViewTypeContext>(new(type)));
        if (Stadium?.DisplayMatchingTransitionView(type, view) is { } leadIn) leadIn.IsComplete.Done(() => Stadium?.DisplayMatchingView(type, view));
        else Stadium?.DisplayMatchingView(type, view);
    }

    /// <summary>Whether an alien is stronger than it is sturdy.</summary>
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
        if (Stadium?.DisplaySingleShotView(type, View(isReversed, extras), ShotTransitionType.BoutEnd) is not { } display) yield break;
        yield return new PromiseYieldInstruction(display);
        if (display.IsResolved()) yield return new PromiseYieldInstruction(display.Result.IsComplete);
    }

    /// <param name="isReversed">The models change places.</param>
    TurnManagerBoutInfo View(bool isReversed, IVantrelWrapper extras)
    {
        var (first, second) = isReversed ? (Right, Left) : (Left, Right);
        return new(RigOf(first), RigOf(second), Left.MatchTimer, extras);
    }

    static TorkAnimationRig RigOf(TeamFacade team) => TorkOf(team).LiveInstance.Current!.TorkAnimationRig;

    sealed record TurnManagerBoutInfo(
        TorkAnimationRig LeftTork, TorkAnimationRig RightTork, ITimeLeftNormalized? TimeInfo, IVantrelWrapper Extras) : IBoutViewInfo;

    /// <summary>
    /// The shot of an attack. The first hit belongs to the team that attacks first, the second one to the other; each is repeated until its
    /// team is done.
    /// </summary>
    /// <param name="shotId">Null: any shot of an attack.</param>
    sealed class Clash(CombatTurnManager match, string? shotId, bool leftAttacks, bool rightAttacks)
    {
        readonly ILens?[] loops = new ILens?[2];
        readonly IPromise?[] hits = new IPromise?[2];
        IStadiumOneOffShot? shot;

        /// <summary>Each team has a hit of its own in it. So the shot goes on by itself: to wait longer would begin a hit anew, to be cut off at once.</summary>
        public bool IsShared { get; private set; }

        public bool IsRunning => shot?.IsComplete.IsPending() == true;

        /// <summary>Waits until the team's hit begins. The shot begins with the first team, and anew if it ended before its time.</summary>
        public IEnumerator WaitForHit(int team)
        {
            if (!IsRunning) Show();
            while (hits[team]?.IsPending() == true) yield return null;
        }

        /// <summary>For a team that attacks alone to be done, or its hit begins anew.</summary>
        public float SecondsLeft => IsRunning && HitOf(0) is { } hit ? hit.SecondsLeft - TimeToGoOn : float.MaxValue;

        /// <summary>The team is done, and the shot goes on.</summary>
        public void EndHit(int team)
        {
            LensUtilities.FlushLens(ref loops[team]);
            if (team == 0) leftAttacks = false;
            else rightAttacks = false;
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
            var view = match.View(isReversed, new BasicActionResponse<ReverseShotInfo>(new(isReversed)));
            shot = shotId == null ? match.Stadium?.DisplaySingleShotView(ViewType.Attack, view) : match.Stadium?.DisplaySingleShotView(shotId, view);
            if (leftAttacks) Assign(team: 0, hit: 0);
            if (rightAttacks) Assign(team: 1, hit: leftAttacks ? 1 : 0);
        }

        void Assign(int team, int hit) => (loops[team], hits[team]) = (HitOf(hit)?.RequestLoop(), HitOf(hit)?.HitPromise);

        /// <summary>The last one if there are not so many.</summary>
        IHitController? HitOf(int index) => shot?.WeightedHits is { Count: > 0 } all ? all[Math.Min(index, all.Count - 1)] : null;
    }
}
