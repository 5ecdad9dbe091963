namespace Vell.Game.Menu;

/// <summary>Plays an effect over the screens, at the point that the action provides.</summary>
public sealed class OnActionCreateHUDParticleEffect : Component, IActionResponder
{
    [Authored] public ParticleEffectScriptable profile = null!;

    [Inject] readonly ParticleEffectsPanel particleEffectsPanel = null!;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        var position = Vector3.Zero;
        provider?.TryResolve(out position, optional: true);
        particleEffectsPanel.DoParticleEffect(profile, position);
    }
}
