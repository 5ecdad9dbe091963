using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class TypeAdvantageTests
{
    [Fact]
    public void The_type_advantage_raises_damage_dealt_and_lowers_damage_taken_until_a_swap()
    {
        // Ember (rhamok) has the advantage over Stone (bolgrum), and Tide (voltusk) over Ember.
        using var fight = new TestFight("rhamok", "bolgrum voltusk");
        // One augmentation is for the damage dealt, the other for the damage taken.
        Assert.Equal(2, fight.Fighter(Side.Left).StatAugmentations.Count);
        Assert.Empty(fight.Fighter(Side.Right).StatAugmentations);
        // What a hit of 100 does to the enemy, and to the player's alien.
        Assert.True(fight.System.GetFinalDamage(Side.Right, 100) > 100);
        Assert.True(fight.System.GetFinalDamage(Side.Left, 100) < 100);

        // Below half of its health, the enemy swaps its alien.
        fight.Health(Side.Right).SetValue(fight.Health(Side.Right).WholeValue / 3);
        fight.StepUntil(() => fight.Fighter(Side.Right).Representation.AlienBase.BaseID == "voltusk");
        fight.RunSeconds(.2f);
        Assert.Empty(fight.Fighter(Side.Left).StatAugmentations);
        Assert.Equal(2, fight.Fighter(Side.Right).StatAugmentations.Count);
    }

    [Theory]
    [InlineData("rhamok", "bolgrum")]
    [InlineData("bolgrum", "rhamok")]
    public void Damage_over_time_ignores_the_types_of_the_aliens(string left, string right)
    {
        using var fight = new TestFight(left, right);
        const int DamagePerSecond = 7;
        fight.GiveBuff(Side.Right, seconds: 3, buff => buff.Add<VellBuffDamagePerSecond>(damage => damage._amount._baseValue = DamagePerSecond));
        fight.RunSeconds(4);
        Assert.Equal(3 * DamagePerSecond, fight.Health(Side.Right).MissingValue);
    }
}
