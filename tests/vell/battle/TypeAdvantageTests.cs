using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class TypeAdvantageTests
{
    [Fact]
    public void The_type_advantage_raises_damage_dealt_and_lowers_damage_taken_until_a_swap()
    {
        // Ember has the advantage over Stone, and Tide over Ember.
        using var fight = new TestFight("rhamok", "bolgrum voltusk");
        Assert.Equal(2, fight.Fighter(Side.Left).StatAugmentations.Count);
        Assert.Empty(fight.Fighter(Side.Right).StatAugmentations);
        Assert.True(fight.System.GetFinalDamage(Side.Right, 100) > 100);
        Assert.True(fight.System.GetFinalDamage(Side.Left, 100) < 100);

        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 3);
        fight.StepUntil(() => fight.Fighter(Side.Right).Representation.AlienBase.BaseID == "voltusk");
        fight.Seconds(.2f);
        Assert.Empty(fight.Fighter(Side.Left).StatAugmentations);
        Assert.Equal(2, fight.Fighter(Side.Right).StatAugmentations.Count);
    }

    [Theory]
    [InlineData("rhamok", "bolgrum")]
    [InlineData("bolgrum", "rhamok")]
    public void Damage_over_time_ignores_the_types_of_the_aliens(string left, string right)
    {
        using var fight = new TestFight(left, right);
        fight.GiveBuff(Side.Right, 3, buff => buff.Add<VellBuffDamagePerSecond>(damage => damage._amount._baseValue = 7));
        fight.Seconds(4);
        Assert.Equal(21, fight.Health(Side.Right).MissingValue);
    }
}
