namespace Vell.Game.Menu;

/// <summary>Lets the effect to which it belongs come to its end.</summary>
public sealed class OnActionReleaseParticleEffect : Component, IActionResponder
{
    [Inject] readonly ParticleEffect particleEffect = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => particleEffect.BeginRelease(false);
}
