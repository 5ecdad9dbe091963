namespace Vell.Tests.Model;

public class StatTests
{
    [Fact]
    public void What_is_done_to_a_bag_reaches_the_bags_below()
    {
        var all = new StatBag(null);
        var fighter = new StatBag(new(all));
        var dealt = fighter.DamageDealtDistortion[CombatTorkMeterType.Burst];
        var heard = new List<(float, float)>();
        dealt.OnObservableChanged += (change, _) => heard.Add((change.PreviousValue, change.NewValue));

        var forAll = all.DamageDealtDistortion[CombatTorkMeterType.Burst].RequestModifier(1.5f);
        var own = dealt.RequestModifier(1);
        own.SetData(2);
        Assert.Equal(3, dealt.Current);
        forAll.Finish();
        forAll.Finish();
        own.Dispose();

        Assert.Equal([(1, 1.5f), (1.5f, 3), (3, 2), (2, 1)], heard);
        Assert.Equal(1, fighter.DamageDealtDistortion[CombatTorkMeterType.Stamina].Current);
        Assert.Equal((0, 0), (fighter.DodgeChance.Current, fighter.ExtraStaminaDrain.Current));
    }

    [Fact]
    public void Bonuses_scale_the_base_together_and_additions_come_on_top()
    {
        var stat = new CharacterStat(40);
        var buff = stat.GenerateStatBonusLens(StatBonusType.MultiplyBase, CharacterStatChangeReason.Buff, .25f);
        stat.GenerateStatBonusLens(StatBonusType.MultiplyBase, CharacterStatChangeReason.Bonus, .1f);
        stat.GenerateStatBonusLens(StatBonusType.Addition, CharacterStatChangeReason.Event, 3);

        Assert.Equal(57, stat.TotalStatValue);    // 3 + 1.35 x 40
        Assert.Equal(53, stat.GetStatValueExcludeReasons(CharacterStatChangeReason.Bonus));
        Assert.Equal(44, stat.GetStatValueIncludeReasons(CharacterStatChangeReason.Bonus));
        Assert.Equal(40, stat.GetStatValueIncludeReasons());
        buff.Finish();
        Assert.Equal(47, stat.TotalStatValue);
    }

    [Fact]
    public void Totals_below_zero_are_rounded_down()
    {
        var stat = new CharacterStat(0);
        stat.GenerateStatBonusLens(StatBonusType.Addition, CharacterStatChangeReason.Buff, -.5f);
        Assert.Equal(-1, stat.TotalStatValue);
    }
}
