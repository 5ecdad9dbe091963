namespace Vell.Game.Battle;

/// <summary>The human figure that represents a team before it transforms into its first alien.</summary>
public sealed class VellCharacterResource : Asset
{
    [Authored] public string CharacterName { get; init; } = "";
    [Authored] public WeakAssetReference CharacterArtAsset { get; init; } = new();
    [Authored] public IReadOnlyList<VellAbilityScriptable> Abilities { get; init; } = [];
    [Authored] public VellAbilityScriptable? OnTransformAbility { get; init; }
    [Authored] public CharacterType CharacterType { get; init; }
}

public enum CharacterType
{
    Smart,
    Speed,
    Strength,
}
