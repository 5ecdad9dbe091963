/*
 * Pushes a body with a random impulse. Both axes are drawn independently, so the direction varies
 * as well as the strength.
 */
namespace Vell.Game.Scripting;

public sealed class OnActionAddImpulse2D : VantrelInitializableBehaviour, IActionResponder
{
    [Authored] internal Body2D body2D = null!;
    [Authored] internal Vector2 minForce;
    [Authored] internal Vector2 maxForce = Vector2.One;

    public void DispatchEvent(IVantrelWrapper? extras) =>
        body2D.AddImpulse(new(World.Random.Range(minForce.X, maxForce.X), World.Random.Range(minForce.Y, maxForce.Y)));
}
