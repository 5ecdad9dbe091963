/*
 * Checks the debug tools of a battle, which change its rules while it runs. Trial rules are
 * toggled by name on one object, and god mode by a method of another, so calling the same thing
 * twice restores normal play. Each test first shows the changed behaviour and then the normal one,
 * using the same turn or meter.
 */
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
        // Keeps both teams from ending their turns.
        trials.Toggle("nobody_ready");
        arena.Right.CharacterTurnControl.PrepareTurnAction().Done(() => isReady = true);
        // Many steps pass so that a turn that is merely slow to end would be noticed. After the
        // second toggle a single step is enough.
        arena.Step(200);
        Assert.False(isReady);
        trials.Toggle("nobody_ready");
        arena.Step();
        Assert.True(isReady);
        // These rules are switched on together and run for 60 steps, so one that throws while
        // running fails the test. Only the last has a result that is checked.
        foreach (string name in (string[])["no_numbers", "trembling", "falling_stars", "safety_net"]) trials.Toggle(name);
        arena.Step(60);
        // The safety net keeps the meters from becoming empty.
        var health = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst);
        health.RemoveValue(health.WholeValue);
        Assert.NotEqual(0, health.CurrentValue.Current);
    }

    [Fact]
    public void God_mode_freezes_the_meters_until_it_is_switched_off_or_another_alien_fights()
    {
        using var arena = new TestArena();
        var debug = arena.Container.Instantiator.Create<CombatDebugUI>(arena.Left);
        var health = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst);
        int full = health.CurrentValue.Current;
        debug.GodMode();
        // Removes a quarter of the health.
        debug.DamageBurst();
        Assert.Equal(full, health.CurrentValue.Current);
        debug.GodMode();
        debug.DamageBurst();
        // The damage uses integer division. The second hit lands in full, and the one blocked
        // earlier isn't made up for.
        Assert.Equal(full - full / 4, health.CurrentValue.Current);

        // God mode is on when the alien changes, and nobody switches it off. The variable still
        // holds the first alien's meter, so adding 1 succeeds only if the change itself released
        // the freeze.
        debug.GodMode();
        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        health.AddValue(1);
        Assert.Equal(full - full / 4 + 1, health.CurrentValue.Current);
    }
}
