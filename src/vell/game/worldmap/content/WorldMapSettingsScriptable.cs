namespace Vell.Game.WorldMap;

/// <summary>How the map moves and sounds.</summary>
public sealed class WorldMapSettingsScriptable : Asset
{
    [Authored] internal float warpEffectsSeconds = .6f;
    [Authored] public AudioClip? SoundSelectNode { get; init; }
    [Authored] public AudioClip? SoundTapNodeLocked { get; init; }
    [Authored] public AudioClip? SoundZoneTransition { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow1 { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow2 { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow3 { get; init; }

    public float WarpEffectSeconds => warpEffectsSeconds;
}
