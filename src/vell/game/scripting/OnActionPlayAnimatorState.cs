namespace Vell.Game.Scripting;

public sealed class OnActionPlayAnimatorState : Component, IActionResponder
{
    [Authored] Animator anim = null!;
    [Authored] string stateName = "";

    /// <summary>Where in the state it begins: 0 to 1.</summary>
    [Authored] float timeInState;
    [Authored] int layer;

    public void DispatchEvent(IVantrelWrapper? provider) => anim.Play(stateName, layer, timeInState);
}
