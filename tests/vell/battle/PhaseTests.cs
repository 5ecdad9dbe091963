/*
 * Checks how a fight moves through its phases and how it is decided. The tests set the health of a
 * team directly, let time run and then read the current phase, the recorded phase changes or the
 * summary that OnCombatEnd delivers. Fights created with waitsForFight: false are observed from
 * before the combat phase.
 */
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Tests.Battle;

public class PhaseTests
{
    [Theory]
    [InlineData(true, false, EncounterOutcome.loss)]
    [InlineData(false, true, EncounterOutcome.win)]
    [InlineData(true, true, EncounterOutcome.win)]
    public void The_fight_ends_when_a_team_is_beaten_and_the_player_wins_a_draw(bool isPlayerBeaten, bool isEnemyBeaten, EncounterOutcome expected)
    {
        using var fight = new TestFight();
        CombatSystemSummary? summary = null;
        fight.System.OnCombatEnd += result => summary = result;
        if (isPlayerBeaten) fight.Health(Side.Left).SetValue(0);
        if (isEnemyBeaten) fight.Health(Side.Right).SetValue(0);
        // Setting the health does not deliver the result by itself. The fight needs to run for a
        // moment, and the handler must be subscribed before that.
        fight.RunSeconds(.1f);

        Assert.Equal(expected, summary?.encounterOutcome);
        Assert.Equal(VellCombatPhase.Result, fight.Phase);
    }

    [Fact]
    public void Once_the_fight_is_decided_nobody_is_healed_or_hurt()
    {
        using var fight = new TestFight();
        // The left team is left with little health, so that the 100 damage below would show if it
        // still counted.
        fight.Health(Side.Left).SetValue(5);
        fight.Health(Side.Right).SetValue(0);
        fight.RunSeconds(.1f);
        fight.System.RecoverHealth(Side.Right, 100);
        fight.System.TakeDamage(Side.Left, 100, animate: false);

        Assert.Equal(5, fight.Health(Side.Left).CurrentValue.Current);
        Assert.Equal(0, fight.Health(Side.Right).CurrentValue.Current);
    }

    [Fact]
    public void A_lens_holds_the_fight_between_two_phases_and_a_beaten_team_stays_beaten_meanwhile()
    {
        using var fight = new TestFight(waitsForFight: false);
        var phases = new List<VellCombatPhase>();
        fight.System.CombatPhaseManager.EncounterInfo.OnValueChanged += () => phases.Add(fight.Phase);
        // Although the lens is requested before the intro, the fight still reaches
        // PreAlienSelection. It is the step from there to AlienSelection that waits for the lens.
        var holdLens = fight.System.CombatPhaseManager.RequestHoldPhaseLens();
        fight.RunSeconds(1);
        Assert.Equal([VellCombatPhase.Intro, VellCombatPhase.PreAlienSelection], phases);

        holdLens.Finish();
        fight.RunSeconds(.2f);
        // Skips the two phases that were checked above, because the list keeps growing.
        Assert.Equal([VellCombatPhase.AlienSelection, VellCombatPhase.Combat], phases[2..]);

        holdLens = fight.System.CombatPhaseManager.RequestHoldPhaseLens();
        fight.Health(Side.Right).SetValue(0);
        fight.RunSeconds(.2f);
        Assert.Equal(VellCombatPhase.Combat, fight.Phase);
        // Subscribing after the defeat is early enough, since the held phase also delays the end
        // of the fight.
        CombatSystemSummary? summary = null;
        fight.System.OnCombatEnd += result => summary = result;
        // Healing must not bring the beaten team back.
        fight.System.RecoverHealth(Side.Right, 100);
        holdLens.Finish();
        fight.RunSeconds(.2f);
        Assert.Equal(VellCombatPhase.Result, fight.Phase);
        Assert.Equal(EncounterOutcome.win, summary?.encounterOutcome);
    }

    [Fact]
    public void A_team_beaten_before_the_combat_phase_skips_it_and_goes_straight_to_the_result()
    {
        using var fight = new TestFight(waitsForFight: false);
        var phases = new List<VellCombatPhase>();
        fight.System.CombatPhaseManager.EncounterInfo.OnValueChanged += () => phases.Add(fight.Phase);
        // The fight has not reached the combat phase yet, and the handler above already records
        // every change from here on.
        fight.Health(Side.Left).SetValue(0);
        fight.RunSeconds(1);

        Assert.DoesNotContain(VellCombatPhase.Combat, phases);
        Assert.Equal(VellCombatPhase.Result, fight.Phase);
    }
}
