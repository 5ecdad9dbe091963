namespace Vell.Game.Model;

/// <summary>What an alien is before anybody owns it.</summary>
public interface IAlienBase : ILocalizedUIItemResource, IUIItemResource
{
    string BaseID { get; }
    AlienTypeScriptable? AlienType { get; }
    WeakAssetReference ModelAsset { get; }
    CharacterAssetHighRes HighResAsset { get; }
    AlienSkeletonUIAsset AlienSkeletonUIAsset { get; }
    IntroCharacter IntroCharacter { get; }
    int BaseSmartPoints { get; }
    int BaseSpeedPoints { get; }
    int BaseStrengthPoints { get; }
    int BaseHealthPoints { get; }
    IReadOnlyList<AlienTag> AlienTags { get; }
    float MoveForwardSpeed { get; }
    float MoveBackwardSpeed { get; }
    int ArchetypeCount { get; }
    StatTypeGrowthPattern TileStatGrowthPattern { get; }
    IReadOnlyList<AlienStatGrowthDetail> TileStatGrowthDetails { get; }
    IReadOnlyList<StatAddativeGrowthProfile> TileStatGenericAddativeGrowthProfiles { get; }
    StatAddativeGrowthProfile TileStatTierAddativeGrowthProfile { get; }
    StatTypeGrowthPattern HealthStatGrowthPattern { get; }
    IReadOnlyList<AlienStatGrowthDetail> HealthStatGrowthDetails { get; }
    IReadOnlyList<StatAddativeGrowthProfile> HealthStatGenericAddativeGrowthProfiles { get; }
    StatAddativeGrowthProfile HealthStatTierAddativeGrowthProfile { get; }
    StatTypeGrowthDescriptors GetGrowthDescriptors(AlienStatType fromType);
    IReadOnlyList<VellTileData> AlienTiles { get; }
    WeakAssetReference AlienTypeSprite { get; }
    Sprite? SpecialAttackSpriteImage { get; }
    IReadOnlyList<AlienPassiveAbility> PassiveAbilities { get; }

    /// <summary>How this alien stands against a type: at an advantage, a disadvantage or neither.</summary>
    AlienTypeRelationship CheckRelationshopAgainstAlienTypeID(string fromID);
    string GetArchetypeTitleID(string archetypeID);

    /// <summary>The first archetype's when the id names none; null when the alien has no archetypes.</summary>
    WeakAssetReference? GetArchetypeBadge(string archetypeID);

    /// <summary>A list of the caller's own. The last ability opens at star tier 3.</summary>
    List<VellAbilityScriptable> GetAbilitiesForTier(int tier, string archetypeID, bool ignoreTierLock);
    VellAbilityScriptable? GetTransformationAbilityForTier(string archetypeID);
}
