namespace Vell.Game.Model;

/// <summary>The definition of an alien, which all owned aliens of this kind share.</summary>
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

    /// <summary>How fast the alien runs to its opponent. 0 for the usual speed.</summary>
    float MoveForwardSpeed { get; }

    /// <summary>How fast the alien returns from its opponent. 0 for the usual speed.</summary>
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

    /// <summary>Returns whether this alien has an advantage, a disadvantage or neither against a type.</summary>
    AlienTypeRelationship CheckRelationshopAgainstAlienTypeID(string fromID);
    string GetArchetypeTitleID(string archetypeID);

    /// <summary>Uses the first archetype if the id is unknown. Null if the alien has no archetypes.</summary>
    WeakAssetReference? GetArchetypeBadge(string archetypeID);

    /// <summary>Returns a new list that the caller may change. The last ability requires star tier 3, unless the tier lock is ignored.</summary>
    List<VellAbilityScriptable> GetAbilitiesForTier(int tier, string archetypeID, bool ignoreTierLock);

    /// <summary>Returns the ability that is used when the hero turns into this alien. It is the same for all star tiers.</summary>
    VellAbilityScriptable? GetTransformationAbilityForTier(string archetypeID);
}
