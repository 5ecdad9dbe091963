/*
 * Runs one scripted pass through the battle scene as a coroutine. Run goes from loading to a won
 * and then a lost battle, and PhotographWhen paces most steps: wait for a game state, let it
 * settle, take the picture. The robot plays by itself while IsPlaying is true, and Pause switches
 * that off around its own taps. Scene state is looked up again at each poll through the
 * properties, so nothing holds on to a battle that has been replaced.
 */
using System.Collections;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Starts the game, lets the robot fight two battles, one of which it loses, and takes pictures on the way.</summary>
sealed class BattleTour(Scene start, ScreenPhotos photos)
{
    public static readonly TourStop Stop = new(BattleScene.Name, static (scene, photos) => new BattleTour(scene, photos).Run());

    readonly World world = start.World;
    readonly Robot robot = start.World.Container.Resolve<Robot>();

    /// <summary>
    /// Stays null until the scene has its services, so the conditions built on it can be polled
    /// while the battle is still loading.
    /// </summary>
    Scene? Battle => world.Scenes.Find(BattleScene.Name) is { HasServices: true } battle ? battle : null;
    VellCombatSystem? CombatSystem => Battle?.Container.Resolve<VellCombatSystem>();
    /// <summary>
    /// Without a combat system the phase is null, which doesn't equal Combat, so this is false
    /// instead of throwing.
    /// </summary>
    bool IsFighting => CombatSystem?.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat;
    BattleResultPanel? ResultPanel => Battle?.Find<BattleResultPanel>(includeInactive: false);
    bool IsChoosing => Battle?.Find<AlienSelectionPanel>(includeInactive: false) != null;

    IEnumerator Run()
    {
        yield return PhotographWhen("loading", 0, () => start.Find<LoadingPanel>()!.IsDisplayingLoadScreen);
        yield return PhotographWhen("battle_hero", 1.1f, () => start.Find<LoadingPanel>()!.IsOffscreen);
        yield return PhotographWhen("battle_enemy", .9f, () => CombatSystem?.EnemyCharacterBattleController is { IsActiveAndEnabled: true });
        yield return PhotographWhen("battle_dialogue", 1.5f, () => robot.DialogueBox != null);
        robot.IsPlaying = true;
        yield return PhotographWhen("battle_first_alien", .75f, () => IsChoosing);
        yield return PhotographWhen("battle", 4, () => IsFighting);
        // The third ability is shown with speed lines.
        Battle!.Container.Resolve<VellAbilityManager>().ActivateAbility(Side.Right, abilityIndex: 2);
        yield return PhotographWhen("battle_finale", .5f, () => Battle!.Container.Resolve<VellAbilityManager>().IsSideDoingAbility(Side.Right));
        yield return PhotographWhen("battle_ability", .7f, () => Battle!.Container.Resolve<VellAbilityManager>().IsSideDoingAbility(Side.Left));
        yield return PhotographWhen("battle_swap", .75f, () => IsFighting && IsChoosing);
        yield return Pause();
        yield return EndBattle(Side.Right, "victory");
        // The robot is still playing here and has to get past the result screen by itself. The
        // second EndBattle needs a running fight, as it reads the team's current health at once.
        yield return new WaitUntil(() => ResultPanel == null && IsFighting);
        yield return EndBattle(Side.Left, "defeat");
        robot.IsPlaying = false;
    }

    IEnumerator PhotographWhen(string name, float delay, Func<bool> condition)
    {
        yield return new WaitUntil(condition);
        yield return new WaitRealSeconds(delay);
        yield return photos.Take(name);
    }

    IEnumerator Pause()
    {
        // An open alien selection would be in the way of the pause button, so this waits for a
        // fight without one.
        yield return new WaitUntil(() => IsFighting && !IsChoosing);
        robot.IsPlaying = false;
        yield return new WaitRealSeconds(1);
        yield return robot.Tap(Battle!.Container.Resolve<BattleHUD>().pauseGroup.Object.Get<Button>()!);
        var panel = Battle.Container.Resolve<PausePanel>();
        yield return PhotographWhen("battle_pause", .3f, () => panel.ModalFullyOpen);
        // Resumes the battle.
        yield return robot.Tap(panel.Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Follower3"));
        // The robot plays again only once the panel is gone, so its own touches can't land on the
        // closing panel.
        yield return new WaitUntil(() => panel.ModalFullyClosed.Current);
        robot.IsPlaying = true;
    }

    IEnumerator EndBattle(Side loser, string name)
    {
        // Rounds up because the cast alone would drop the fraction: 120.4 becomes 121, while 120
        // would leave the team alive with .4.
        int health = (int)MathF.Ceiling(CombatSystem!.GetTeamFacadeForSide(loser).CombatTeam.TeamHealth.CurrentValue.Current);
        // Sets the damage directly, so that no dodge and no defence can reduce it.
        CombatSystem.SetDamageOverrideForSide(loser.Opposite(), health);
        CombatSystem.TakeDamage(loser, health, animate: true);
        yield return PhotographWhen("battle_" + name + "_pose", 1, () => Battle!.Find<VellCharacterIntroController>(includeInactive: false) != null);
        yield return PhotographWhen("battle_" + name, 0, () => ResultPanel is { IsWaiting: true });
        // The right side's loss has to show as a victory and the left side's as a defeat. A
        // mismatch is only logged, and the tour goes on.
        if (ResultPanel!.IsVictory != (loser == Side.Right)) world.Log.Error($"The result screen doesn't show the {name} of the battle");
    }
}
