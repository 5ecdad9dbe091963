namespace Vell.Game.WorldMap;

/// <summary>Settings for the movements and the sounds of the map.</summary>
public sealed class WorldMapSettingsScriptable : Asset
{
    public const string Path = "ScriptableObjects/PlayWorldMap/MapSettings";

    [Authored] internal float warpEffectsSeconds = .6f;

    /// <summary>How long the flight between two planets covers the whole screen.</summary>
    [Authored] public float PlanetTransitionInSeconds { get; init; } = .75f;
    [Authored] public AudioClip? SoundSelectNode { get; init; }
    [Authored] public AudioClip? SoundTapNodeLocked { get; init; }
    [Authored] public AudioClip? SoundZoneTransition { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow1 { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow2 { get; init; }
    [Authored] public AudioClip? SoundTransitionArrow3 { get; init; }

    /// <summary>How long the flight takes to fade in over the map, and to fade out again.</summary>
    public float WarpEffectSeconds => warpEffectsSeconds;
}
