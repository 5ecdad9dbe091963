/*
 * Shows the end of a battle and waits for the player to go on. Show fills the team cards, poses
 * both figures, starts the entrance animation and the fanfare, and returns a promise that GoOn
 * resolves. Meanwhile a routine replaces the fanfare with quieter music once it is over. The
 * passive gameplay sounds stay lowered until the panel is destroyed, not just until the promise
 * resolves.
 */
using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>Victory or defeat, with the hero and the alien that fought last; one button leads on.</summary>
public sealed class BattleOutcomePanel : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/BattleOutcomePanel", IsShown = "Active";
    const float PassiveSilence = -80;

    [Authored] internal Animator animator = null!;
    [Authored] internal SkeletonGraphic hero = null!, alien = null!;
    [Authored] internal SceneObject victory = null!, defeat = null!;
    [Authored] internal Button again = null!;
    [Authored] internal OutcomeTeamCard[] cards = [];
    [Inject] readonly MatchSoundManager matchSoundManager = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;

    readonly Deferred finished = new();
    /// <summary>
    /// Holds the volume request from Show, so that Destroyed can release it.
    /// </summary>
    FloatLens? quiet;

    /// <summary>Everything has arrived.</summary>
    public bool IsReady => animator.IsInState("Shown") && finished.IsPending();

    /// <summary>What is shown.</summary>
    public bool HasWon => victory.IsActive;

    /// <summary>Resolves when the player goes on.</summary>
    public IPromise Show(bool hasWon, IReadOnlyList<AlienInstanceRecipe> team, AlienInstanceRecipe fighter)
    {
        // Cards beyond the team's size are hidden: with three cards and a team of two, the third
        // is switched off. Members beyond the last card are not shown.
        for (int i = 0; i < cards.Length; i++)
        {
            cards[i].Object.SetActive(i < team.Count);
            if (i < team.Count) cards[i].Show(team[i], hasWon);
        }
        victory.SetActive(hasWon);
        defeat.SetActive(!hasWon);
        // Must come before Pose, which plays an animation from this skeleton.
        alien.Data = World.Resources.Load<SkeletonData>("fighters/" + fighter.Representation.AlienBase.BaseID);
        foreach (var figure in new[] { hero, alien }) Pose(figure, hasWon);
        animator.SetBool(IsShown, true);

        quiet = audioPlayer.RequestGameplayPassiveVolLens();
        quiet.Value = PassiveSilence;
        if (hasWon) matchSoundManager.PlayVictoryMusic();
        else matchSoundManager.PlayDefeatMusic();
        StartRoutine(GoOnPlaying());
        return finished;
    }

    public void GoOn()
    {
        // A second press does nothing, because the promise can only be settled once.
        if (finished.IsPending()) finished.Resolve();
    }

    /// <summary>Quiet music for as long as the player stays.</summary>
    IEnumerator GoOnPlaying()
    {
        // The fanfare takes a few frames to load.
        yield return new WaitRealSeconds(1);
        while (audioPlayer.IsMusicPlaying) yield return null;
        // Reached once no music plays, at the earliest one second after Show.
        matchSoundManager.PlayResultMusic();
    }

    /// <summary>
    /// Without this, the passive sounds would stay lowered after the panel is gone.
    /// </summary>
    protected override void Destroyed() => LensUtilities.FlushLens(ref quiet);

    /// <summary>
    /// Both figures get the same animation. Winning repeats, while losing plays once.
    /// </summary>
    static void Pose(SkeletonGraphic figure, bool hasWon) => figure.Player.Play(hasWon ? "win" : "lose", loop: hasWon);

    public sealed class Factory(Instantiator instantiator)
    {
        public BattleOutcomePanel Create() => instantiator.Copy<BattleOutcomePanel>(Template);
    }
}
