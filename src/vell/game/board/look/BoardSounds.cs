using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Services;

namespace Vell.Game.Board;

/// <summary>The sounds of the board while the player moves tiles. Each match of a cascade has a higher pitch than the one before.</summary>
public sealed class BoardSounds : Component
{
    /// <summary>The playback speeds that raise the pitch by 0, 2, 4, 7, 9 and 12 semitones.</summary>
    static readonly float[] cascadePitches = [1, 1.122f, 1.26f, 1.498f, 1.682f, 2];

    /// <summary>
    /// The shortest time between two landing sounds, in seconds. So tiles that fall together make one sound, or the board would rattle without end.
    /// </summary>
    const float MinLandingInterval = .4f;

    [Inject] readonly GridBehaviour grid = null!;
    [Inject] readonly CellDragHandler dragHandler = null!;
    [Inject] readonly BoardMotion motion = null!;

    [Authored] public AudioClip grab = null!, land = null!, swap = null!;

    /// <summary>For three, four and more tiles of a kind.</summary>
    [Authored] public AudioClip[] matches = [];

    /// <summary>False if another component plays the sounds of matches and swaps.</summary>
    [Authored] public bool playsMatches;

    AudioSource source = null!;

    /// <summary>The time from which a landing tile may be heard again.</summary>
    float nextLandingSound;

    /// <summary>The playback speed for sounds of the latest match.</summary>
    public float MatchPitch => cascadePitches[Math.Clamp(motion.Cascade - 1, 0, cascadePitches.Length - 1)];

    protected override void Created()
    {
        var group = World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation).FindGroup(AudioPlayer.soundEffectGameplayPassiveGroupName);
        source = Object.Add<AudioSource>(audioSource => audioSource.Group = group);
        grid.OnMatchHandler += Matched;
        grid.OnTileMovedHandler += _ =>
        {
            if (playsMatches) Play(swap, .8f, GetRandomPitch(.05f));
        };
        dragHandler.CellPickedUpHandler += _ => Play(grab, .7f, GetRandomPitch(.04f));
        dragHandler.CellDroppedHandler += (_, _) => PlayLanding(.6f, .04f);
        motion.OnLanded += (_, impact) =>
        {
            if (World.Time.Now >= nextLandingSound) PlayLanding(.2f + .5f * impact, .1f);
        };
    }

    void PlayLanding(float volume, float variation)
    {
        nextLandingSound = World.Time.Now + MinLandingInterval;
        Play(land, volume, GetRandomPitch(variation));
    }

    void Matched(IReadOnlyList<Cell> cells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> kinds)
    {
        if (!playsMatches) return;
        int largest = kinds.Values.Max(static tiles => tiles.Count);
        Play(matches[Math.Clamp(largest - 3, 0, matches.Length - 1)], volume: 1, MatchPitch);
    }

    void Play(AudioClip clip, float volume, float pitch) => source.PlayOneShot(clip, volume, pitch);
    float GetRandomPitch(float variation) => 1 + World.Random.Range(-variation, variation);
}
