/*
 * Keeps a looping ground sound in step with a rig: it plays while the rig's OnGroundManager holds
 * at least one lens and this component is active. Follow, activation and lens changes lead to
 * Refresh, which compares that state with soundLens.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Arena;

/// <summary>Plays a sound for as long as a model touches the ground.</summary>
public sealed class TorkSounds : Component
{
    const float Volume = .12f;

    [Authored] internal AudioClip groundSound = null!;
    [InjectOptional] readonly AudioPlayer? audioPlayer;

    TorkAnimationRig? rig;
    Lens? soundLens;

    internal void Follow(TorkAnimationRig newRig)
    {
        rig = newRig;
        rig.OnGroundManager.OnLensesChanged += Refresh;
        Refresh();
    }

    protected override void Activated() => Refresh();
    protected override void Deactivated() => LensUtilities.FlushLens(ref soundLens);

    protected override void Destroyed()
    {
        if (rig != null) rig.OnGroundManager.OnLensesChanged -= Refresh;
    }

    void Refresh()
    {
        // A further lens also leads here, so a loop that still runs is kept instead of restarted.
        if (!IsActiveAndEnabled || rig?.OnGroundManager.AnyLensesExist() != true) LensUtilities.FlushLens(ref soundLens);
        else if (soundLens.IsNullOrFinished()) soundLens = audioPlayer?.PlayLoopingClip(groundSound, CVXAudioClipType.GameplayPassive, Volume);
    }
}
