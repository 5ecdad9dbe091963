/*
 * Resolves the bout service from the event's extras and hands it the decision. Without extras or
 * the service, it only logs a warning.
 */
namespace Vell.Arena;

/// <summary>Ends the bout if it is decided.</summary>
public sealed class ResponderTryEndBout : Component, IActionResponder
{
    [Authored] public bool CheckForStamina;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (extras != null && extras.TryResolve<IBoutControlService>(out var bout, optional: true)) bout.TryEndBout(CheckForStamina);
        else Snitch.LogWarning("Could not find IBoutControlService in IVantrelWrapper!");
    }
}
