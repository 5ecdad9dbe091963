namespace Vell.Game.Services;

/// <summary>Plays a sound when the widget on the same object is tapped, whatever the tap does to the widget.</summary>
public sealed class TapSound : Component
{
    [InjectOptional] readonly UISoundManager? sounds;

    [Authored] public UISoundManager.MenuAudio menuAudio = UISoundManager.MenuAudio.ButtonSoundNeutral;

    Selectable widget = null!;

    protected override void Created() => widget = Get<Selectable>()!;
    protected override void Activated() => widget.OnTapped += Play;
    protected override void Deactivated() => widget.OnTapped -= Play;

    void Play(bool isUsable)
    {
        if (sounds.IsAlive()) sounds.PlayMenuSound(isUsable ? menuAudio : UISoundManager.MenuAudio.ButtonSoundNegative);
    }
}
