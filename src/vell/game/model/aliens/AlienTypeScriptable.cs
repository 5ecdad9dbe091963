namespace Vell.Game.Model;

/// <summary>The type of an alien: the tiles it brings to the board and how it stands against other types.</summary>
public sealed class AlienTypeScriptable : Asset
{
    [Authored] public string AlienTypeId { get; init; } = "";
    [Authored] public WeakAssetReference AlienTypeImage { get; init; } = new();
    [Authored] public Sprite? SpecialAttackSpriteImage { get; init; }
    [Authored] public IReadOnlyList<VellTileData> AlienTiles { get; init; } = [];
    [Authored] public IReadOnlyList<AlienRelationship> AlienTypeRelationships { get; init; } = [];

    /// <summary>The sort order of types on screens.</summary>
    [Authored] public int AlienTypeSortingPriority { get; init; }
}

/// <summary>How the type that contains this entry stands against another type.</summary>
public sealed class AlienRelationship
{
    public AlienTypeScriptable AlienType = null!;
    public AlienTypeRelationship relationship;
}

public enum AlienTypeRelationship
{
    NEUTRAL,
    ADVANTAGE,
    DISADVANTAGE,
}
