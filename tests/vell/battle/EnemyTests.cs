using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class EnemyTests
{
    [Theory]
    [InlineData("Melee", "", "Secondary, Attack")]    // the first of several that match equally well
    [InlineData("Melee, Primary", "", "Primary, Secondary")]    // the ability that matches more tags
    [InlineData("Heal", "Any", "Primary, Attack")]
    [InlineData("None", "Range", "Primary, Attack")]
    [InlineData("Heal", "", null)]
    public void An_AI_pattern_picks_the_ability_that_best_matches_its_tags_or_else_its_fallback_tags(string tags, string fallback, string? expected)
    {
        using var fight = Fight(pattern: [new() { AbilityTags = Tags(tags), FallbackTags = Tags(fallback), DelayAfter = 100 }]);
        fight.AiPause.Finish();
        fight.Seconds(.2f);

        var items = fight.System.GetAIForSide(Side.Right)!.AbilityItems;
        if (expected == null) Assert.Empty(items);
        else Assert.Equal(Tags(expected), fight.Abilities.CurrentRightAbilities[Assert.Single(items).AbilityIndex].AbilityTags.Take(2));

        static List<AbilityTag> Tags(string text) => [.. text.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<AbilityTag>)];
    }

    [Fact]
    public void The_enemy_uses_an_ability_once_it_is_charged_which_energy_speeds_up_and_silence_stops()
    {
        using var fight = Fight(pattern: [new() { AbilityTags = [AbilityTag.Any], DelayAfter = 100 }]);
        var usedAbilities = new List<int>();
        fight.Abilities.OnAbilityUse += (_, _, ability) => usedAbilities.Add(ability);
        fight.AiPause.Finish();
        fight.Seconds(.1f);
        var item = fight.System.GetAIForSide(Side.Right)!.AbilityItems[0];

        var silence = fight.Fighter(Side.Right).SilenceLensManager.CreateLens();
        float percentBefore = item.CurrentPercent;
        fight.Seconds(2);
        Assert.Equal(percentBefore, item.CurrentPercent);
        silence.Finish();

        fight.Fighter(Side.Right).RequestEnergyModificationLens(1);
        fight.Seconds(item.AbilitySpeed / 2 - .3f);
        Assert.Empty(usedAbilities);
        fight.Seconds(.4f);
        Assert.Equal([0], usedAbilities);
        Assert.True(item.IsResolved());
    }

    [Fact]
    public void Releasing_the_enemys_AI_after_the_fight_does_not_start_it_again()
    {
        using var fight = Fight(pattern: [new() { AbilityTags = [AbilityTag.Any], DelayAfter = 100 }]);
        fight.Health(Side.Left).SetValue(0);
        fight.StepUntil(() => fight.Phase == VellCombatPhase.Result);
        fight.AiPause.Finish();
        fight.Seconds(1);
        Assert.Empty(fight.System.GetAIForSide(Side.Right)!.AbilityItems);
    }

    [Fact]
    public void A_hit_that_passes_two_health_marks_brings_in_the_alien_of_the_second_one()
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 5);
        fight.Seconds(3);

        Assert.Equal("kelpira", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        Assert.True(fight.Fighter(Side.Right).IsIdle);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]    // a change of aliens still waits for the end of an attack
    public void A_beaten_fighter_is_not_replaced_by_another_alien(bool isBusy)
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        if (isBusy)
        {
            fight.Abilities.ActivateAbility(Side.Right, 0);
            fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 2);
            fight.Seconds(.1f);
        }
        fight.Health(Side.Right).SetValue(0);
        fight.Seconds(10);

        Assert.Equal("rhamok", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
    }

    [Fact]
    public void Two_queued_changes_of_the_enemys_alien_become_one()
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        var enteredAliens = new List<int>();
        fight.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (_, index) => enteredAliens.Add(index);
        fight.Abilities.ActivateAbility(Side.Right, 0);
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 5);
        fight.Seconds(10);

        Assert.Equal([2], enteredAliens);
    }

    [Theory]
    [InlineData(.8f, .75f, "rhamok")]
    [InlineData(.8f, .65f, "bolgrum")]
    [InlineData(.5f, .8f, "kelpira")]
    public void The_opponent_may_swap_aliens_when_it_leads_or_falls_behind(float enemyHealth, float playerHealth, string expected)
    {
        using var fight = FightOfThree(new() { SwapByState = true, PaddingPercent = .1f, WinningIndex = 1, LosingIndex = 2 });
        SetHealth(fight, enemyHealth, playerHealth);
        fight.Seconds(3);

        Assert.Equal(expected, fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
    }

    [Fact]
    public void The_opponent_may_swap_aliens_at_intervals_that_count_only_while_its_AI_is_active()
    {
        using var fight = FightOfThree(new() { SwapsByFrequency = true, TimeInSeconds = 4 });
        fight.Seconds(5);
        var enteredAliens = new List<int>();
        fight.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (_, index) => enteredAliens.Add(index);
        Assert.Equal("rhamok", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        fight.AiPause.Finish();
        fight.Seconds(13);

        Assert.Equal([1, 2, 0], enteredAliens);
    }

    [Theory]
    [InlineData(1, "bolgrum")]    // fights with the AI profile of the first alien
    [InlineData(3, "rhamok")]    // the first alien again, because there is no third one
    public void A_team_may_have_fewer_or_more_AI_profiles_than_aliens(int profileCount, string expected)
    {
        var profile = new AIProfile { DefaultProfile = PatternOf([new() { AbilityTags = [AbilityTag.Any], DelayAfter = 100 }]) };
        using var fight = new TestFight(right: "rhamok bolgrum", prepare: encounter => encounter.RightTeam.Characters[0] = new(
            null!, [.. Enumerable.Repeat(profile, profileCount)],
            new() { SwapByState = profileCount == 1, LosingIndex = 1, SwapsByHealth = profileCount > 1, HealthSwapMilestones = [.9f, .8f] }));
        SetHealth(fight, .5f, 1);
        fight.AiPause.Finish();
        fight.Seconds(3);

        Assert.Equal(expected, fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        Assert.NotEmpty(fight.System.GetAIForSide(Side.Right)!.AbilityItems);
    }

    [Theory]
    [InlineData(.6f, .55f, "Primary")]
    [InlineData(.6f, .4f, "Secondary")]
    [InlineData(.4f, .6f, null)]
    public void The_opponent_uses_another_AI_profile_when_either_team_is_below_half_of_its_health(float enemyHealth, float playerHealth, string? expected)
    {
        var profile = new AIProfile
        {
            DefaultProfile = ProfileFor(AbilityTag.Primary),
            WinningProfile = ProfileFor(AbilityTag.Secondary),
            LosingProfile = ProfileFor(AbilityTag.None),
        };
        using var fight = new TestFight(prepare: encounter => encounter.RightTeam.Characters[0] = new(null!, [profile], null));
        SetHealth(fight, enemyHealth, playerHealth);
        fight.AiPause.Finish();
        fight.Seconds(.2f);

        var plannedAbilities = fight.System.GetAIForSide(Side.Right)!.AbilityItems.Select(item => fight.Abilities.CurrentRightAbilities[item.AbilityIndex]);
        Assert.Equal(expected, plannedAbilities.SingleOrDefault()?.AbilityTags[0].ToString());

        static MatchProfileInfo ProfileFor(AbilityTag tag) => PatternOf([new() { AbilityTags = [tag], DelayAfter = 100 }]);
    }

    static void SetHealth(TestFight fight, float enemyHealth, float playerHealth)
    {
        fight.Health(Side.Right).SetValue((int)(enemyHealth * fight.Health(Side.Right).WholeValue));
        fight.Health(Side.Left).SetValue((int)(playerHealth * fight.Health(Side.Left).WholeValue));
    }

    static TestFight Fight(List<AbilityTagPreference> pattern) => new(prepare: encounter =>
        encounter.RightTeam.Characters[0].AIProfiles = [new AIProfile { DefaultProfile = PatternOf(pattern) }]);

    /// <summary>Starts a fight against three aliens that do nothing but swap.</summary>
    static TestFight FightOfThree(AiSwapInfo swaps) => new(right: "rhamok bolgrum kelpira", prepare: encounter =>
    {
        var idle = new AIProfile { DefaultProfile = PatternOf([]) };
        encounter.RightTeam.Characters[0] = new(null!, [idle, idle, idle], swaps);
    });

    static MatchProfileInfo PatternOf(List<AbilityTagPreference> pattern) =>
        new() { characterAbilityPattern = new() { AbilityPattern = pattern }, DelayBefore = 0, Repeats = true };
}
