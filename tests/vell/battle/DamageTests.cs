using Stat = Vell.Game.Battle.VellBuffCombatStatAugmentor.Stat;

namespace Vell.Tests.Battle;

public class DamageTests
{
    [Theory]
    [InlineData("", "", 20, 20)]
    [InlineData("", "Defense 5.9", 20, 15)]    // fractions are dropped
    [InlineData("", "Dodge 1, Defense 5", 20, 1)]    // defence after a dodge raises the damage back to 1
    [InlineData("", "Defense 5, Dodge 1", 20, 0)]
    [InlineData("AddDamage 4.9, MultiplyDamage 2.9", "", 20, 48)]
    [InlineData("MultiplyDamage 2, AddDamage 4", "", 20, 44)]
    [InlineData("AttackSpeed 2", "", 0, 1)]    // any buff of the attacker raises the damage to at least 1
    [InlineData("MultiplyDamage 0.5, AddDamage 3", "", 20, 4)]    // 0.5 counts as 0, then the damage is raised to 1
    public void Buffs_change_the_damage_of_a_hit_in_the_order_in_which_they_were_added(
        string attackerBuffs, string defenderBuffs, int damage, int expectedDamage)
    {
        using var fight = new TestFight();
        AddBuffs(Side.Right, attackerBuffs);
        AddBuffs(Side.Left, defenderBuffs);

        Assert.Equal(expectedDamage, fight.System.GetFinalDamage(Side.Left, damage));

        void AddBuffs(Side side, string buffs)
        {
            foreach (string[] buff in buffs.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(buff => buff.Split(' ')))
                fight.Fighter(side).StatAugmentations.Add(new(Enum.Parse<Stat>(buff[0]), float.Parse(buff[1], System.Globalization.CultureInfo.InvariantCulture)));
        }
    }

    [Fact]
    public void A_damage_override_ignores_buffs_and_is_used_only_by_hits_of_its_own_side()
    {
        using var fight = new TestFight();
        fight.Fighter(Side.Right).StatAugmentations.Add(new(Stat.AddDamage, 50));
        fight.System.SetDamageOverrideForSide(Side.Right, 0);
        fight.System.SetDamageOverrideForSide(Side.Right, 7);
        var hits = new List<float>();
        fight.System.OnReceivedDamage += (_, amount) => hits.Add(amount);

        fight.System.TakeDamage(Side.Right, 3, animate: false);
        for (int i = 0; i < 3; i++) fight.System.TakeDamage(Side.Left, 10, animate: false);

        // The hit with 0 damage raises no event. The last hit has no override left, so the buff applies to it.
        Assert.Equal([3, 7, 10 + 50], hits);
        Assert.Equal(7 + 60, fight.Health(Side.Left).MissingValue);
    }
}
