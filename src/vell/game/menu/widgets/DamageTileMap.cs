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
            TorkSequenceType.BaseBurst => "Sprites/Tiles/tile_attack_burst",
            TorkSequenceType.BaseStamina => "Sprites/Tiles/tile_defence_stamina",
            TorkSequenceType.BaseStability => "Sprites/Tiles/tile_attack_stability",
            _ => null,
        };
        return sprites[fromType] = path == null ? null : World.Resources.TryLoad<Sprite>(path);
    }
}
