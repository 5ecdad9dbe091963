/*
 * Writes a fixed, authored text to the log whenever the action is dispatched.
 */
namespace Vell.Game.Scripting;

public sealed class OnActionDebugLog : VantrelInitializableBehaviour, IActionResponder
{
    [Authored] internal string ToLog = "[WHAT SHOULD I SAY?]";

    public void DispatchEvent(IVantrelWrapper? extras) => Snitch.Log(ToLog);
}
