namespace Vell.Game.WorldMap;

/// <summary>How the map moves and sounds.</summary>
public sealed class WorldMapSettingsScriptable : Asset
{
    public const string Path = "ScriptableObjects/PlayWorldMap/MapSettings";

    [Authored] internal float warpEffectsSeconds = .6f;

    /// <summary>How long the flight between two planets is seen whole.</summary>
    [Authored] public float PlanetTransitionInSeconds { get; init; } = .75f;
    [Authored] public AudioClip? SoundSelectNode { get; init; }
    [Authored] public AudioClip? SoundTapNodeLocked { get; init; }
    [Authored] public AudioClip? SoundZoneTransition { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow1 { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow2 { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow3 { get; init; }

    /// <summary>How long the map takes to give way to the flight, and to come back.</summary>
    public float WarpEffectSeconds => warpEffectsSeconds;
}
