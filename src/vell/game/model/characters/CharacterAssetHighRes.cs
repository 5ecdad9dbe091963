namespace Vell.Game.Model;

/// <summary>A picture or animated figure, with its zoom and offset within the area that shows it.</summary>
public sealed class CharacterAssetHighRes
{
    [Authored] public WeakAssetReference SpriteWeakAsset { get; init; } = new();
    [Authored] public float SpriteZoom { get; init; } = 1;
    [Authored] public Vector2 SpriteOffset { get; init; }
}
