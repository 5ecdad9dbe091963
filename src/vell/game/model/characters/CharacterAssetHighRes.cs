namespace Vell.Game.Model;

/// <summary>A picture with its zoom and offset in the frame.</summary>
public sealed class CharacterAssetHighRes
{
    [Authored] public WeakAssetReference SpriteWeakAsset { get; init; } = new();
    [Authored] public float SpriteZoom { get; init; } = 1;
    [Authored] public Vector2 SpriteOffset { get; init; }
}
