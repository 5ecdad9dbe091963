using System.Collections;
using Kestra.Vantrel.Dialog;
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>
/// Every bout with a rule of its own: what is said in it, and what one sees after that. It takes minutes, so it comes only when its scene is
/// asked for: <c>./play --scene bouts --tour FOLDER</c>.
/// </summary>
sealed class BoutsTour(Scene start, ScreenPhotos photos)
{
    /// <summary>Seconds until a line stands there whole, and until what it announces has happened.</summary>
    const float Reading = 3.5f, Effect = 1.6f;

    /// <summary>Seconds of fight after which a picture is taken anyway, and the opponent's share of health that this costs: so it goes on.</summary>
    const float Silence = 6, Hurry = .1f;

    public static TourStop Stop { get; } = new(BoutsScene.Name, static (scene, photos) => new BoutsTour(scene, photos).Run()) { LongestSeconds = 7200, OnlyWhenAsked = true };

    readonly World world = start.World;
    readonly Robot robot = start.World.Container.Resolve<Robot>();

    BoutList? List => world.Scenes.Find(BoutsScene.Name) is { HasContextRun: true } scene ? scene.Find<BoutList>() : null;

    DialogShowHide? Speech => world.Scenes.Find(BattleScene.Name)?.Roots.SelectMany(static root => root.GetAllInChildren<DialogShowHide>()).FirstOrDefault(static box => box.Group.BlocksRaycasts);

    IEnumerator Run()
    {
        yield return new WaitUntil(() => List != null && world.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        yield return photos.Take("bouts");
        foreach (var bout in TrialBout.LastOnes(world.Resources).Concat(TrialBout.Others(world.Resources)).ToList())
        {
            yield return new WaitUntil(() => List != null && world.Scenes.Find<LoadingPanel>()!.IsOffscreen);
            List!.Fight(bout);
            yield return new WaitUntil(() => world.Scenes.Find(BattleScene.Name) is { HasContextRun: true });
            yield return Watch(bout.Name, world.Scenes.Find(BattleScene.Name)!.Container.Resolve<VellCombatSystem>());
        }
    }

    IEnumerator Watch(string name, VellCombatSystem duel)
    {
        var phases = duel.CombatPhaseManager;
        var opponent = duel.RightTeamFacade.CombatTeam.TeamHealth;
        robot.IsPlaying = true;
        yield return new WaitUntil(() => phases.EncounterInfo.Current.Phase is VellCombatPhase.PreAlienSelection or VellCombatPhase.AlienSelection);
        int pictures = 0;
        float last = world.Time.Now;
        while (phases.EncounterInfo.Current.Phase != VellCombatPhase.Result)
        {
            if (Speech != null)
            {
                robot.IsPlaying = false;
                while (Speech is { } speech)
                {
                    yield return new WaitRealSeconds(Reading);
                    yield return photos.Take($"{name}_{pictures++:00}_said");
                    yield return Robot.Then(robot.Tap(speech), .4f);
                }
                robot.IsPlaying = true;
                yield return new WaitRealSeconds(Effect);
                if (Speech == null) yield return photos.Take($"{name}_{pictures++:00}_seen");
                last = world.Time.Now;
            }
            else if (world.Time.Now > last + Silence)
            {
                yield return photos.Take($"{name}_{pictures++:00}");
                if (phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat) opponent.RemoveValue((int)(opponent.WholeValue * Hurry));
                last = world.Time.Now;
            }
            else yield return null;
        }
        yield return new WaitUntil(() => List != null);
        robot.IsPlaying = false;
    }
}
