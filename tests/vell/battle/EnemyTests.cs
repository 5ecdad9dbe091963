using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class EnemyTests
{
    /// <summary>Seconds between two steps of an AI pattern. No test lasts as long, so each pattern takes only one step.</summary>
    const float LongDelay = 100;

    /// <param name="expectedTags">The first two tags of the chosen ability, which distinguish it from the others. Null if none is chosen.</param>
    [Theory]
    [InlineData("Melee", "", "Secondary, Attack")]    // the first of several that match equally well
    [InlineData("Melee, Primary", "", "Primary, Secondary")]    // the ability that matches more tags
    [InlineData("Heal", "Any", "Primary, Attack")]
    [InlineData("None", "Range", "Primary, Attack")]    // no ability has the tag None
    [InlineData("Heal", "", null)]
    public void An_AI_pattern_picks_the_ability_that_best_matches_its_tags_or_else_its_fallback_tags(string tags, string fallbackTags, string? expectedTags)
    {
        using var fight = StartFight(pattern: [new() { AbilityTags = Parse(tags), FallbackTags = Parse(fallbackTags), DelayAfter = LongDelay }]);
        fight.AiPause.Finish();
        fight.RunSeconds(.2f);

        var plannedAbilities = fight.System.GetAIForSide(Side.Right)!.AbilityItems;
        if (expectedTags == null) Assert.Empty(plannedAbilities);
        else Assert.Equal(Parse(expectedTags), fight.Abilities.CurrentRightAbilities[Assert.Single(plannedAbilities).AbilityIndex].AbilityTags.Take(2));

        static List<AbilityTag> Parse(string text) => [.. text.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<AbilityTag>)];
    }

    [Fact]
    public void The_enemy_uses_an_ability_once_it_is_charged_which_energy_speeds_up_and_silence_stops()
    {
        using var fight = StartFight(pattern: [new() { AbilityTags = [AbilityTag.Any], DelayAfter = LongDelay }]);
        var usedAbilities = new List<int>();
        fight.Abilities.OnAbilityUse += (_, _, abilityIndex) => usedAbilities.Add(abilityIndex);
        fight.AiPause.Finish();
        fight.RunSeconds(.1f);
        var plannedAbility = fight.System.GetAIForSide(Side.Right)!.AbilityItems[0];

        var silence = fight.Fighter(Side.Right).SilenceLensManager.CreateLens();
        float percentBefore = plannedAbility.CurrentPercent;
        fight.RunSeconds(2);
        Assert.Equal(percentBefore, plannedAbility.CurrentPercent);
        silence.Finish();

        // AbilitySpeed is the number of seconds that a full charge takes at speed 1. The speed is now 1 + 1.
        fight.Fighter(Side.Right).RequestEnergyModificationLens(amount: 1);
        fight.RunSeconds(plannedAbility.AbilitySpeed / 2 - .3f);
        Assert.Empty(usedAbilities);
        fight.RunSeconds(.4f);
        Assert.Equal([0], usedAbilities);
        Assert.True(plannedAbility.IsResolved());
    }

    [Fact]
    public void Releasing_the_enemys_AI_after_the_fight_does_not_start_it_again()
    {
        using var fight = StartFight(pattern: [new() { AbilityTags = [AbilityTag.Any], DelayAfter = LongDelay }]);
        fight.Health(Side.Left).SetValue(0);
        fight.StepUntil(() => fight.Phase == VellCombatPhase.Result);
        fight.AiPause.Finish();
        fight.RunSeconds(1);
        Assert.Empty(fight.System.GetAIForSide(Side.Right)!.AbilityItems);
    }

    [Fact]
    public void A_hit_that_passes_two_health_milestones_brings_in_the_alien_of_the_second_one()
    {
        // A team of three swaps its alien when its health falls below 66 % and below 33 %.
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 5);
        fight.RunSeconds(3);

        Assert.Equal("kelpira", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        Assert.True(fight.Fighter(Side.Right).IsIdle);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]    // a swap is still waiting for the end of the fighter's attack
    public void A_beaten_fighter_is_not_replaced_by_another_alien(bool isSwapPending)
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        if (isSwapPending)
        {
            fight.Abilities.ActivateAbility(Side.Right, 0);
            // Below 66 % of its health, the team swaps its alien.
            fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 2);
            fight.RunSeconds(.1f);
        }
        fight.Health(Side.Right).SetValue(0);
        fight.RunSeconds(10);

        Assert.Equal("rhamok", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
    }

    [Fact]
    public void Two_queued_swaps_of_the_enemys_alien_become_one()
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        var enteredAliens = new List<int>();
        fight.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (_, index) => enteredAliens.Add(index);
        // Both swaps, due at 66 % and at 33 % of the team's health, wait for the end of the ability.
        fight.Abilities.ActivateAbility(Side.Right, 0);
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 5);
        fight.RunSeconds(10);

        Assert.Equal([2], enteredAliens);
    }

    [Theory]
    [InlineData(.8f, .75f, "rhamok")]    // a lead of less than .1 doesn't count
    [InlineData(.8f, .65f, "bolgrum")]
    [InlineData(.5f, .8f, "kelpira")]
    public void The_opponent_may_swap_aliens_when_it_leads_or_falls_behind(float enemyHealth, float playerHealth, string expectedAlien)
    {
        using var fight = StartFightAgainstThree(new() { SwapByState = true, PaddingPercent = .1f, WinningIndex = 1, LosingIndex = 2 });
        SetHealth(fight, enemyHealth, playerHealth);
        fight.RunSeconds(3);

        Assert.Equal(expectedAlien, fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
    }

    [Fact]
    public void The_opponent_may_swap_aliens_at_intervals_that_count_only_while_its_AI_is_active()
    {
        using var fight = StartFightAgainstThree(new() { SwapsByFrequency = true, TimeInSeconds = 4 });
        fight.RunSeconds(5);
        var enteredAliens = new List<int>();
        fight.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (_, index) => enteredAliens.Add(index);
        Assert.Equal("rhamok", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        fight.AiPause.Finish();
        fight.RunSeconds(13);

        Assert.Equal([1, 2, 0], enteredAliens);
    }

    [Theory]
    [InlineData(1, "bolgrum")]    // fights with the AI profile of the first alien
    [InlineData(3, "rhamok")]    // the first alien again, because there is no third one
    public void A_team_may_have_fewer_or_more_AI_profiles_than_aliens(int profileCount, string expectedAlien)
    {
        var profile = new AIProfile { DefaultProfile = PatternOf([new() { AbilityTags = [AbilityTag.Any], DelayAfter = LongDelay }]) };
        // With one profile, the team swaps to its second alien because it falls behind. With three, it swaps twice because its health falls
        // below both milestones.
        using var fight = new TestFight(right: "rhamok bolgrum", prepare: encounter => encounter.RightTeam.Characters[0] = new(
            characterRecipe: null!, [.. Enumerable.Repeat(profile, profileCount)],
            new() { SwapByState = profileCount == 1, LosingIndex = 1, SwapsByHealth = profileCount > 1, HealthSwapMilestones = [.9f, .8f] }));
        SetHealth(fight, enemyHealth: .5f, playerHealth: 1);
        fight.AiPause.Finish();
        fight.RunSeconds(3);

        Assert.Equal(expectedAlien, fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        Assert.NotEmpty(fight.System.GetAIForSide(Side.Right)!.AbilityItems);
    }

    [Theory]
    [InlineData(.6f, .55f, "Primary")]
    [InlineData(.6f, .4f, "Secondary")]
    [InlineData(.4f, .6f, null)]    // no ability has the tag None
    public void The_opponent_uses_another_AI_profile_when_either_team_is_below_half_of_its_health(float enemyHealth, float playerHealth, string? expectedTag)
    {
        var profile = new AIProfile
        {
            DefaultProfile = ProfileFor(AbilityTag.Primary),
            WinningProfile = ProfileFor(AbilityTag.Secondary),
            LosingProfile = ProfileFor(AbilityTag.None),
        };
        using var fight = new TestFight(prepare: encounter => encounter.RightTeam.Characters[0] = new(characterRecipe: null!, [profile], swapLogic: null));
        SetHealth(fight, enemyHealth, playerHealth);
        fight.AiPause.Finish();
        fight.RunSeconds(.2f);

        var plannedAbilities = fight.System.GetAIForSide(Side.Right)!.AbilityItems.Select(item => fight.Abilities.CurrentRightAbilities[item.AbilityIndex]);
        Assert.Equal(expectedTag, plannedAbilities.SingleOrDefault()?.AbilityTags[0].ToString());

        static MatchProfileInfo ProfileFor(AbilityTag tag) => PatternOf([new() { AbilityTags = [tag], DelayAfter = LongDelay }]);
    }

    /// <param name="enemyHealth">As a fraction of the full health.</param>
    /// <param name="playerHealth">As a fraction of the full health.</param>
    static void SetHealth(TestFight fight, float enemyHealth, float playerHealth)
    {
        fight.Health(Side.Right).SetValue((int)(enemyHealth * fight.Health(Side.Right).WholeValue));
        fight.Health(Side.Left).SetValue((int)(playerHealth * fight.Health(Side.Left).WholeValue));
    }

    static TestFight StartFight(List<AbilityTagPreference> pattern) => new(prepare: encounter =>
        encounter.RightTeam.Characters[0].AIProfiles = [new AIProfile { DefaultProfile = PatternOf(pattern) }]);

    /// <summary>Starts a fight against three aliens that do nothing but swap.</summary>
    static TestFight StartFightAgainstThree(AiSwapInfo swaps) => new(right: "rhamok bolgrum kelpira", prepare: encounter =>
    {
        var idle = new AIProfile { DefaultProfile = PatternOf([]) };
        encounter.RightTeam.Characters[0] = new(characterRecipe: null!, [idle, idle, idle], swaps);
    });

    static MatchProfileInfo PatternOf(List<AbilityTagPreference> pattern) =>
        new() { characterAbilityPattern = new() { AbilityPattern = pattern }, DelayBefore = 0, Repeats = true };
}
