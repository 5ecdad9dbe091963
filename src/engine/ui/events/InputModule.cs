namespace Vell.Engine;

/// <summary>
/// A module that reads one kind of input. The base class keeps the pointers, and turns their presses, drags and hovering into events.
/// </summary>
public abstract class InputModule : Component
{
    const float DoubleClickTime = .3f;

    /// <summary>The greatest distance between the two taps of a double tap, as a fraction of the screen's height.</summary>
    const float MaxSecondTapDistance = .05f;

    readonly Dictionary<int, PointerEvent> pointers = [];
    readonly List<RaycastHit> hits = [];

    /// <summary>Set before any method of the module is called.</summary>
    protected internal EventSystem EventSystem { get; internal set; } = null!;

    /// <summary>Whether the platform has the kind of input that the module reads.</summary>
    protected internal virtual bool IsSupported => true;

    /// <summary>Whether the module takes over from another one. Override this to do so only when the module's input has just been used.</summary>
    protected internal virtual bool ShouldActivate => IsActiveAndEnabled;

    /// <summary>Called in each frame, even while another module is active.</summary>
    protected internal virtual void UpdateModule() { }
    protected internal abstract void Process();

    protected internal virtual void Activate() { }

    protected internal virtual void Deactivate()
    {
        foreach (var pointer in pointers.Values.ToArray()) Cancel(pointer);
        pointers.Clear();
        EventSystem.Select(null);
    }

    protected PointerEvent GetPointer(int id, out bool isNew)
    {
        isNew = !pointers.TryGetValue(id, out var pointer);
        if (isNew) pointers.Add(id, pointer = new(id));
        // Releases a destroyed button, which would keep its whole scene in memory until the next press.
        pointer!.LastPressed = pointer.LastPressed.IfAlive();
        // In a very long frame, it is unknown when a tap came: perhaps right after the one before. So only a part of the frame counts.
        float now = World.Time.UnscaledNow - Math.Max(0, World.Time.UnscaledDelta - World.Time.MaximumDelta);
        if (pointer.LastTap is { } tap)
            pointer.LastTap = now < tap.Time + PointerEvent.SecondTapTime ? tap with { Target = tap.Target.IfAlive() } : null;
        return pointer;
    }

    /// <summary>Returns the frontmost object under a pixel.</summary>
    protected RaycastHit? Raycast(Vector2 pixel)
    {
        hits.Clear();
        EventSystem.RaycastAll(pixel, hits);
        RaycastHit? first = hits.Count > 0 ? hits[0] : null;
        hits.Clear();
        return first;
    }

    internal bool WasJustTapped(Vector2 pixel)
    {
        foreach (var pointer in pointers.Values)
            if (pointer.LastTap is { } tap && IsNear(tap, pixel)) return true;
        return false;
    }

    protected void Press(PointerEvent pointer)
    {
        var target = pointer.Current?.Object;
        pointer.IsEligibleForClick = true;
        pointer.Delta = Vector2.Zero;
        pointer.IsDragging = pointer.HasStrayed = false;
        pointer.UsesDragThreshold = true;
        pointer.PressPosition = pointer.Position;
        pointer.PressHit = pointer.Current;
        // A press on anything else ends the selection.
        if (UIEvents.FindHandler<ISelectHandler>(target) != EventSystem.Selected) EventSystem.Select(null);

        var pressedObject = UIEvents.SendUp<IPointerDownHandler, PointerEvent>(target, pointer, static (handler, e) => handler.PointerDown(e))
            ?? UIEvents.FindHandler<IPointerClickHandler>(target, pointer.Button);
        if (IsMeantForAnother(pointer, pressedObject)) pointer.IsEligibleForClick = false;
        float now = World.Time.UnscaledNow;
        pointer.ClickCount = pressedObject == pointer.LastPressed && now - pointer.ClickTime < DoubleClickTime ? pointer.ClickCount + 1 : 1;
        (pointer.Pressed, pointer.LastPressed, pointer.ClickTime) = (pressedObject, pressedObject, now);
        pointer.Dragged = UIEvents.FindHandler<IDragHandler>(target, pointer.Button);
        UIEvents.Send<IPotentialDragHandler, PointerEvent>(pointer.Dragged, pointer, static (handler, e) => handler.DragIsPossible(e));
    }

