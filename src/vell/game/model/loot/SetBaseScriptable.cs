/*
 * Describes a set, which pairs one hero with one alien and holds the text ids, assets and menu tab
 * that belong to it. The values come from content files, and GetRewards turns the two ids into
 * something that can be granted.
 */
namespace Vell.Game.Model;

public sealed class SetBaseScriptable : Asset, ISetBase, ILocalizedUIItemResource, IUIItemResource
{
    [Authored] public string BaseID { get; init; } = "";
    [Authored] public string LocalizedNameID { get; init; } = "";
    [Authored] public string LocalizedDescriptionID { get; init; } = "";
    [Authored] public string LocalizedTitleID { get; init; } = "";
    [Authored] public IReadOnlyList<SetRewardTag> RewardTag { get; init; } = [];
    [Authored] internal WeakAssetReference _avatarWeakAsset = new();
    [Authored] internal WeakAssetReference _artCompWeakAsset = new();
    [Authored] public string CharacterID { get; init; } = "";
    [Authored] public string TorkID { get; init; } = "";
    [Authored] internal NavigablePanelScriptable? _flowLocation;
    [Authored] public int Priority { get; init; }

    public WeakAssetReference SimpleWeakAsset => _avatarWeakAsset;
    public WeakAssetReference ComplexWeakAsset => _artCompWeakAsset;

    /// <summary>The menu tab that belongs to the set.</summary>
    public NavigablePanelScriptable? LocationInFlow => _flowLocation;

    /// <summary>
    /// Builds a new object on each call, with exactly one hero and one alien at the same star tier
    /// and level: GetRewards(3, 20) lists both at tier 3 and level 20.
    /// </summary>
    public IFixedRewards GetRewards(int starTier, int level) => new FixedRewards
    {
        FixedCharacterRewards = [new() { characterId = CharacterID, starTier = starTier, level = level }],
        FixedAlienRewards = [new() { alienId = TorkID, starTier = starTier, level = level }],
    };
}
