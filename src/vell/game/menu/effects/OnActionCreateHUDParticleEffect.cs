namespace Vell.Game.Menu;

/// <summary>Plays an effect over the screens, at the point that the action provides as fractions of the screen's width and height.</summary>
public sealed class OnActionCreateHUDParticleEffect : Component, IActionResponder
{
    [Authored] public ParticleEffectScriptable profile = null!;

    [Inject] readonly ParticleEffectsPanel particleEffectsPanel = null!;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        var position = Vector3.Zero;
        extras?.TryResolve(out position, optional: true);
        particleEffectsPanel.DoParticleEffect(profile, position);
    }
}
