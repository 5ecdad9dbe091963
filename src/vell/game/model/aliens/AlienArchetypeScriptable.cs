namespace Vell.Game.Model;

/// <summary>A form of an alien, with abilities and a badge of its own.</summary>
public sealed class AlienArchetypeScriptable : Asset
{
    [Authored] public string LocalizedArchetypeNameId { get; init; } = "";
    [Authored] public WeakAssetReference BadgeWeakAsset { get; init; } = new();
    [Authored] public AbilityStructure AbilityStructure { get; init; } = new();
}

public sealed class AbilityStructure
{
    [Authored] public IReadOnlyList<VellAbilityScriptable> AbilityEquipment { get; init; } = [];

    /// <summary>The ability that is used when the hero turns into this alien.</summary>
    [Authored] public VellAbilityScriptable? OnTransformAbility { get; init; }
}
