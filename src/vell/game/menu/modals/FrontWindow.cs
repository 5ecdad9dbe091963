namespace Vell.Game.Menu;

/// <summary>
/// Base class of everything that opens in front: questions, notices, announcements, rewards. After <see cref="EnterForeground"/>, only the foremost window
/// receives touches and Escape, and most windows lock the tabs, currencies and back buttons visibly. This ends with <see cref="LeaveForeground"/>, or when
/// the window is deactivated.
/// </summary>
public abstract class FrontWindow : VantrelInitializableBehaviour
{
    [Inject] readonly Foreground foreground = null!;

    Canvas? canvas;

    /// <summary>The layer of the screen, see <see cref="ScreenLayer"/>.</summary>
    internal int Layer => Canvas.SortingLayer;

    /// <summary>
    /// Whether the tabs and currencies look disabled and the back buttons disappear. False for windows that cover all this, or that block touches only for
    /// a moment. Touches don't reach anything below the window in either case.
    /// </summary>
    protected internal virtual bool LocksBelow => true;

    Canvas Canvas => canvas ??= Object.GetInChildren<Canvas>(includeInactive: true) ?? throw new InvalidOperationException($"{this} needs a Canvas on its object or below it");

    /// <summary>Called when the player presses Escape and no other window is in front of this one.</summary>
    protected internal virtual void EscapePressed() { }

    protected void EnterForeground()
    {
        // Otherwise a list or text field below would still receive the keyboard.
        if (EventSystem.Current is { Selected: { } selected } eventSystem)
        {
            selected.Get<DropDown>()?.Close();
            eventSystem.Select(null);
        }
        Canvas.Object.Get<CameraDepthSorterCanvas>()?.BringToFront();
        Canvas.StopsTouches = true;
        foreground.Add(this);
    }

    protected void LeaveForeground()
    {
        canvas?.StopsTouches = false;
        foreground.Remove(this);
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        LeaveForeground();
    }
}
