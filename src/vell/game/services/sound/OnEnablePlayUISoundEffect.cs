/*
 * Activation plays the authored menu sound once or, with the loop flag, starts a loop whose lens
 * is kept here until deactivation flushes it.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Plays a menu sound when its object is enabled; a looping one until it is disabled.</summary>
public sealed class OnEnablePlayUISoundEffect : Component
{
    [InjectOptional] UISoundManager? uiSoundManager;

    [Authored] public UISoundManager.MenuAudio menuAudio;
    [Authored] public bool loop;

    Lens? loopingClip;

    public void PlaySoundEffect()
    {
        if (uiSoundManager.IsAlive()) uiSoundManager.PlayMenuSound(menuAudio);
    }

    public void PlayLoopingSoundEffect()
    {
        // Ends a loop that is still running. The field holds a single lens, so overwriting it
        // would leave the earlier one out of reach.
        LensUtilities.FlushLens(ref loopingClip);
        loopingClip = uiSoundManager.IsAlive() ? uiSoundManager.PlayLoopingMenuSound(menuAudio) : null;
    }

    protected override void Activated()
    {
        if (loop) PlayLoopingSoundEffect();
        else PlaySoundEffect();
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref loopingClip);
}
