namespace Vell.Game.Scripting;

/// <summary>Gives an animator a random speed, so that several of the same kind don't move alike.</summary>
public sealed class OnActionSetAnimatorSpeed : Component, IActionResponder
{
    [Authored] internal Animator anim = null!;
    [Authored] internal float minSpeed = .5f;
    [Authored] internal float maxSpeed = 2.5f;

    public void DispatchEvent(IVantrelWrapper? extras) => anim.Speed = World.Random.Range(minSpeed, maxSpeed);
}
