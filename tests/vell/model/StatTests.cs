/*
 * Checks how modifiers and bonuses combine into the value of a stat. One test chains stat bags, so
 * that a modifier on the outermost bag must reach the innermost one, and records the changes it
 * sees there. The others add bonuses to a single CharacterStat and compare its whole-number
 * totals.
 */
namespace Vell.Tests.Model;

public class StatTests
{
    [Fact]
    public void A_modifier_on_a_stat_bag_also_applies_to_its_child_bags_until_it_ends()
    {
        var parentBag = new StatBag(parent: null);
        var grandchildBag = new StatBag(new StatBag(parentBag));
        var distortion = grandchildBag.DamageDealtDistortion[CombatTorkMeterType.Burst];
        var changes = new List<(float, float)>();
        // Subscribed before the first modifier, so the list starts at the neutral value 1.
        // Requesting a modifier of 1 leaves the product at 1.5 and adds no entry; nor does the
        // second Finish.
        distortion.OnObservableChanged += (change, _) => changes.Add((change.PreviousValue, change.NewValue));

        var parentModifier = parentBag.DamageDealtDistortion[CombatTorkMeterType.Burst].RequestModifier(1.5f);
        var modifier = distortion.RequestModifier(1);
        modifier.SetData(2);
        // A distortion is the product of its modifiers: 1.5 x 2.
        Assert.Equal(3, distortion.Current);
        // A modifier can end only once.
        parentModifier.Finish();
        parentModifier.Finish();
        modifier.Dispose();

        Assert.Equal([(1, 1.5f), (1.5f, 3), (3, 2), (2, 1)], changes);
        Assert.Equal(1, grandchildBag.DamageDealtDistortion[CombatTorkMeterType.Stamina].Current);
        Assert.Equal((0, 0), (grandchildBag.DodgeChance.Current, grandchildBag.ExtraStaminaDrain.Current));
    }

    [Fact]
    public void Stat_multipliers_are_added_up_before_they_apply_and_fixed_bonuses_come_on_top()
    {
        var stat = new CharacterStat(40);
        var buff = stat.GenerateStatBonusLens(StatBonusType.MultiplyBase, CharacterStatChangeReason.Buff, .25f);
        stat.GenerateStatBonusLens(StatBonusType.MultiplyBase, CharacterStatChangeReason.Bonus, .1f);
        stat.GenerateStatBonusLens(StatBonusType.Addition, CharacterStatChangeReason.Event, 3);

        Assert.Equal(57, stat.TotalStatValue);    // 3 + 1.35 x 40
        Assert.Equal(53, stat.GetStatValueExcludeReasons(CharacterStatChangeReason.Bonus));    // 3 + 1.25 x 40
        // The fixed bonus of 3 has the reason Event, so it is left out here too.
        Assert.Equal(44, stat.GetStatValueIncludeReasons(CharacterStatChangeReason.Bonus));    // 1.1 x 40
        Assert.Equal(40, stat.GetStatValueIncludeReasons());
        buff.Finish();
        Assert.Equal(47, stat.TotalStatValue);    // 3 + 1.1 x 40
    }

    [Fact]
    public void A_negative_stat_total_is_rounded_down()
    {
        // With a base of 0 the total is -0.5, which tells the cases apart: cutting off the
        // fraction would give 0, rounding down gives -1.
        var stat = new CharacterStat(baseStatValue: 0);
        stat.GenerateStatBonusLens(StatBonusType.Addition, CharacterStatChangeReason.Buff, -.5f);
        Assert.Equal(-1, stat.TotalStatValue);
    }
}
