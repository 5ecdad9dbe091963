/*
 * Keeps a battle ID and the running totals of rounds and tile matches in one data container, which
 * is read from the save manager at construction. Reads go straight to that container; the BattleID
 * setter and RecordBattleTileMatches change it and then pass the whole container back to the save
 * manager.
 */
using Vell.Framework.Data;
using Vell.Game.Services;

namespace Vell.Game.Analytics;

/// <summary>Stores statistics about all battles that the player has fought on this device. At present, no battle is recorded here.</summary>
public sealed class AnalyticsDataManager(VellSaveManager saveManager)
{
    const string kKeyBattleID = "BattleID", kKeyNumBattleRounds = "num_battle_rounds", kKeyNumBattleTileMatches = "num_tile_matches";

    readonly IMutableDataContainer rootSaveMdc = saveManager.ReadAnalyticsDataContainer();

    public long BattleID
    {
        get => rootSaveMdc.GetLongValue(kKeyBattleID);
        set
        {
            rootSaveMdc.SetValue(kKeyBattleID, value);
            SaveAnalyticsData();
        }
    }

    /// <summary>
    /// Dividing as double keeps the fraction: 7 matches in 2 rounds give 3.5. Without recorded
    /// rounds, the result is 0 instead of a division by zero.
    /// </summary>
    public float AverageTileMatchesPerRound => Rounds < 1 ? 0 : (float)((double)Matches / Rounds);

    long Rounds => rootSaveMdc.GetLongValue(kKeyNumBattleRounds);
    long Matches => rootSaveMdc.GetLongValue(kKeyNumBattleTileMatches);

    /// <summary>
    /// Adds to the stored totals, so callers must pass only what is new since their last call.
    /// </summary>
    public void RecordBattleTileMatches(int rounds, int tileMatches)
    {
        rootSaveMdc.SetValue(kKeyNumBattleRounds, Rounds + rounds);
        rootSaveMdc.SetValue(kKeyNumBattleTileMatches, Matches + tileMatches);
        SaveAnalyticsData();
    }

    public void SaveAnalyticsData() => saveManager.SaveAnalyticsDataContainer(rootSaveMdc);
}
