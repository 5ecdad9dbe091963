namespace Vell.Game.Menu;

/// <summary>
/// Base of whatever opens in front: questions, notices, announcements, prizes. From <see cref="EnterForeground"/> on, fingers and Escape reach
/// only the foremost of them, and tabs, currencies and back buttons are locked. That ends with <see cref="LeaveForeground"/>, or when the window
/// vanishes in any other way.
/// </summary>
public abstract class FrontWindow : VantrelInitializableBehaviour
{
    [Inject] readonly Foreground foreground = null!;

    Canvas? canvas;

    /// <summary>Of the screen, see <see cref="ScreenLayer"/>.</summary>
    internal int Layer => Canvas.SortingLayer;

    /// <summary>False for what only holds the player off for a moment: nothing below changes its look for it.</summary>
    protected internal virtual bool LocksBelow => true;

    Canvas Canvas => canvas ??= Object.GetInChildren<Canvas>(includeInactive: true) ?? throw new InvalidOperationException($"{this} needs a canvas");

    /// <summary>The player pressed Escape, and nothing lies in front of this.</summary>
    protected internal virtual void EscapePressed() { }

    protected void EnterForeground()
    {
        // The keyboard is no longer for what lies below.
        if (EventSystem.Current is { Selected: { } selected } events)
        {
            selected.Get<DropDown>()?.Close();
            events.Select(null);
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
