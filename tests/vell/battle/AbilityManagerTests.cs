using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class AbilityManagerTests
{
    [Fact]
    public void Abilities_of_a_side_run_one_after_the_other_in_the_order_of_their_use()
    {
        using var fight = new TestFight();
        var (usedIndices, completedNames) = (new List<int>(), new List<string>());
        fight.Abilities.OnAbilityUse += (_, _, ability) => usedIndices.Add(ability);
        fight.Abilities.OnAbilityCompleted += completedNames.Add;
        for (int i = 2; i >= 0; i--) fight.Abilities.ActivateAbility(Side.Left, i);

        Assert.Equal([2, 1, 0], usedIndices);
        Assert.Empty(completedNames);
        Assert.Equal(2, fight.Abilities.CurrentQueueLengthForSide(Side.Left));

        // Stopping an ability starts the next one within the same call.
        fight.Abilities.StopAbilityForSide(Side.Left);
        Assert.Equal(1, fight.Abilities.CurrentQueueLengthForSide(Side.Left));
        Assert.True(fight.Abilities.IsSideDoingAbility(Side.Left));
        fight.StepUntil(() => completedNames.Count == 3);
        var assets = fight.Encounter.LeftTeam.Aliens[0].Representation.AlienBase.GetAbilitiesForTier(3, "0", false);
        Assert.Equal([assets[2].AssetName, assets[1].AssetName, assets[0].AssetName], completedNames);
        Assert.False(fight.Abilities.IsSideDoingAbility(Side.Left));
    }

    [Fact]
    public void An_ability_counts_as_waiting_from_its_use_until_it_starts()
    {
        using var fight = new TestFight();
        fight.Abilities.ActivateAbility(Side.Left, 0);
        fight.Abilities.ActivateAbility(Side.Left, 1);
        Assert.Equal([false, true, false], Enumerable.Range(0, 3).Select(fight.Abilities.IsWaiting));

        fight.Abilities.StopAbilityForSide(Side.Left);
        Assert.False(fight.Abilities.IsWaiting(1));
    }

    [Fact]
    public void The_end_of_a_battle_cry_does_not_start_a_second_ability_while_another_one_runs()
    {
        using var fight = new TestFight();
        int completedCount = 0;
        fight.Abilities.OnAbilityCompleted += _ => completedCount++;
        fight.Abilities.ActivateOnTransformAbility(Side.Left);
        fight.Seconds(.2f);
        fight.Abilities.ActivateAbility(Side.Left, 0);
        fight.Abilities.ActivateAbility(Side.Left, 1);
        fight.StepUntil(() => completedCount == 1);
        Assert.Equal(1, fight.Abilities.CurrentQueueLengthForSide(Side.Left));
        fight.StepUntil(() => completedCount == 2);
        Assert.Equal(0, fight.Abilities.CurrentQueueLengthForSide(Side.Left));
    }

    [Fact]
    public void Fighters_can_swap_again_after_abilities_that_interrupted_each_other()
    {
        using var fight = new TestFight();
        var settings = fight.Resolve<VellGameSettings>();
        settings.AbilitiesWillQueue = false;
        var random = new Random(5);
        for (int i = 0; i < 40; i++)
        {
            fight.Abilities.ActivateAbility((Side)random.Next(2), random.Next(3));
            fight.Seconds(random.NextSingle());
            foreach (var side in Enum.GetValues<Side>()) fight.Health(side).SetValue(int.MaxValue);
        }
        // Restores the settings, which other battles on this thread share.
        settings.AbilitiesWillQueue = true;
        fight.Seconds(10);
        Assert.All(Enum.GetValues<Side>(), side => Assert.True(fight.Fighter(side).IsAbleToSwap));
    }

    [Fact]
    public void Abilities_that_are_still_queued_when_the_fight_ends_never_start()
    {
        using var fight = new TestFight();
        int completedCount = 0;
        fight.Abilities.OnAbilityCompleted += _ => completedCount++;
        for (int i = 0; i < 3; i++) fight.Abilities.ActivateAbility(Side.Right, i);
        fight.Abilities.StopQueueForAll();
        fight.Seconds(20);

        Assert.Equal(1, completedCount);
        Assert.False(fight.Abilities.IsSideDoingAbility(Side.Right));
    }

    [Fact]
    public void With_two_stars_the_player_has_two_abilities_and_the_enemy_three()
    {
        using var fight = new TestFight(stars: 2);
        Assert.Equal(2, fight.Abilities.AbilityMeters.Count);
        Assert.Equal(3, fight.Abilities.CurrentRightAbilities.Count);
        fight.Abilities.SetupAbilitiesForSide(Side.Right, 5);
        Assert.Empty(fight.Abilities.CurrentRightAbilities);
        fight.Abilities.ActivateAbility(Side.Right, 0);
    }

    [Fact]
    public void An_alien_without_a_battle_cry_does_not_use_that_of_another()
    {
        using var fight = new TestFight("rhamok rhamok", prepare: encounter =>
        {
            var alien = encounter.LeftTeam.Aliens[0];
            encounter.LeftTeam.Aliens[0] = new()
            {
                Progress = new AlienProgress(3, 12, 0, archetypeId: "none"),
                Representation = alien.Representation,
                Stats = alien.Stats,
            };
        });
        int cries = 0;
        fight.Abilities.OnAbilityCompleted += _ => cries++;
        fight.Abilities.ActivateOnTransformAbility(Side.Left);
        fight.Seconds(3);
        Assert.Equal(0, cries);
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 1);
        fight.Abilities.ActivateOnTransformAbility(Side.Left);
        fight.StepUntil(() => cries == 1);
    }

    [Fact]
    public void Each_alien_keeps_the_charge_of_its_own_abilities()
    {
        using var fight = new TestFight("rhamok bolgrum");
        fight.Board.Match(fight.Tile("TileAbility1"), 3);
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 1);
        Assert.Equal(0, fight.Abilities.AbilityMeters[0].CurrentValue.Current);
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 0);
        Assert.Equal(3, fight.Abilities.AbilityMeters[0].CurrentValue.Current);
    }
}
