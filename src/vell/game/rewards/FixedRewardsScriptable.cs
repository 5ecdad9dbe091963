/*
 * Holds a fixed set of rewards as an asset and offers it through the same interface as sets built
 * by code. Three of its values are stored in fields, which read-only properties pass on under the
 * interface's names.
 */
namespace Vell.Game.Rewards;

[LiveContent]
public sealed class FixedRewardsScriptable : Asset, IFixedRewards
{
    [Authored] public List<FixedCharacterReward> FixedCharacterRewards { get; init; } = [];
    [Authored] internal List<FixedAlienReward> _fixedTorkRewards = [];
    [Authored] internal bool _readyToOpenLoots;
    [Authored] public List<FixedLootReward> FixedLootRewards { get; init; } = [];
    [Authored] public List<FixedSetReward> FixedSetRewards { get; init; } = [];
    [Authored] public List<FixedItemReward> FixedItemRewards { get; init; } = [];
    [Authored] public List<Currency> CurrencyRewards { get; init; } = [];
    [Authored] internal int _xpReward;

    /// <summary>
    /// Returns the stored list itself, so changes made by a caller alter this asset.
    /// </summary>
    public List<FixedAlienReward> FixedAlienRewards => _fixedTorkRewards;
    public bool IsLootReadyToOpen => _readyToOpenLoots;
    public int XPReward => _xpReward;
}