    protected void Release(PointerEvent pointer)
    {
        var target = pointer.Current?.Object;
        if (pointer is { IsEligibleForClick: true, IsDragging: false, Pressed: { } pressedObject } && pressedObject == FindTapTarget(target, pointer.Button))
            pointer.LastTap = new(pressedObject, pointer.PressPosition, World.Time.UnscaledNow);
        UIEvents.Send<IPointerUpHandler, PointerEvent>(pointer.Pressed, pointer, static (handler, e) => handler.PointerUp(e));
        if (pointer.IsEligibleForClick && pointer.Pressed != null && pointer.Pressed == UIEvents.FindHandler<IPointerClickHandler>(target, pointer.Button))
            UIEvents.Send<IPointerClickHandler, PointerEvent>(pointer.Pressed, pointer, static (handler, e) => handler.PointerClicked(e));
        else if (pointer.Dragged != null && pointer.IsDragging)
            UIEvents.SendUp<IDropHandler, PointerEvent>(target, pointer, static (handler, e) => handler.Dropped(e));

        pointer.IsEligibleForClick = false;
        pointer.Pressed = null;
        if (pointer.Dragged != null && pointer.IsDragging)
            UIEvents.Send<IEndDragHandler, PointerEvent>(pointer.Dragged, pointer, static (handler, e) => handler.DragEnded(e));
        pointer.IsDragging = false;
        pointer.Dragged = null;
        pointer.PressHit = null;
    }

    /// <summary>Ends a press or drag without a click or a drop. The objects are still notified of its end.</summary>
    protected void Cancel(PointerEvent pointer)
    {
        pointer.Current = null;
        Release(pointer);
        Hover(pointer, null);
    }

    /// <summary>Starts a drag once the finger has moved far enough, and continues it. If another object was pressed, it loses its click.</summary>
    protected void Drag(PointerEvent pointer)
    {
        var offset = pointer.Position - pointer.PressPosition;
        float threshold = Math.Max(1, EventSystem.DragThreshold), length = offset.Length();
        pointer.HasStrayed |= length >= threshold;
        if (!pointer.Dragged.IsAlive() || pointer.Delta == Vector2.Zero) return;
        if (!pointer.IsDragging)
        {
            if (pointer.UsesDragThreshold && !pointer.HasStrayed) return;
            pointer.IsDragging = true;
            pointer.LastTap = null;
            pointer.DragStart = pointer.UsesDragThreshold && length > threshold ? pointer.PressPosition + offset * threshold / length : pointer.Position;
            UIEvents.Send<IBeginDragHandler, PointerEvent>(pointer.Dragged, pointer, static (handler, e) => handler.DragBegan(e));
        }
        if (pointer.Pressed != pointer.Dragged) pointer.CancelPress();
        UIEvents.Send<IDragHandler, PointerEvent>(pointer.Dragged, pointer, static (handler, e) => handler.Dragged(e));
    }

    /// <summary>
    /// Whether this press is the second half of a double tap, and another object has appeared where the first tap was. The player doesn't
    /// mean to tap that object.
    /// </summary>
    bool IsMeantForAnother(PointerEvent pointer, SceneObject? pressedObject) =>
        pointer.LastTap is { } tap && pressedObject != tap.Target && IsNear(tap, pointer.Position) && pressedObject == FindTapTarget(Raycast(tap.Position)?.Object, pointer.Button);

    bool IsNear(Tap tap, Vector2 pixel) => Vector2.Distance(tap.Position, pixel) < World.Screen.Height * MaxSecondTapDistance;

    static SceneObject? FindTapTarget(SceneObject? target, PointerButton button) =>
        UIEvents.FindHandler<IPointerDownHandler>(target, button) ?? UIEvents.FindHandler<IPointerClickHandler>(target, button);

    /// <summary>Notifies objects that the pointer has entered or left them. Parents of the new object count as entered, too.</summary>
    protected static void Hover(PointerEvent pointer, SceneObject? target)
    {
        if (pointer.Entered == target && target.IsAlive()) return;
        for (int i = 0; i < pointer.Hovered.Count; i++)
        {
            var exitedObject = pointer.Hovered[i];
            if (target != null && exitedObject.IsAlive() && target.Transform.IsChildOf(exitedObject.Transform)) continue;
            pointer.Hovered.RemoveAt(i--);
            UIEvents.Send<IPointerExitHandler, PointerEvent>(exitedObject, pointer, static (handler, e) => handler.PointerExited(e));
        }
        pointer.Entered = target;
        for (var enteredObject = target; enteredObject != null; enteredObject = enteredObject.Transform.Parent?.Object)
        {
            if (pointer.Hovered.Contains(enteredObject)) continue;
            pointer.Hovered.Add(enteredObject);
            UIEvents.Send<IPointerEnterHandler, PointerEvent>(enteredObject, pointer, static (handler, e) => handler.PointerEntered(e));
        }
    }
}
