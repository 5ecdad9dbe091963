using Side = Vell.Game.Battle.VellCombatSystem.Side;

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
        fight.EnemyRests.Finish();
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
        fight.EnemyRests.Finish();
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
    public void One_hard_hit_may_pass_two_marks_and_the_alien_of_the_second_stays()
    {
        using var fight = new TestFight(right: "rhamok bolgrum kelpira");
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 5);
        fight.Seconds(3);

        Assert.Equal("kelpira", fight.Fighter(Side.Right).Representation.AlienBase.BaseID);
        Assert.True(fight.Fighter(Side.Right).IsIdle);
    }

    static TestFight Fight(List<AbilityTagPreference> pattern) => new(prepare: encounter =>
    {
        var profile = new AIProfile
        {
            DefaultProfile = new() { characterAbilityPattern = new() { AbilityPattern = pattern }, DelayBefore = 0, Repeats = true },
        };
        encounter.RightTeam.Characters[0].AIProfiles = [profile];
    });
}
