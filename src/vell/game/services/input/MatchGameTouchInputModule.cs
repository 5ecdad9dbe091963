namespace Vell.Game.Services;

/// <summary>
/// The game's input module. Handles one pointer, which is the first finger or the mouse, and sends keys to the selected object. Further fingers are ignored.
/// </summary>
public sealed class MatchGameTouchInputModule : InputModule
{
    const int PrimaryPointer = -1, RightPointer = -2, MiddlePointer = -3;

    /// <summary>Shorter movements count as none. Has no effect on keys, whose movements have a length of at least 1.</summary>
    const float DeadZone = .6f;

    readonly UIEvent uiEvent = new();
    readonly MoveEvent move = new();
    Vector2 lastMousePosition, mousePosition, lastMoveVector;
    float prevActionTime;
    int consecutiveMoveCount;
    int? finger;

    /// <summary>The number of moves per second while a direction is held.</summary>
    [Authored] public float inputActionsPerSecond = 10;

    /// <summary>Seconds before the first repeat.</summary>
    [Authored] public float repeatDelay = .5f;

    /// <summary>Whether to take over from other modules even without input.</summary>
    [Authored] public bool forceModuleActive;

    protected override bool ShouldActivate
    {
        get
        {
            if (!base.ShouldActivate) return false;
            var input = World.Input;
            return forceModuleActive || input.KeysPressed.Contains(Key.Enter) || input.KeysPressed.Contains(Key.Escape)
                || RawMoveVector != Vector2.Zero || mousePosition != lastMousePosition || input.Touches.Exists(static touch => touch.Phase == TouchPhase.Began);
        }
    }

    Vector2 RawMoveVector => new(Axis(Key.Right, Key.Left), Axis(Key.Up, Key.Down));

    protected override void UpdateModule() => (lastMousePosition, mousePosition) = (mousePosition, World.Input.PointerPosition);

    protected override void Activate()
    {
        base.Activate();
        lastMousePosition = mousePosition = World.Input.PointerPosition;
        EventSystem.Select(EventSystem.Selected ?? EventSystem.FirstSelected);
    }

    protected override void Process()
    {
        uiEvent.Reset();
        var selected = EventSystem.Selected;
        UIEvents.Send<IUpdateSelectedHandler, UIEvent>(selected, uiEvent, static (handler, e) => handler.SelectedFrame(e));
        if (EventSystem.SendsNavigation && !uiEvent.IsUsed && !SendMove(selected)) SendSubmitAndCancel(selected);
        ProcessPointer();
    }

    /// <summary>Returns true if a handler has used the event.</summary>
    bool SendMove(SceneObject? selected)
    {
        float now = World.Time.UnscaledNow;
        var direction = RawMoveVector;
        if (direction == Vector2.Zero)
        {
            consecutiveMoveCount = 0;
            return false;
        }
        bool isSimilarDirection = Vector2.Dot(direction, lastMoveVector) > 0;
        float repeatInterval = isSimilarDirection && consecutiveMoveCount == 1 ? repeatDelay : 1 / inputActionsPerSecond;
        if (!IsMovePressed && now <= prevActionTime + repeatInterval) return false;

        move.Reset();
        move.Direction = direction.LengthSquared() < DeadZone * DeadZone ? Vector2.Zero : direction;
        UIEvents.Send<IMoveHandler, MoveEvent>(selected, move, static (handler, e) => handler.Moved(e));
        consecutiveMoveCount = isSimilarDirection ? consecutiveMoveCount + 1 : 1;
        (prevActionTime, lastMoveVector) = (now, direction);
        return move.IsUsed;
    }

    void SendSubmitAndCancel(SceneObject? selected)
    {
        uiEvent.Reset();
        if (World.Input.KeysPressed.Contains(Key.Enter))
            UIEvents.Send<ISubmitHandler, UIEvent>(selected, uiEvent, static (handler, e) => handler.Submitted(e));
        if (World.Input.KeysPressed.Contains(Key.Escape))
            UIEvents.Send<ICancelHandler, UIEvent>(selected, uiEvent, static (handler, e) => handler.Canceled(e));
    }

    void ProcessPointer()
    {
        var input = World.Input;
        var touch = FindTouch(input);
        var pointer = GetPointer(PrimaryPointer, out bool isNew);
        var position = touch?.Position ?? input.PointerPosition;
        // A finger that has just come down hasn't moved, wherever the pointer was before.
        pointer.Delta = isNew || touch?.Phase == TouchPhase.Began ? Vector2.Zero : position - pointer.Position;
        (pointer.Position, pointer.ScrollDelta) = (position, input.Scroll);
        pointer.Current = touch != null || input.HasPointer ? Raycast(position) : null;

        if (touch?.Phase == TouchPhase.Began) Press(pointer);
        Hover(pointer, pointer.Current?.Object);
        Drag(pointer);
        if (touch?.Phase == TouchPhase.Canceled) Cancel(pointer);
        if (touch?.Phase == TouchPhase.Ended) Release(pointer);
        if (touch?.Phase is TouchPhase.Ended or TouchPhase.Canceled)
        {
            finger = null;
            // A lifted finger no longer hovers over anything, but a mouse does.
            if (!input.HasPointer) Hover(pointer, null);
        }
        ProcessButton(input.RightButton, RightPointer, PointerButton.Right, pointer);
        ProcessButton(input.MiddleButton, MiddlePointer, PointerButton.Middle, pointer);
        if (pointer.ScrollDelta == Vector2.Zero) return;
        // The player scrolls to bring something else under the pointer, so the next tap isn't the second half of a double tap.
        pointer.LastTap = null;
        UIEvents.SendUp<IScrollHandler, PointerEvent>(pointer.Current?.Object, pointer, static (handler, e) => handler.Scrolled(e));
    }

    /// <summary>Handles another button of the mouse, at the position of the primary pointer.</summary>
    void ProcessButton(Touch? buttonTouch, int id, PointerButton button, PointerEvent primaryPointer)
    {
        // Updated even while the button is up: the pointer would otherwise keep the last object that it met in memory, with its whole scene.
        var pointer = GetPointer(id, out _);
        primaryPointer.CopyTo(pointer);
        if (buttonTouch is not { } touch) return;
        pointer.Button = button;
        if (touch.Phase == TouchPhase.Began) Press(pointer);
        Drag(pointer);
        if (touch.Phase == TouchPhase.Canceled) Cancel(pointer);
        if (touch.Phase == TouchPhase.Ended) Release(pointer);
    }

    Touch? FindTouch(InputState input)
    {
        foreach (var touch in input.Touches)
        {
            if (finger == null && touch.Phase == TouchPhase.Began) finger = touch.Id;
            if (touch.Id == finger) return touch;
        }
        finger = null;
        return null;
    }

    bool IsMovePressed => World.Input.KeysPressed.Exists(static key => key is Key.Left or Key.Right or Key.Up or Key.Down);

    int Axis(Key positive, Key negative) =>
        (World.Input.KeysDown.Contains(positive) ? 1 : 0) - (World.Input.KeysDown.Contains(negative) ? 1 : 0);
}
