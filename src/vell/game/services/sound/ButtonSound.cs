namespace Vell.Game.Services;

/// <summary>The base of components that make a sound when the button on the same object is clicked.</summary>
public abstract class ButtonSound : VantrelInitializableBehaviour
{
    public abstract void PlaySoundEffect();

    protected override void Activated()
    {
        base.Activated();
        if (Get<Button>() is { } button) button.OnClick += PlaySoundEffect;
    }

    protected override void Deactivated()
    {
        if (Get<Button>() is { } button) button.OnClick -= PlaySoundEffect;
    }
}
