/*
 * Dispatches the response for a reported state only if it differs from the last one, which Change
 * keeps in lastInput.
 */
namespace Vell.Game.Menu;

/// <summary>Triggers authored responses when a button changes to another state.</summary>
public sealed class RectangleButtonAnimator : VantrelInitializableBehaviour
{
    public enum LastInput
    {
        PRESS = 0,
        NORMAL = 1,
        SELECTED = 2,
        NONE = 3,
    }

    [Authored] public BaseDispatcher? Pressed;
    [Authored] public BaseDispatcher? Normal;
    [Authored] public BaseDispatcher? Selected;

    /// <summary>
    /// NONE equals none of the three reported states, so the first report always gets past the
    /// check in Change.
    /// </summary>
    LastInput lastInput = LastInput.NONE;

    public void PressedActive() => Change(LastInput.PRESS, Pressed);
    public void NormalActive() => Change(LastInput.NORMAL, Normal);
    public void SelectedActive() => Change(LastInput.SELECTED, Selected);

    void Change(LastInput input, BaseDispatcher? dispatcher)
    {
        if (lastInput == input) return;
        if (dispatcher.IsAlive()) dispatcher.Dispatch();
        // Recorded even without a dispatcher, so press, normal, press dispatches Pressed twice
        // although Normal is unassigned.
        lastInput = input;
    }
}
