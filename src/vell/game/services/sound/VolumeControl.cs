using System.Runtime.CompilerServices;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>
/// Moves a mixer's volumes towards the values that lenses request. All players of a mixer share it, so that a player without any lens can't
/// overrule another one that requests silence.
/// </summary>
sealed class VolumeControl
{
    static readonly ConditionalWeakTable<AudioMixer, VolumeControl> controls = [];

    readonly List<AudioPlayer> players = [];

    public static VolumeControl Of(AudioMixer mixer) => controls.GetValue(mixer, static _ => new());

    public void Add(AudioPlayer player) => players.Add(player);
    public void Remove(AudioPlayer player) => players.Remove(player);

    /// <summary>Called by every player in every frame, but only the first active one does the work for all.</summary>
    public void Advance(AudioPlayer caller, AudioMixer mixer, float seconds)
    {
        if (FirstActive() != caller) return;
        float step = AudioPlayer.seVolChangeSpeed * seconds;
        Move(mixer, AudioPlayer.gameplayVolumeName, step, static player => player.GameplayVolLensManager);
        Move(mixer, AudioPlayer.backgroundMusicName, step, static player => player.MusicBackgroundVolLensManager);
        Move(mixer, AudioPlayer.gameplayPassiveVolumeName, step, static player => player.GameplayPassiveVolLensManager);
    }

    AudioPlayer? FirstActive()
    {
        foreach (var player in players)
            if (player.IsActiveAndEnabled) return player;
        return null;
    }

    void Move(AudioMixer mixer, string parameter, float step, Func<AudioPlayer, LensManager<FloatLens>> lensesOf)
    {
        mixer.TryGetVolume(parameter, out float current);
        float target = Target(lensesOf);
        if (current != target) mixer.SetVolume(parameter, current < target ? Math.Min(target, current + step) : Math.Max(target, current - step));
    }

    float Target(Func<AudioPlayer, LensManager<FloatLens>> lensesOf)
    {
        float? lowest = null;
        foreach (var player in players)
        {
            var lenses = lensesOf(player).TypedLenses;
            for (int i = 0; i < lenses.Count; i++) lowest = Math.Min(lowest ?? float.MaxValue, lenses[i].Value);
        }
        return lowest ?? AudioPlayer.normalTarget;
    }
}
