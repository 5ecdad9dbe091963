namespace Vell.Game.Menu;

/// <summary>The tile that stands for a kind of damage.</summary>
public sealed class DamageTileMap : Component
{
    readonly Dictionary<TorkSequenceType, Sprite?> sprites = [];

    /// <summary>Null: no tile stands for it.</summary>
    public Sprite? GetTileSprite(TorkSequenceType fromType)
    {
        if (sprites.TryGetValue(fromType, out var sprite)) return sprite;
        string? path = fromType switch
        {
            TorkSequenceType.BaseBurst => "kit/tiles/base_strength",
            TorkSequenceType.BaseStamina => "kit/tiles/base_smart",
            // Matches of speed tiles push as a whole attack does.
            TorkSequenceType.BaseStability or TorkSequenceType.TorkBalanced => "kit/tiles/base_speed",
            _ => null,
        };
        return sprites[fromType] = path == null ? null : World.Resources.TryLoad<Sprite>(path);
    }
}
