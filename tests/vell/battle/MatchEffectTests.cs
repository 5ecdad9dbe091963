/*
 * Checks what matched tiles do in a fight. The tests let the board of a TestFight match a number
 * of tiles of one kind, then read the ability meters, the swap meter or the health of a team.
 * Meters and missing health add up over the matches of a test, so later expectations include
 * earlier results.
 */
using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class MatchEffectTests
{
    /// <summary>
    /// The points go to the meters one at a time, beginning with the first, so 3 points give 2 and
    /// 1. The fraction is rounded up after the three tiles are added: slightly more than 3 becomes
    /// 4, hence 2 and 2. Rounding each tile would give 6 points, hence 3 and 3.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 2, 1 })]    // 3 points
    [InlineData(.0001f, new[] { 2, 2 })]    // slightly more than 3 points
    public void Speed_tiles_charge_all_abilities_in_turn_and_a_fraction_counts_as_a_whole_point(float shareOfSpeed, int[] expectedCharges)
    {
        using var fight = new TestFight(stars: 2);
        var charge = fight.Resolve<VellGameSettings>().SpeedChargeAmount;
        // Keeps a reference to the old formula. This is enough because the test replaces the
        // formula and does not change its contents.
        var original = (charge._baseValue, charge._formula);
        // Each tile is worth 1 point and a share of the alien's speed.
        (charge._baseValue, charge._formula) = (1, [new() { Stat = AlienStatType.Speed, Value = shareOfSpeed }]);
        try
        {
            fight.Board.Match(fight.Tile("TileSpeed"), 3);
        }
        finally
        {
            // Restores the settings, which the next fight on this thread shares.
            (charge._baseValue, charge._formula) = original;
        }

        Assert.Equal(expectedCharges, fight.Abilities.AbilityMeters.Select(meter => meter.CurrentValue.Current));
    }

    [Fact]
    public void Each_kind_of_tile_has_its_own_effect_and_type_tiles_hurt_like_strength_tiles()
    {
        using var fight = new TestFight(stars: 2);
        // A team at full health could not show that the smart tiles heal.
        fight.System.TakeDamage(Side.Left, 200, animate: false);
        int reducedHealth = fight.Health(Side.Left).CurrentValue.Current;

        fight.Board.Match(fight.Tile("TileSmart"), 3);
        Assert.True(fight.Health(Side.Left).CurrentValue.Current > reducedHealth);
        fight.Board.Match(fight.Tile("TileRelic"), 4);
        Assert.Equal(4, fight.Abilities.SwapMeter.CurrentValue.Current);
        fight.Board.Match(fight.Tile("TileAbility2"), 5);
        Assert.Equal([0, 5], fight.Abilities.AbilityMeters.Select(meter => meter.CurrentValue.Current));

        fight.Board.Match(fight.Tile("TileStrength"), 3);
        int strengthDamage = fight.Health(Side.Right).MissingValue;
        fight.Board.Match(fight.Tile("TileTypeEmber"), 3);
        Assert.True(strengthDamage > 0);
        // The missing health now contains both matches, so equal damage makes it twice the first
        // amount.
        Assert.Equal(2 * strengthDamage, fight.Health(Side.Right).MissingValue);
    }

    [Fact]
    public void Lenses_can_add_tiles_to_a_match_or_make_tiles_with_a_certain_tag_do_nothing()
    {
        using var fight = new TestFight(stars: 2);
        var relic = fight.Tile("TileRelic");
        // Despite the method's name, these lenses add to the number of matched tiles.
        var firstLens = fight.System.RequestTileMatchCounterOverride(relic.TileID, count: 1);
        fight.System.RequestTileMatchCounterOverride(relic.TileID, count: 2);
        fight.Board.Match(relic, 3);
        Assert.Equal(3 + 1 + 2, fight.Abilities.SwapMeter.CurrentValue.Current);
        firstLens.Finish();
        fight.Board.Match(relic, 3);
        // The meter keeps its 6 points. The new match adds 3 tiles and the 2 of the lens that is
        // still active.
        Assert.Equal(6 + 3 + 2, fight.Abilities.SwapMeter.CurrentValue.Current);

        // Matches of tiles with an invalid tag do nothing.
        var invalidTagLens = fight.System.RequestInvalidTileTag(TileTags.alienType);
        fight.Board.Match(fight.Tile("TileTypeEmber"), 3);
        Assert.Equal(0, fight.Health(Side.Right).MissingValue);
        invalidTagLens.Finish();
        fight.Board.Match(fight.Tile("TileTypeEmber"), 3);
        Assert.NotEqual(0, fight.Health(Side.Right).MissingValue);
    }
}
