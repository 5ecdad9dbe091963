using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class EnemyTests
{
    [Theory]
    [InlineData("Melee", "", "Secondary, Attack")]    // the first of equals
    [InlineData("Melee, Primary", "", "Primary, Secondary")]    // more matches are better
    [InlineData("Heal", "Any", "Primary, Attack")]
    [InlineData("None", "Range", "Primary, Attack")]
    [InlineData("Heal", "", null)]
    public void A_pattern_asks_for_abilities_by_their_tags(string tags, string fallback, string? expected)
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
    public void What_it_charges_is_used_when_full_and_its_energy_and_silence_decide_when()
    {
        using var fight = Fight(pattern: [new() { AbilityTags = [AbilityTag.Any], DelayAfter = 100 }]);
        var used = new List<int>();
        fight.Abilities.OnAbilityUse += (_, _, ability) => used.Add(ability);
        fight.AiPause.Finish();
        fight.Seconds(.1f);
        var item = fight.System.GetAIForSide(Side.Right)!.AbilityItems[0];

        var silence = fight.Fighter(Side.Right).SilenceLensManager.CreateLens();
        float before = item.CurrentPercent;
        fight.Seconds(2);
        Assert.Equal(before, item.CurrentPercent);
        silence.Finish();

        fight.Fighter(Side.Right).RequestEnergyModificationLens(1);
        fight.Seconds(item.AbilitySpeed / 2 - .3f);
        Assert.Empty(used);
        fight.Seconds(.4f);
        Assert.Equal([0], used);
        Assert.True(item.IsResolved());
    }

    [Fact]
    public void Who_lets_go_of_it_after_the_fight_does_not_wake_it()
    {
        using var fight = Fight(pattern: [new() { AbilityTags = [AbilityTag.Any], DelayAfter = 100 }]);
        fight.Health(Side.Left).SetValue(0);
        fight.StepUntil(() => fight.Phase == VellCombatPhase.Result);
        fight.AiPause.Finish();
        fight.Seconds(1);
        Assert.Empty(fight.System.GetAIForSide(Side.Right)!.AbilityItems);
    }

    [Fact]
    public void One_hard_hit_may_pass_two_marks_and_the_alien_of_the_second_stays()
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 5);
        fight.Seconds(3);

        Assert.Equal("kelpira", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        Assert.True(fight.Fighter(Side.Right).IsIdle);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]    // its change still waits for the end of an attack
    public void Nobody_takes_the_place_of_a_beaten_fighter(bool isBusy)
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
    public void Two_changes_that_wait_become_one()
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        var entered = new List<int>();
        fight.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (_, index) => entered.Add(index);
        fight.Abilities.ActivateAbility(Side.Right, 0);
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 5);
        fight.Seconds(10);

        Assert.Equal([2], entered);
    }

    [Theory]
    [InlineData(.8f, .75f, "rhamok")]
    [InlineData(.8f, .65f, "bolgrum")]
    [InlineData(.5f, .8f, "kelpira")]
    public void It_may_send_another_alien_when_it_leads_and_when_it_falls_behind(float health, float players, string expected)
    {
        using var fight = FightOfThree(new() { SwapByState = true, PaddingPercent = .1f, WinningIndex = 1, LosingIndex = 2 });
        SetHealth(fight, health, players);
        fight.Seconds(3);

        Assert.Equal(expected, fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
    }

    [Fact]
    public void It_may_change_in_turn_by_the_time_that_it_was_allowed_to_play()
    {
        using var fight = FightOfThree(new() { SwapsByFrequency = true, TimeInSeconds = 4 });
        fight.Seconds(5);
        var entered = new List<int>();
        fight.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (_, index) => entered.Add(index);
        Assert.Equal("rhamok", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        fight.AiPause.Finish();
        fight.Seconds(13);

        Assert.Equal([1, 2, 0], entered);
    }

    [Theory]
    [InlineData(1, "bolgrum")]    // who fights in the manner of the first
    [InlineData(3, "rhamok")]    // again: the third manner is nobody's
    public void A_team_may_have_fewer_manners_than_aliens_or_more(int manners, string expected)
    {
        var profile = new AIProfile { DefaultProfile = PatternOf([new() { AbilityTags = [AbilityTag.Any], DelayAfter = 100 }]) };
        using var fight = new TestFight(right: "rhamok bolgrum", prepare: encounter => encounter.RightTeam.Characters[0] = new(
            null!, [.. Enumerable.Repeat(profile, manners)],
            new() { SwapByState = manners == 1, LosingIndex = 1, SwapsByHealth = manners > 1, HealthSwapMilestones = [.9f, .8f] }));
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
    public void It_fights_in_another_manner_when_somebody_is_hard_pressed(float health, float players, string? expected)
    {
        var profile = new AIProfile
        {
            DefaultProfile = Manner(AbilityTag.Primary),
            WinningProfile = Manner(AbilityTag.Secondary),
            LosingProfile = Manner(AbilityTag.None),
        };
        using var fight = new TestFight(prepare: encounter => encounter.RightTeam.Characters[0] = new(null!, [profile], null));
        SetHealth(fight, health, players);
        fight.AiPause.Finish();
        fight.Seconds(.2f);

        var used = fight.System.GetAIForSide(Side.Right)!.AbilityItems.Select(item => fight.Abilities.CurrentRightAbilities[item.AbilityIndex]);
        Assert.Equal(expected, used.SingleOrDefault()?.AbilityTags[0].ToString());

        static MatchProfileInfo Manner(AbilityTag tag) => PatternOf([new() { AbilityTags = [tag], DelayAfter = 100 }]);
    }

    static void SetHealth(TestFight fight, float enemys, float players)
    {
        fight.Health(Side.Right).SetValue((int)(enemys * fight.Health(Side.Right).WholeValue));
        fight.Health(Side.Left).SetValue((int)(players * fight.Health(Side.Left).WholeValue));
    }

    static TestFight Fight(List<AbilityTagPreference> pattern) => new(prepare: encounter =>
        encounter.RightTeam.Characters[0].AIProfiles = [new AIProfile { DefaultProfile = PatternOf(pattern) }]);

    /// <summary>Against three aliens that do nothing but change.</summary>
    static TestFight FightOfThree(AiSwapInfo swaps) => new(right: "rhamok bolgrum kelpira", prepare: encounter =>
    {
        var idle = new AIProfile { DefaultProfile = PatternOf([]) };
        encounter.RightTeam.Characters[0] = new(null!, [idle, idle, idle], swaps);
    });

    static MatchProfileInfo PatternOf(List<AbilityTagPreference> pattern) =>
        new() { characterAbilityPattern = new() { AbilityPattern = pattern }, DelayBefore = 0, Repeats = true };
}
