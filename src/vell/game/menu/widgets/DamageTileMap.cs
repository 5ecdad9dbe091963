namespace Vell.Game.Menu;

/// <summary>Provides the picture of the tile that stands for a type of damage.</summary>
public sealed class DamageTileMap : Component
{
    readonly Dictionary<TorkSequenceType, Sprite?> sprites = [];

    /// <summary>Null if no tile stands for it.</summary>
    public Sprite? GetTileSprite(TorkSequenceType type)
    {
        if (sprites.TryGetValue(type, out var sprite)) return sprite;
        string? path = type switch
        {
            TorkSequenceType.BaseBurst => "kit/tiles/base_strength",
            TorkSequenceType.BaseStamina => "kit/tiles/base_smart",
            // Matches of speed tiles are attacks of the type TorkBalanced, which push the enemy back.
            TorkSequenceType.BaseStability or TorkSequenceType.TorkBalanced => "kit/tiles/base_speed",
            _ => null,
        };
        return sprites[type] = path == null ? null : World.Resources.TryLoad<Sprite>(path);
    }
}
