using Vell.Arena;

namespace Vell.Tests.Arena;

public class CombatDebugTests
{
    [Fact]
    public void Trial_rules_from_the_debug_menu_apply_until_they_are_switched_off()
    {
        using var arena = new TestArena();
        var trials = arena.Container.Instantiator.Create<LogicTrials>();
        bool isReady = false;
        trials.Toggle("nobody_ready");
        arena.Right.CharacterTurnControl.PrepareTurnAction().Done(() => isReady = true);
        arena.Step(200);
        Assert.False(isReady);
        trials.Toggle("nobody_ready");
        arena.Step();
        Assert.True(isReady);
        foreach (string name in (string[])["no_numbers", "trembling", "falling_stars", "safety_net"]) trials.Toggle(name);
        arena.Step(60);
        var burst = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst);
        burst.RemoveValue(burst.WholeValue);
        Assert.NotEqual(0, burst.CurrentValue.Current);
    }

    [Fact]
    public void God_mode_freezes_the_meters_until_it_is_switched_off_or_another_alien_fights()
    {
        using var arena = new TestArena();
        var debug = arena.Container.Instantiator.Create<CombatDebugUI>(arena.Left);
        var burst = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst);
        int full = burst.CurrentValue.Current;
        debug.GodMode();
        debug.DamageBurst();
        Assert.Equal(full, burst.CurrentValue.Current);
        debug.GodMode();
        debug.DamageBurst();
        Assert.Equal(full - full / 4, burst.CurrentValue.Current);

        debug.GodMode();
        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        burst.AddValue(1);
        Assert.Equal(full - full / 4 + 1, burst.CurrentValue.Current);
    }
}
