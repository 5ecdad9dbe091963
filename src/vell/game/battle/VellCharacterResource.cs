namespace Vell.Game.Battle;

/// <summary>The figure that stands for a team before it turns into its first alien.</summary>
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
