/*
 * Names the stats for which GetGrowthDescriptors looks up a growth rank.
 */
namespace Vell.Game.Model;

public enum AlienStatType
{
    Smart,
    Speed,
    Strength,
    Health,
}
