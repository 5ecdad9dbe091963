using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.Tests.App;

public class BattleMusicTests
{
    [Fact]
    public void Entrance_talk_fight_and_outcome_have_music_of_their_own()
    {
        using var game = new TestGame();
        var heard = new List<Voice>();
        var duel = game.Resolve<VellCombatSystem>();
        game.Robot.IsPlaying = true;
        Until(() => duel.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        Assert.Equal(["versus", "battle_intro", "battle_loop", "theme"], Music());

        game.Beat(Side.Right);
        Until(() => game.World.Scenes.Active!.Find<BattleResultPanel>(includeInactive: false) != null);
        game.Robot.IsPlaying = false;
        Until(() => Music().Count(static name => name == "result_loop") == 2);
        Assert.Equal(["result_loop", "victory", "result_loop"], Music().Skip(4));

        void Until(Func<bool> condition) => game.Until(() =>
        {
            heard.AddRange(game.World.Sound.Voices.Except(heard));
            return condition();
        });

        IEnumerable<string> Music() => heard.Select(static voice => voice.Clip.Name)
            .Where(static name => name.StartsWith("audio/music/")).Select(static name => Kind(name["audio/music/".Length..]));

        // Which battlefield and whose theme is left to chance.
        static string Kind(string name) => name.Split('_') switch
        {
            ["theme", _] => "theme",
            ["battle", _, var part] => "battle_" + part,
            _ => name,
        };
    }

    [Fact]
    public void The_alarm_of_a_winner_who_was_nearly_beaten_ends_with_the_fight()
    {
        using var game = new TestGame();
        var duel = game.Resolve<VellCombatSystem>();
        game.Robot.IsPlaying = true;
        game.Until(() => duel.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        var health = duel.LeftTeamFacade.CombatTeam.TeamHealth;
        health.SetValue(health.WholeValue / 10);
        duel.RecoverHealth(Side.Left, 1);
        Assert.True(IsHeard());

        game.Beat(Side.Right);
        game.Until(() => duel.IsDecided);
        Assert.False(IsHeard());

        bool IsHeard() => game.World.Sound.Voices.Any(static voice => voice.IsAlive && voice.Clip.Name == "audio/effects/low_health_loop");
    }
}
