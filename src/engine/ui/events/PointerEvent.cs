namespace Vell.Engine;

public enum PointerButton { Left, Right, Middle }

/// <summary>An object under a pointer, with the world point that was hit.</summary>
public readonly record struct RaycastHit(SceneObject Object, Vector3 WorldPosition, Camera Camera, float Distance);

/// <param name="Target">The object that was tapped. Null if it has been destroyed or has become something else.</param>
/// <param name="Time">In seconds of real time.</param>
public readonly record struct Tap(SceneObject? Target, Vector2 Position, float Time);

/// <summary>An event of the user interface. Used directly for events without a pointer, such as selecting, submitting and cancelling.</summary>
public class UIEvent
{
    /// <summary>Whether a handler has acted on the event. The sender then doesn't handle it further.</summary>
    public bool IsUsed { get; set; }

    public virtual void Reset() => IsUsed = false;
}

public sealed class MoveEvent : UIEvent
{
    public Vector2 Direction { get; set; }
}

/// <summary>The state of one finger or mouse button. The same object is passed with all of its events.</summary>
public sealed class PointerEvent(int id) : UIEvent
{
    /// <summary>
    /// The seconds within which a tap may be the second half of a double tap. Many people tap everything twice, and some do it slowly.
    /// </summary>
    public const float SecondTapTime = .7f;

    public int PointerId { get; } = id;
    public PointerButton Button { get; set; }

    /// <summary>Screen pixels from the lower left corner.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Movement since the last event.</summary>
    public Vector2 Delta { get; set; }
    public Vector2 PressPosition { get; set; }
    public Vector2 ScrollDelta { get; set; }

    /// <summary>The frontmost object under the pointer; null if there is none.</summary>
    public RaycastHit? Current { get; set; }

    /// <summary>The frontmost object under the pointer when it came down; null while it is up.</summary>
    public RaycastHit? PressHit { get; set; }

    /// <summary>The camera through which the pressed object was hit.</summary>
    public Camera? PressCamera => PressHit?.Camera;
    public bool IsDragging { get; set; }

    /// <summary>Whether the pointer has been too far from where it came down for a tap, even if it is back there.</summary>
    public bool HasStrayed { get; set; }

    /// <summary>Where the press became a drag: what follows the finger from here neither jumps nor falls behind.</summary>
    public Vector2 DragStart { get; set; }

    /// <summary>Whether a drag only begins after some movement. Handlers of pointer down or potential drag may set it to false.</summary>
    public bool UsesDragThreshold { get; set; } = true;

    /// <summary>Whether the release may still count as a click.</summary>
    public bool IsEligibleForClick { get; set; }

    /// <summary>The number of presses on the same object in quick succession. Those that became drags count, too.</summary>
    public int ClickCount { get; set; }

    /// <summary>The time of the last press, in seconds of real time. Handlers of a new press still find the time of the one before.</summary>
    public float ClickTime { get; set; }

    /// <summary>The last tap. Null if a drag or the wheel has followed it, or after <see cref="SecondTapTime"/>.</summary>
    public Tap? LastTap { get; set; }

    /// <summary>The object that received the press. It also receives the release, and perhaps the click.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that received the latest press, even if it has ended.</summary>
    public SceneObject? LastPressed { get; set; }

    /// <summary>The object that receives drags from the press on, even if none has begun.</summary>
    public SceneObject? Dragged { get; set; }

    /// <summary>The frontmost object that the pointer has entered.</summary>
    public SceneObject? Entered { get; set; }

    /// <summary>The objects that were told that the pointer has entered them: <see cref="Entered"/> and its parents.</summary>
    internal readonly List<SceneObject> Hovered = [];

    /// <summary>Releases the pressed object at once, without a click.</summary>
    public void CancelPress()
    {
        UIEvents.Send<IPointerUpHandler, PointerEvent>(Pressed, this, static (handler, e) => handler.PointerUp(e));
        IsEligibleForClick = false;
        Pressed = null;
    }

    /// <summary>Copies where the pointer is and what lies under it, but not the state of its press.</summary>
    public void CopyTo(PointerEvent other)
    {
        (other.Position, other.Delta, other.ScrollDelta, other.Current) = (Position, Delta, ScrollDelta, Current);
        other.Entered = Entered;
    }
}
