/*
 * Tests how abilities start, wait, complete and get interrupted on each side of a TestFight, and
 * which abilities and charges belong to the current alien. The tests activate abilities by index,
 * listen to the events of fight.Abilities, and move the simulated time on with RunSeconds or
 * StepUntil. Activating or stopping an ability takes effect within the call, so queue lengths can
 * be checked before any time has passed. SetupAbilitiesForSide decides which alien of the team the
 * indices refer to.
 */
using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class AbilityManagerTests
{
    [Fact]
    public void Abilities_of_a_side_run_one_after_the_other_in_the_order_of_their_use()
    {
        using var fight = new TestFight();
        var (usedIndices, completedNames) = (new List<int>(), new List<string>());
        // This event comes when an ability is used, even if it then has to wait, so all three
        // indices are there before any ability has completed.
        fight.Abilities.OnAbilityUse += (_, _, ability) => usedIndices.Add(ability);
        fight.Abilities.OnAbilityCompleted += completedNames.Add;
        // Uses the abilities from last to first, so that a queue sorted by index would fail.
        for (int abilityIndex = 2; abilityIndex >= 0; abilityIndex--) fight.Abilities.ActivateAbility(Side.Left, abilityIndex);

        Assert.Equal([2, 1, 0], usedIndices);
        Assert.Empty(completedNames);
        // The first ability runs, and the other two wait.
        Assert.Equal(2, fight.Abilities.CurrentQueueLengthForSide(Side.Left));

        // Stopping an ability starts the next one within the same call.
        fight.Abilities.StopAbilityForSide(Side.Left);
        // The length counts only waiting abilities: of three, one was stopped, the second now
        // runs, and one is left.
        Assert.Equal(1, fight.Abilities.CurrentQueueLengthForSide(Side.Left));
        Assert.True(fight.Abilities.IsSideDoingAbility(Side.Left));
        // A stopped ability is reported as completed too, which is why three names are expected
        // and not two.
        fight.StepUntil(() => completedNames.Count == 3);
        var assets = fight.Encounter.LeftTeam.Aliens[0].Representation.AlienBase.GetAbilitiesForTier(tier: 3, archetypeID: "0", ignoreTierLock: false);
        Assert.Equal([assets[2].AssetName, assets[1].AssetName, assets[0].AssetName], completedNames);
        Assert.False(fight.Abilities.IsSideDoingAbility(Side.Left));
    }

    [Fact]
    public void An_ability_counts_as_waiting_from_its_use_until_it_starts()
    {
        using var fight = new TestFight();
        fight.Abilities.ActivateAbility(Side.Left, 0);
        fight.Abilities.ActivateAbility(Side.Left, 1);
        // Ability 0 runs, 1 waits, and 2 wasn't used.
        Assert.Equal([false, true, false], Enumerable.Range(0, 3).Select(fight.Abilities.IsWaiting));

        fight.Abilities.StopAbilityForSide(Side.Left);
        Assert.False(fight.Abilities.IsWaiting(1));
    }

    [Fact]
    public void The_end_of_an_entrance_ability_does_not_start_a_queued_ability_while_another_one_runs()
    {
        using var fight = new TestFight();
        int completedCount = 0;
        fight.Abilities.OnAbilityCompleted += _ => completedCount++;
        // Starts the entrance ability.
        fight.Abilities.ActivateOnTransformAbility(Side.Left);
        // Short enough that the entrance ability is still running when the next two are used.
        fight.RunSeconds(.2f);
        fight.Abilities.ActivateAbility(Side.Left, 0);
        fight.Abilities.ActivateAbility(Side.Left, 1);
        // The entrance ability ends while the first of the other two runs.
        fight.StepUntil(() => completedCount == 1);
        // Ability 0 started alongside the entrance ability, and 1 had to wait. If the end of the
        // entrance ability advanced the queue, 1 would already have started and the length would
        // be 0.
        Assert.Equal(1, fight.Abilities.CurrentQueueLengthForSide(Side.Left));
        // The second completion is that of ability 0, and only this one lets ability 1 start.
        fight.StepUntil(() => completedCount == 2);
        Assert.Equal(0, fight.Abilities.CurrentQueueLengthForSide(Side.Left));
    }

    [Fact]
    public void Fighters_can_swap_again_after_abilities_that_interrupted_each_other()
    {
        using var fight = new TestFight();
        var settings = fight.Resolve<VellGameSettings>();
        // Without a queue, each new ability interrupts the one that is running.
        settings.AbilitiesWillQueue = false;
        // The fixed seed repeats the same sequence in each run, so a failure can be reproduced.
        var random = new Random(5);
        for (int i = 0; i < 40; i++)
        {
            fight.Abilities.ActivateAbility((Side)random.Next(2), random.Next(3));
            // Waits for less than a second, a different time in each round, so that abilities are
            // interrupted at various stages.
            fight.RunSeconds(random.NextSingle());
            // Heals both teams, so that the fight goes on.
            foreach (var side in Enum.GetValues<Side>()) fight.Health(side).SetValue(int.MaxValue);
        }
        // Restores the settings, which other battles on this thread share.
        settings.AbilitiesWillQueue = true;
        // Gives the last ability time to end, since a fighter can't be expected to swap during it.
        fight.RunSeconds(10);
        Assert.All(Enum.GetValues<Side>(), side => Assert.True(fight.Fighter(side).IsAbleToSwap));
    }

    [Fact]
    public void Abilities_that_are_still_queued_when_the_fight_ends_never_start()
    {
        using var fight = new TestFight();
        int completedCount = 0;
        fight.Abilities.OnAbilityCompleted += _ => completedCount++;
        for (int i = 0; i < 3; i++) fight.Abilities.ActivateAbility(Side.Right, i);
        // Discards the two waiting abilities but lets the running one finish, hence one completion
        // in the end.
        fight.Abilities.StopQueueForAll();
        fight.RunSeconds(20);

        Assert.Equal(1, completedCount);
        Assert.False(fight.Abilities.IsSideDoingAbility(Side.Right));
    }

    [Fact]
    public void With_two_stars_the_player_has_two_abilities_and_the_enemy_three()
    {
        // The stars limit only the abilities of the player's aliens.
        using var fight = new TestFight(stars: 2);
        Assert.Equal(2, fight.Abilities.AbilityMeters.Count);
        Assert.Equal(3, fight.Abilities.CurrentRightAbilities.Count);
        // The team has no alien with this index, so it has no abilities, and using one does nothing.
        fight.Abilities.SetupAbilitiesForSide(Side.Right, 5);
        Assert.Empty(fight.Abilities.CurrentRightAbilities);
        // There is nothing to assert afterwards: the test passes if this call doesn't throw.
        fight.Abilities.ActivateAbility(Side.Right, 0);
    }

    [Fact]
    public void An_alien_without_an_entrance_ability_does_not_use_that_of_another_alien()
    {
        // Only the first of two equal aliens is replaced before the fight. The second keeps its
        // form and with it the entrance ability that the first must not borrow.
        using var fight = new TestFight("rhamok rhamok", prepare: encounter =>
        {
            var alien = encounter.LeftTeam.Aliens[0];
            encounter.LeftTeam.Aliens[0] = new()
            {
                // The alien has no form with this ID, and so no abilities.
                Progress = new AlienProgress(starTier: 3, level: 12, xp: 0, archetypeId: "none"),
                Representation = alien.Representation,
                Stats = alien.Stats,
            };
        });
        int completedCount = 0;
        fight.Abilities.OnAbilityCompleted += _ => completedCount++;
        fight.Abilities.ActivateOnTransformAbility(Side.Left);
        fight.RunSeconds(3);
        Assert.Equal(0, completedCount);
        // The counter-check: with the second alien's abilities the same call does complete an
        // ability, so the zero above wasn't due to an alien that has none.
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 1);
        fight.Abilities.ActivateOnTransformAbility(Side.Left);
        fight.StepUntil(() => completedCount == 1);
    }

    [Fact]
    public void Each_alien_keeps_the_charge_of_its_own_abilities()
    {
        using var fight = new TestFight("rhamok bolgrum");
        fight.Board.Match(fight.Tile("TileAbility1"), 3);
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 1);
        // The same meter index shows the charge of whichever alien was set up last. The second
        // alien starts at 0, and the 3 from the match must reappear when the first one returns.
        Assert.Equal(0, fight.Abilities.AbilityMeters[0].CurrentValue.Current);
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 0);
        Assert.Equal(3, fight.Abilities.AbilityMeters[0].CurrentValue.Current);
    }
}
