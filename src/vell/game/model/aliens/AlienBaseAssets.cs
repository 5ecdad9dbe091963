namespace Vell.Game.Model;

/// <summary>The art of an alien.</summary>
public sealed class AlienBaseAssets
{
    [Authored] public WeakAssetReference AvatarWeakAsset { get; init; } = new();
    [Authored] public CharacterAssetHighRes HighResWeakAsset { get; init; } = new();

    /// <summary>The fighter in battle.</summary>
    [Authored] public WeakAssetReference AlienModel { get; init; } = new();
    [Authored] public AlienSkeletonUIAsset AlienSkeletonUI { get; init; } = new();
    [Authored] public IntroCharacter IntroCharacter { get; init; }
}

/// <summary>The moving figure in menus.</summary>
public sealed class AlienSkeletonUIAsset
{
    [Authored] public WeakAssetReference SkeletonData { get; init; } = new();
    [Authored] public float SkeletonZoom { get; init; } = 1;
    [Authored] public Vector2 SkeletonOffset { get; init; }
}

/// <summary>Whose figure stands for the team before it turns into its first alien.</summary>
public enum IntroCharacter
{
    Vell,
    Drosk,
}
