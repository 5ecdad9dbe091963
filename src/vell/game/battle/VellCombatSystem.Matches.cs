using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;

namespace Vell.Game.Battle;

// The effects of matched tiles.
public sealed partial class VellCombatSystem
{
    public const string keySmart = "base_smart";
    public const string keySwap = "base_relic";
    public const string keySpeed = "base_speed";
    public const string keyStrength = "base_strength";
    public const string keyAbility1 = "base_ability1";
    public const string keyAbility2 = "base_ability2";
    public const string keyAbility3 = "base_ability3";

    readonly LensManager<TileCountAugmentationLens> tileMatchOverrides = new();
    readonly List<TileTags> encounterInvalidTileTags = [], currentInvalidTileTags = [];
    readonly LensManager<TileTagLens> customeInvalidTileTags = new();

    /// <summary>Until the returned lens finishes, every n-th match of the tile counts as if it had more tiles, where n is the interval.</summary>
    /// <param name="count">The number of additional tiles.</param>
    public Lens RequestTileMatchCounterOverride(TileID tileId, int count, int interval = 1)
    {
        var lens = tileMatchOverrides.CreateLens();
        lens.LoadLens(tileId, count, interval);
        return lens;
    }

    /// <summary>Until the returned lens finishes, matches whose first tile has this tag do nothing.</summary>
    public Lens RequestInvalidTileTag(TileTags tileTag)
    {
        var lens = customeInvalidTileTags.CreateLens();
        lens.LoadLens(tileTag);
        lens.Always(UpdateInvalidTileTagList);
        UpdateInvalidTileTagList();
        return lens;
    }

    /// <summary>Whether matches of the tile do nothing.</summary>
    public bool IsTileInvalid(MatchTile tile) => tile.HasTag(currentInvalidTileTags);

    void HandleMatch(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIdMatches)
    {
        foreach (var (id, tiles) in tileIdMatches)
        {
            var firstTile = (MatchTile)tiles[0];
            if (IsTileInvalid(firstTile)) continue;
            Apply(TileEffect.Of(id), tiles.Count + CountExtraTiles(firstTile.TileID), tiles);
        }
    }

    void Apply(TileEffect effect, int count, IReadOnlyList<Tile> tiles)
    {
        var stats = PlayerCharacterBattleController.Stats;
        switch (effect.Kind)
        {
            case TileEffectKind.Heals:
                RecoverHealth(Side.Left, count * gameSettings.SmartHealAmount.GetInt(stats));
                break;
            case TileEffectKind.ChargesSwap:
                vellAbilityManager.SwapMeter.AddValue(count);
                break;
            case TileEffectKind.ChargesAllAbilities:
                ChargeAllAbilities(gameSettings.SpeedChargeAmount.GetFloat(stats) * count);
                break;
            case TileEffectKind.Strikes:
                StrikeEnemy(tiles, count * gameSettings.StrengthDamageAmount.GetInt(stats));
                break;
            case TileEffectKind.ChargesAbility:
                ChargeAbility(effect.Ability, count);
                break;
        }
    }

    /// <summary>Distributes the points one by one over the abilities. A fraction that is left over counts as a whole point.</summary>
    void ChargeAllAbilities(float points)
    {
        var meters = vellAbilityManager.AbilityMeters;
        if (meters.Count == 0) return;
        for (int i = 0; i < points; i++) meters[i % meters.Count].AddValue(1);
    }

    void ChargeAbility(int index, int points)
    {
        var meters = vellAbilityManager.AbilityMeters;
        if (index < meters.Count) meters[index].AddValue(points);
    }

    int CountExtraTiles(TileID tileId)
    {
        int count = 0;
        foreach (var lens in tileMatchOverrides.TypedLenses)
            if (lens.TileId == tileId) count += lens.CountMatch();
        return count;
    }

    void UpdateInvalidTileTagList()
    {
        currentInvalidTileTags.Clear();
        currentInvalidTileTags.AddRange(encounterInvalidTileTags);
        foreach (var lens in customeInvalidTileTags.TypedLenses) currentInvalidTileTags.Add(lens.Tag);
    }
}
