/*
 * Holds the authored definition of one kind of alien and answers the queries of IAlienBase from
 * it. Most properties forward to nested authored objects for art, starting points, growth and
 * type. The archetype methods go through FindArchetype, which reads the string id as a list index,
 * and each has its own answer to an unknown id: an empty title, the first badge, no abilities or
 * null. The methods leave the authored data unchanged.
 */
using System.Globalization;

namespace Vell.Game.Model;

public sealed class AlienBaseScriptable : Asset, IAlienBase
{
    /// <summary>The star tier from which an alien has its last ability.</summary>
    public const int TierOfLastAbility = 3;

    [Authored] public string LocalizedNameID { get; init; } = "";
    [Authored] public string LocalizedDescriptionID { get; init; } = "";
    [Authored] public string LocalizedTitleID { get; init; } = "";
    [Authored] public string BaseID { get; init; } = "";
    [Authored] internal AlienBaseAssets alienBaseAssets = new();

    /// <summary>Tags by which rewards pick aliens.</summary>
    [Authored] public IReadOnlyList<AlienRewardTag> RewardTag { get; init; } = [];

    /// <summary>Tags by which challenges select aliens.</summary>
    [Authored] public IReadOnlyList<AlienTag> AlienTags { get; init; } = [];
    [Authored] public float MoveForwardSpeed { get; init; }
    [Authored] public float MoveBackwardSpeed { get; init; }
    [Authored] internal AlienBaseStatPointBreakdown _statPointBreakdown = new();
    [Authored] internal AlienBaseGrowthDescriptors _growthDescriptors = new();
    [Authored] internal AlienBaseStatGrowthBreakdown statGrowthBreakdown = new();
    [Authored] internal AlienTypeScriptable? _alienTypeScriptable;
    [Authored] public IReadOnlyList<AlienArchetypeScriptable> AlienArchetypes { get; init; } = [];
    [Authored] public IReadOnlyList<AlienPassiveAbility> PassiveAbilities { get; init; } = [];

    public AlienTypeScriptable? AlienType => _alienTypeScriptable;
    public WeakAssetReference ModelAsset => alienBaseAssets.AlienModel;
    public CharacterAssetHighRes HighResAsset => alienBaseAssets.HighResWeakAsset;
    public AlienSkeletonUIAsset AlienSkeletonUIAsset => alienBaseAssets.AlienSkeletonUI;
    public IntroCharacter IntroCharacter => alienBaseAssets.IntroCharacter;
    public int BaseSmartPoints => _statPointBreakdown.StartingSmartPoints;
    public int BaseSpeedPoints => _statPointBreakdown.StartingSpeedPoints;
    public int BaseStrengthPoints => _statPointBreakdown.StartingStrengthPoints;
    public int BaseHealthPoints => _statPointBreakdown.StartingHealthPoints;
    public int ArchetypeCount => AlienArchetypes.Count;
    public StatTypeGrowthPattern TileStatGrowthPattern => statGrowthBreakdown.TileStatGrowthPattern;
    public IReadOnlyList<AlienStatGrowthDetail> TileStatGrowthDetails => statGrowthBreakdown.TileStatMainGrowthDetails.GrowthDetails;
    public IReadOnlyList<StatAddativeGrowthProfile> TileStatGenericAddativeGrowthProfiles => statGrowthBreakdown.TileStatGenericAddativeGrowthProfiles;
    public StatAddativeGrowthProfile TileStatTierAddativeGrowthProfile => statGrowthBreakdown.TileStatTierAddativeGrowthProfile;
    public StatTypeGrowthPattern HealthStatGrowthPattern => statGrowthBreakdown.HealthStatGrowthPattern;
    public IReadOnlyList<AlienStatGrowthDetail> HealthStatGrowthDetails => statGrowthBreakdown.HealthStatMainGrowthDetails.GrowthDetails;
    public IReadOnlyList<StatAddativeGrowthProfile> HealthStatGenericAddativeGrowthProfiles => statGrowthBreakdown.HealthStatGenericAddativeGrowthProfiles;
    public StatAddativeGrowthProfile HealthStatTierAddativeGrowthProfile => statGrowthBreakdown.HealthStatTierAddativeGrowthProfile;
    /// <summary>
    /// Needs an assigned alien type, as do the next two properties and
    /// CheckRelationshopAgainstAlienTypeID: they throw without one, whereas AlienType just returns
    /// null.
    /// </summary>
    public IReadOnlyList<VellTileData> AlienTiles => _alienTypeScriptable!.AlienTiles;
    public WeakAssetReference AlienTypeSprite => _alienTypeScriptable!.AlienTypeImage;
    public Sprite? SpecialAttackSpriteImage => _alienTypeScriptable!.SpecialAttackSpriteImage;

