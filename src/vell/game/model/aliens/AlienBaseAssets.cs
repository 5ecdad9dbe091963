namespace Vell.Game.Model;

/// <summary>The art of an alien.</summary>
public sealed class AlienBaseAssets
{
    [Authored] public WeakAssetReference AvatarWeakAsset { get; init; } = new();
    [Authored] public CharacterAssetHighRes HighResWeakAsset { get; init; } = new();

    /// <summary>The template of the fighter in battle.</summary>
    [Authored] public WeakAssetReference AlienModel { get; init; } = new();
    [Authored] public AlienSkeletonUIAsset AlienSkeletonUI { get; init; } = new();
    [Authored] public IntroCharacter IntroCharacter { get; init; }
}

/// <summary>The animated figure of an alien in menus.</summary>
public sealed class AlienSkeletonUIAsset
{
    [Authored] public WeakAssetReference SkeletonData { get; init; } = new();
    [Authored] public float SkeletonZoom { get; init; } = 1;
    [Authored] public Vector2 SkeletonOffset { get; init; }
}

/// <summary>The figure that turns into the alien if the player chooses it as the first fighter of a battle.</summary>
public enum IntroCharacter
{
    Vell,
    Drosk,
}
