namespace Vell.Game.Scripting;

public sealed class OnActionPlayAnimatorState : Component, IActionResponder
{
    [Authored] internal Animator anim = null!;
    [Authored] internal string stateName = "";

    /// <summary>Where in the state the animation starts, from 0 to 1.</summary>
    [Authored] internal float timeInState;
    [Authored] internal int layer;

    public void DispatchEvent(IVantrelWrapper? extras) => anim.Play(stateName, layer, timeInState);
}
