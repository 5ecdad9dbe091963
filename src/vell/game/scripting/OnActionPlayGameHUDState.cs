using Vell.Game.Menu;

namespace Vell.Game.Scripting;

/// <summary>Shows or hides the bar with the currencies.</summary>
public sealed class OnActionPlayGameHUDState : Component, IActionResponder
{
    [Authored] internal bool playActive;
    [Inject] readonly GameHud gameHUD = null!;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        // Sets the parameter as well, or the animator would return to its old state at once.
        gameHUD.Animator!.SetBool(GameHud.IsShown, playActive);
        gameHUD.Animator.Play(playActive ? "GameHUDActive" : "GameHUDInactive");
    }
}
