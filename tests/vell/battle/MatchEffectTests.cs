using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class MatchEffectTests
{
    [Theory]
    [InlineData(0, new[] { 2, 1 })]
    [InlineData(.0001f, new[] { 2, 2 })]
    public void Speed_tiles_charge_all_abilities_in_turn_and_a_started_point_counts_whole(float shareOfSpeed, int[] charges)
    {
        using var fight = new TestFight(stars: 2);
        var charge = fight.Resolve<VellGameSettings>().SpeedChargeAmount;
        var usual = (charge._baseValue, charge._formula);
        (charge._baseValue, charge._formula) = (1, [new() { Stat = AlienStatType.Speed, Value = shareOfSpeed }]);
        try
        {
            fight.Board.Match(fight.Tile("TileSpeed"), 3);
        }
        finally
        {
            // The next fight on this thread has the same settings.
            (charge._baseValue, charge._formula) = usual;
        }

        Assert.Equal(charges, fight.Abilities.AbilityMeters.Select(meter => meter.CurrentValue.Current));
    }

    [Fact]
    public void Each_kind_does_its_own_and_type_tiles_work_like_a_plain_one()
    {
        using var fight = new TestFight(stars: 2);
        fight.System.TakeDamage(Side.Left, 200, animate: false);
        int hurt = fight.Health(Side.Left).CurrentValue.Current;

        fight.Board.Match(fight.Tile("TileSmart"), 3);
        Assert.True(fight.Health(Side.Left).CurrentValue.Current > hurt);
        fight.Board.Match(fight.Tile("TileRelic"), 4);
        Assert.Equal(4, fight.Abilities.SwapMeter.CurrentValue.Current);
        fight.Board.Match(fight.Tile("TileAbility2"), 5);
        Assert.Equal([0, 5], fight.Abilities.AbilityMeters.Select(meter => meter.CurrentValue.Current));

        fight.Board.Match(fight.Tile("TileStrength"), 3);
        int plain = fight.Health(Side.Right).MissingValue;
        fight.Board.Match(fight.Tile("TileTypeEmber"), 3);
        Assert.True(plain > 0);
        Assert.Equal(2 * plain, fight.Health(Side.Right).MissingValue);
    }

    [Fact]
    public void Matches_count_more_and_may_count_nothing_while_somebody_holds_that()
    {
        using var fight = new TestFight(stars: 2);
        var relic = fight.Tile("TileRelic");
        var one = fight.System.RequestTileMatchCounterOverride(relic.TileID, 1);
        fight.System.RequestTileMatchCounterOverride(relic.TileID, 2);
        fight.Board.Match(relic, 3);
        one.Finish();
        fight.Board.Match(relic, 3);
        Assert.Equal(6 + 5, fight.Abilities.SwapMeter.CurrentValue.Current);

        var invalid = fight.System.RequestInvalidTileTag(TileTags.alienType);
        fight.Board.Match(fight.Tile("TileTypeEmber"), 3);
        Assert.Equal(0, fight.Health(Side.Right).MissingValue);
        invalid.Finish();
        fight.Board.Match(fight.Tile("TileTypeEmber"), 3);
        Assert.NotEqual(0, fight.Health(Side.Right).MissingValue);
    }
}
