/*
 * Spins a body with a random angular impulse, which is never negative with the default range of 0
 * to 45.
 */
namespace Vell.Game.Scripting;

public sealed class OnActionAddTorque2D : VantrelInitializableBehaviour, IActionResponder
{
    [Authored] internal Body2D body2D = null!;
    [Authored] internal float minForce;
    [Authored] internal float maxForce = 45;

    public void DispatchEvent(IVantrelWrapper? extras) => body2D.AddAngularImpulse(World.Random.Range(minForce, maxForce));
}
