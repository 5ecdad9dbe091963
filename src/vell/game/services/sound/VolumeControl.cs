using System.Runtime.CompilerServices;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>
/// Moves a mixer's volumes towards the values that lenses request. All audio players of a mixer share it, so that one without any lens can't
/// overrule another one that requests silence.
/// </summary>
sealed class VolumeControl
{
    static readonly ConditionalWeakTable<AudioMixer, VolumeControl> controls = [];

    readonly List<AudioPlayer> audioPlayers = [];

    public static VolumeControl Of(AudioMixer mixer) => controls.GetValue(mixer, static _ => new());

    public void Add(AudioPlayer audioPlayer) => audioPlayers.Add(audioPlayer);
    public void Remove(AudioPlayer audioPlayer) => audioPlayers.Remove(audioPlayer);

    /// <summary>Called by every audio player in every frame, but only the first active one does the work for all.</summary>
    public void Advance(AudioPlayer caller, AudioMixer mixer, float seconds)
    {
        if (FirstActive() != caller) return;
        float step = AudioPlayer.seVolChangeSpeed * seconds;
        MoveTowardsTarget(mixer, AudioPlayer.gameplayVolumeName, step, static audioPlayer => audioPlayer.GameplayVolLensManager);
        MoveTowardsTarget(mixer, AudioPlayer.backgroundMusicName, step, static audioPlayer => audioPlayer.MusicBackgroundVolLensManager);
        MoveTowardsTarget(mixer, AudioPlayer.gameplayPassiveVolumeName, step, static audioPlayer => audioPlayer.GameplayPassiveVolLensManager);
    }

    AudioPlayer? FirstActive()
    {
        foreach (var audioPlayer in audioPlayers)
            if (audioPlayer.IsActiveAndEnabled) return audioPlayer;
        return null;
    }

    void MoveTowardsTarget(AudioMixer mixer, string parameter, float step, Func<AudioPlayer, LensManager<FloatLens>> lensesOf)
    {
        mixer.TryGetVolume(parameter, out float current);
        float target = GetTargetVolume(lensesOf);
        if (current != target) mixer.SetVolume(parameter, current < target ? Math.Min(target, current + step) : Math.Max(target, current - step));
    }

    float GetTargetVolume(Func<AudioPlayer, LensManager<FloatLens>> lensesOf)
    {
        float? lowest = null;
        foreach (var audioPlayer in audioPlayers)
        {
            var lenses = lensesOf(audioPlayer).TypedLenses;
            for (int i = 0; i < lenses.Count; i++) lowest = Math.Min(lowest ?? float.MaxValue, lenses[i].Value);
        }
        return lowest ?? AudioPlayer.normalTarget;
    }
}
