using System.Collections;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>
/// Takes pictures of every special bout: the dialogue before, during and after it, and what happens then.
/// As this takes minutes, it only runs when its scene is asked for: <c>./play --scene bouts --tour FOLDER</c>.
/// </summary>
sealed class BoutsTour(Scene start, ScreenPhotos photos)
{
    /// <summary>Seconds until a line is fully shown, and until the thing that it announces has happened.</summary>
    const float ReadingTime = 3.5f, EffectTime = 1.6f;

    /// <summary>After this many seconds without an event, a picture is taken anyway, and the opponent loses this share of health to end the bout sooner.</summary>
    const float MaxEventlessTime = 6, ForcedHealthLoss = .1f;

    public static TourStop Stop { get; } = new(BoutsScene.Name, static (scene, photos) => new BoutsTour(scene, photos).Run()) { TimeoutSeconds = 7200, OnlyWhenAsked = true };

    readonly World world = start.World;
    readonly Robot robot = start.World.Container.Resolve<Robot>();

    /// <summary>Null during a bout.</summary>
    BoutList? OpenList => world.Scenes.Find(BoutsScene.Name) is { HasServices: true } scene ? scene.Find<BoutList>() : null;

    IEnumerator Run()
    {
        yield return new WaitUntil(() => OpenList != null && world.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        yield return photos.Take("bouts");
        foreach (var bout in TrialBout.GetLastBoutsOfPlanets(world.Resources).Concat(TrialBout.GetOtherBoutsWithRules(world.Resources)).ToList())
        {
            yield return new WaitUntil(() => OpenList != null && world.Scenes.Find<LoadingPanel>()!.IsOffscreen);
            OpenList!.Fight(bout);
            yield return new WaitUntil(() => world.Scenes.Find(BattleScene.Name) is { HasServices: true });
            yield return PhotographBout(bout.Name, world.Scenes.Find(BattleScene.Name)!.Container.Resolve<VellCombatSystem>());
        }
    }

    IEnumerator PhotographBout(string name, VellCombatSystem combatSystem)
    {
        var combatPhases = combatSystem.CombatPhaseManager;
        var opponent = combatSystem.RightTeamFacade.CombatTeam.TeamHealth;
        // The shutter can cover the board. It is closed when the battle begins.
        var shutterAnimator = world.Scenes.Find(BattleScene.Name)!.Container.Resolve<BattleHUD>().tileDoorAnimator;
        bool wasShut = true;
        int pictures = 0;
        float lastEvent = world.Time.Now;
        robot.IsPlaying = true;
        while (OpenList == null)
        {
            bool isFighting = combatPhases.EncounterInfo.Current.Phase == VellCombatPhase.Combat;
            if (robot.DialogueBox != null)
            {
                robot.IsPlaying = false;
                while (robot.DialogueBox is { } speech)
                {
                    yield return new WaitRealSeconds(ReadingTime);
                    yield return photos.Take($"{name}_{pictures++:00}_said");
                    yield return Robot.RunAndRest(robot.Tap(speech), .4f);
                }
                robot.IsPlaying = true;
                yield return new WaitRealSeconds(EffectTime);
                if (isFighting && robot.DialogueBox == null) yield return photos.Take($"{name}_{pictures++:00}_seen");
                lastEvent = world.Time.Now;
            }
            else if (isFighting && shutterAnimator.IsInState(BattleHUD.TileDoorClosedState, BattleHUD.TileDoorLayer) != wasShut)
            {
                wasShut = !wasShut;
                if (!wasShut) continue;
                yield return new WaitRealSeconds(.4f);
                yield return photos.Take($"{name}_{pictures++:00}_shut");
            }
            else if (isFighting && world.Time.Now > lastEvent + MaxEventlessTime)
            {
                yield return photos.Take($"{name}_{pictures++:00}");
                opponent.RemoveValue((int)(opponent.WholeValue * ForcedHealthLoss));
                lastEvent = world.Time.Now;
            }
            else yield return null;
        }
        robot.IsPlaying = false;
    }
}
