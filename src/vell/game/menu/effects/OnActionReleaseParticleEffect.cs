namespace Vell.Game.Menu;

/// <summary>Lets the effect that contains this component play to its end and return to its pool.</summary>
public sealed class OnActionReleaseParticleEffect : Component, IActionResponder
{
    [Inject] readonly ParticleEffect particleEffect = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => particleEffect.BeginRelease(finishInstantly: false);
}
