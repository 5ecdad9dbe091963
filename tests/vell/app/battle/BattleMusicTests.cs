using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.Tests.App;

public class BattleMusicTests
{
    [Fact]
    public void The_entrance_talk_fight_and_result_of_a_battle_each_have_their_own_music()
    {
        using var game = new TestGame();
        var voices = new List<Voice>();
        var combatSystem = game.Resolve<VellCombatSystem>();
        game.Robot.IsPlaying = true;
        Until(() => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        // The music of the fight starts during the entrance, but pauses until the talk is over, which has the speaker's theme.
        Assert.Equal(["versus", "battle_intro", "battle_loop", "theme"], GetMusic());

        game.Beat(Side.Right);
        Until(() => game.World.Scenes.Active!.Find<BattleResultPanel>(includeInactive: false) != null);
        game.Robot.IsPlaying = false;
        Until(() => GetMusic().Count(static name => name == "result_loop") == 2);
        // After the four clips from above: calm music from the last blow on, a fanfare for the winner, and the calm music again.
        Assert.Equal(["result_loop", "victory", "result_loop"], GetMusic().Skip(4));

        // Also collects all sounds that start meanwhile.
        void Until(Func<bool> condition) => game.Until(() =>
        {
            voices.AddRange(game.World.Sound.Voices.Except(voices));
            return condition();
        });

        IEnumerable<string> GetMusic() => voices.Select(static voice => voice.Clip.Name)
            .Where(static name => name.StartsWith("audio/music/")).Select(static name => RemoveRandomNames(name["audio/music/".Length..]));

        // Leaves out the names of the battlefield and the hero, which are chosen at random.
        static string RemoveRandomNames(string name) => name.Split('_') switch
        {
            ["theme", _] => "theme",
            ["battle", _, var part] => "battle_" + part,
            _ => name,
        };
    }

    [Fact]
    public void The_low_health_alarm_stops_when_the_fight_is_won()
    {
        using var game = new TestGame();
        var combatSystem = game.Resolve<VellCombatSystem>();
        game.Robot.IsPlaying = true;
        game.Until(() => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        var health = combatSystem.LeftTeamFacade.CombatTeam.TeamHealth;
        health.SetValue(health.WholeValue / 10);
        // The alarm only starts or stops when the player's side loses or recovers health.
        combatSystem.RecoverHealth(Side.Left, 1);
        Assert.True(IsAlarmPlaying());

        game.Beat(Side.Right);
        game.Until(() => combatSystem.IsDecided);
        Assert.False(IsAlarmPlaying());

        bool IsAlarmPlaying() => game.World.Sound.Voices.Any(static voice => voice.IsAlive && voice.Clip.Name == "audio/effects/low_health_loop");
    }
}