    /// <summary>The badge of the first archetype, or the avatar when it has none.</summary>
    public WeakAssetReference SimpleWeakAsset => GetArchetypeBadge("") ?? alienBaseAssets.AvatarWeakAsset;

    /// <summary>
    /// A value outside the four stats yields Flatline instead of an exception.
    /// </summary>
    public StatTypeGrowthDescriptors GetGrowthDescriptors(AlienStatType fromType) => fromType switch
    {
        AlienStatType.Smart => _growthDescriptors.SmartDescriptor,
        AlienStatType.Speed => _growthDescriptors.SpeedDescriptor,
        AlienStatType.Strength => _growthDescriptors.StrengthDescriptor,
        AlienStatType.Health => _growthDescriptors.HealthDescriptor,
        _ => StatTypeGrowthDescriptors.Flatline,
    };

    /// <summary>
    /// Reads only the list of this alien's own type, so the result says nothing about what the
    /// other type's list holds for the reverse direction.
    /// </summary>
    public AlienTypeRelationship CheckRelationshopAgainstAlienTypeID(string fromID)
    {
        var relationships = _alienTypeScriptable!.AlienTypeRelationships;
        // The first entry with the id wins, so a later duplicate has no effect.
        for (int i = 0; i < relationships.Count; i++)
            if (relationships[i].AlienType.AlienTypeId == fromID) return relationships[i].relationship;
        // A type without an entry counts as neutral, so only the exceptions have to be listed.
        return AlienTypeRelationship.NEUTRAL;
    }

    public string GetArchetypeTitleID(string archetypeID) => FindArchetype(archetypeID)?.LocalizedArchetypeNameId ?? "";

    /// <summary>Returns the badge of the first archetype if the id is unknown. An archetype without a badge uses the alien's avatar.</summary>
    public WeakAssetReference? GetArchetypeBadge(string archetypeID)
    {
        var archetype = FindArchetype(archetypeID) ?? AlienArchetypes.FirstOrDefault();
        // With two archetypes, id "5" gives the badge of index 0. Without archetypes the pattern
        // doesn't match null and the result is null, which SimpleWeakAsset replaces with the
        // avatar.
        return archetype is { BadgeWeakAsset.HasAssetPath: false } ? alienBaseAssets.AvatarWeakAsset : archetype?.BadgeWeakAsset;
    }

    /// <summary>
    /// Unlike GetArchetypeBadge, this doesn't fall back to the first archetype: an unknown id gives
    /// an empty list.
    /// </summary>
    public List<VellAbilityScriptable> GetAbilitiesForTier(int tier, string archetypeID, bool ignoreTierLock)
    {
        var archetype = FindArchetype(archetypeID);
        if (archetype == null) return [];
        // A copy, because the next step and the callers may remove entries, which must not reach
        // the authored list.
        List<VellAbilityScriptable> abilities = [.. archetype.AbilityStructure.AbilityEquipment];
        // The lock goes by position, so the order of AbilityEquipment matters. Of three abilities,
        // tier 2 gets the first two and tier 3 gets them all. The count check keeps RemoveAt from
        // getting index -1 for an empty list.
        if (tier < TierOfLastAbility && !ignoreTierLock && abilities.Count > 0) abilities.RemoveAt(abilities.Count - 1);
        return abilities;
    }

    /// <summary>Returns the ability that is used when the hero turns into this alien. It is the same for all star tiers.</summary>
    public VellAbilityScriptable? GetTransformationAbilityForTier(string archetypeID) =>
        FindArchetype(archetypeID)?.AbilityStructure.OnTransformAbility;

    public bool TryResolve<T>(out T? result, bool optional = false, object? identifier = null)
    {
        // Compares the exact type, so a request for a base type such as Asset is not supported.
        bool isType = typeof(T) == typeof(AlienTypeScriptable);
        // The cast goes through object because the compiler allows no direct conversion to an
        // unconstrained T. Without an assigned type, the result is null although the method
        // returns true.
        result = isType ? (T?)(object?)_alienTypeScriptable : default;
        return isType;
    }

    /// <summary>The id of an archetype is its index in <see cref="AlienArchetypes"/>.</summary>
    AlienArchetypeScriptable? FindArchetype(string archetypeID)
    {
        // The parse accepts a sign and surrounding spaces, so "+1" finds index 1 and "-1" is left
        // to the range check. Text that is no number, or too large for an int, sets index to 0, so
        // without isNumber it would select the first archetype.
        bool isNumber = int.TryParse(archetypeID, NumberStyles.Integer, CultureInfo.InvariantCulture, out int index);
        return isNumber && index >= 0 && index < AlienArchetypes.Count ? AlienArchetypes[index] : null;
    }
}
