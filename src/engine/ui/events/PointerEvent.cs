namespace Vell.Engine;

public enum PointerButton { Left, Right, Middle }

/// <summary>Something under a pointer, with the world point that was met.</summary>
public readonly record struct RaycastHit(SceneObject Object, Vector3 WorldPosition, Camera Camera, float Distance);

/// <param name="Taker">What was tapped; null: it is gone, or has become something else.</param>
/// <param name="Time">In seconds of real time.</param>
public readonly record struct Tap(SceneObject? Taker, Vector2 Position, float Time);

/// <summary>An event of the user interface that is no pointer's: selection, navigation, submit, cancel.</summary>
public class UIEvent
{
    /// <summary>Set by a handler that acted on it; the sender then goes no further.</summary>
    public bool IsUsed { get; set; }

    public virtual void Reset() => IsUsed = false;
}

public sealed class MoveEvent : UIEvent
{
    public Vector2 Direction { get; set; }
}

/// <summary>One finger or mouse button from press to release; the same object carries all of its events.</summary>
public sealed class PointerEvent(int id) : UIEvent
{
    /// <summary>Many people tap everything twice. So many seconds after the first tap, the slow ones have done it too.</summary>
    public const float SecondTapTime = .7f;

    public int PointerId { get; } = id;
    public PointerButton Button { get; set; }

    /// <summary>Screen pixels from the lower left corner.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Movement since the last event.</summary>
    public Vector2 Delta { get; set; }
    public Vector2 PressPosition { get; set; }
    public Vector2 ScrollDelta { get; set; }
    public RaycastHit? Current { get; set; }
    public RaycastHit? Press { get; set; }

    /// <summary>The camera through which the pressed thing was met.</summary>
    public Camera? PressCamera => Press?.Camera;
    public bool IsDragging { get; set; }

    /// <summary>It has been too far from where it came down for a tap, even if it is back there.</summary>
    public bool HasStrayed { get; set; }

    /// <summary>Where the press became a drag: what follows the finger from here neither jumps nor falls behind.</summary>
    public Vector2 DragStart { get; set; }

    /// <summary>A handler of pointer down or potential drag clears it to have the drag begin at once.</summary>
    public bool UsesDragThreshold { get; set; } = true;
    public bool IsEligibleForClick { get; set; }
    public int ClickCount { get; set; }

    /// <summary>Of the last press, in seconds of real time. Who hears of a new one still finds the one before.</summary>
    public float ClickTime { get; set; }

    /// <summary>Null once a drag or the wheel has followed it, or more than <see cref="SecondTapTime"/>.</summary>
    public Tap? LastTap { get; set; }

    /// <summary>The object that took the press, gets the release and may get the click.</summary>
    public SceneObject? Pressed { get; set; }
    public SceneObject? LastPressed { get; set; }
    public SceneObject? Dragged { get; set; }
    public SceneObject? Entered { get; set; }

    internal readonly List<SceneObject> Hovered = [];

    /// <summary>What was pressed is let go at once, and no click comes of it.</summary>
    public void CancelPress()
    {
        UIEvents.Send<IPointerUpHandler, PointerEvent>(Pressed, this, static (handler, e) => handler.PointerUp(e));
        IsEligibleForClick = false;
        Pressed = null;
    }

    public void CopyTo(PointerEvent other)
    {
        (other.Position, other.Delta, other.ScrollDelta, other.Current) = (Position, Delta, ScrollDelta, Current);
        other.Entered = Entered;
    }
}
