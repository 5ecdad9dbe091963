namespace Vell.Game.Menu;

/// <summary>Begins the release of the effect that contains this component.</summary>
public sealed class OnActionReleaseParticleEffect : Component, IActionResponder
{
    [Inject] readonly ParticleEffect particleEffect = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => particleEffect.BeginRelease(false);
}
