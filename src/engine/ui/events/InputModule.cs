namespace Vell.Engine;

/// <summary>Reads one kind of input. The base keeps the pointers and knows how presses, drags and hovering become events.</summary>
public abstract class InputModule : Component
{
    const float DoubleClickTime = .3f;

    /// <summary>How far from the first of two taps the second may be, in parts of the screen's height.</summary>
    const float SecondTapReach = .05f;

    readonly Dictionary<int, PointerEvent> pointers = [];
    readonly List<RaycastHit> hits = [];

    /// <summary>Set before anything of the module is called.</summary>
    protected internal EventSystem EventSystem { get; internal set; } = null!;

    /// <summary>Whether the platform has what the module reads.</summary>
    protected internal virtual bool IsSupported => true;

    /// <summary>Whether its input was used just now, so that it takes over from another module.</summary>
    protected internal virtual bool ShouldActivate => IsActiveAndEnabled;

    /// <summary>Called each frame, also while another module works.</summary>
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
        // A button that is gone would keep its whole scene in memory until the next press.
        pointer!.LastPressed = pointer.LastPressed.IfAlive();
        // Nobody knows when in a very long frame a tap came: perhaps right after the one before.
        float now = World.Time.UnscaledNow - Math.Max(0, World.Time.UnscaledDelta - World.Time.MaximumDelta);
        if (pointer.LastTap is { } tap)
            pointer.LastTap = now < tap.Time + PointerEvent.SecondTapTime ? tap with { Taker = tap.Taker.IfAlive() } : null;
        return pointer;
    }

    /// <summary>The frontmost thing under a pixel.</summary>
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
        pointer.Press = pointer.Current;
        if (UIEvents.FindHandler<ISelectHandler>(target) != EventSystem.Selected) EventSystem.Select(null);

        var pressed = UIEvents.SendUp<IPointerDownHandler, PointerEvent>(target, pointer, static (handler, e) => handler.PointerDown(e))
            ?? UIEvents.FindHandler<IPointerClickHandler>(target, pointer.Button);
        if (IsMeantForAnother(pointer, pressed)) pointer.IsEligibleForClick = false;
        float now = World.Time.UnscaledNow;
        pointer.ClickCount = pressed == pointer.LastPressed && now - pointer.ClickTime < DoubleClickTime ? pointer.ClickCount + 1 : 1;
        (pointer.Pressed, pointer.LastPressed, pointer.ClickTime) = (pressed, pressed, now);
        pointer.Dragged = UIEvents.FindHandler<IDragHandler>(target, pointer.Button);
        UIEvents.Send<IPotentialDragHandler, PointerEvent>(pointer.Dragged, pointer, static (handler, e) => handler.DragIsPossible(e));
    }

    protected void Release(PointerEvent pointer)
    {
        var target = pointer.Current?.Object;
        if (pointer is { IsEligibleForClick: true, IsDragging: false, Pressed: { } pressed } && pressed == FindTapTarget(target, pointer.Button))
            pointer.LastTap = new(pressed, pointer.PressPosition, World.Time.UnscaledNow);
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
        pointer.Press = null;
    }

    /// <summary>Whoever was pressed or dragged hears the end, but no click or drop comes of it.</summary>
    protected void Cancel(PointerEvent pointer)
    {
        pointer.Current = null;
        Release(pointer);
        Hover(pointer, null);
    }

    /// <summary>Begins a drag once the finger has strayed far enough, and goes on with it. A press elsewhere loses its click.</summary>
    protected void Drag(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.PressPosition;
        float threshold = Math.Max(1, EventSystem.DragThreshold), length = way.Length();
        pointer.HasStrayed |= length >= threshold;
        if (!pointer.Dragged.IsAlive() || pointer.Delta == Vector2.Zero) return;
        if (!pointer.IsDragging)
        {
            if (pointer.UsesDragThreshold && !pointer.HasStrayed) return;
            pointer.IsDragging = true;
            pointer.LastTap = null;
            pointer.DragStart = pointer.UsesDragThreshold && length > threshold ? pointer.PressPosition + way * threshold / length : pointer.Position;
            UIEvents.Send<IBeginDragHandler, PointerEvent>(pointer.Dragged, pointer, static (handler, e) => handler.DragBegan(e));
        }
        if (pointer.Pressed != pointer.Dragged) pointer.CancelPress();
        UIEvents.Send<IDragHandler, PointerEvent>(pointer.Dragged, pointer, static (handler, e) => handler.Dragged(e));
    }

    /// <summary>The second half of a double tap isn't for what has come to the place of the first one meanwhile.</summary>
    bool IsMeantForAnother(PointerEvent pointer, SceneObject? pressed) =>
        pointer.LastTap is { } tap && pressed != tap.Taker && IsNear(tap, pointer.Position) && pressed == FindTapTarget(Raycast(tap.Position)?.Object, pointer.Button);

    bool IsNear(Tap tap, Vector2 pixel) => Vector2.Distance(tap.Position, pixel) < World.Screen.Height * SecondTapReach;

    static SceneObject? FindTapTarget(SceneObject? target, PointerButton button) =>
        UIEvents.FindHandler<IPointerDownHandler>(target, button) ?? UIEvents.FindHandler<IPointerClickHandler>(target, button);

    /// <summary>Tells objects that the pointer came over them, or left; parents of the new object count as entered too.</summary>
    protected static void Hover(PointerEvent pointer, SceneObject? target)
    {
        if (pointer.Entered == target && target.IsAlive()) return;
        for (int i = 0; i < pointer.Hovered.Count; i++)
        {
            var left = pointer.Hovered[i];
            if (target != null && left.IsAlive() && target.Transform.IsChildOf(left.Transform)) continue;
            pointer.Hovered.RemoveAt(i--);
            UIEvents.Send<IPointerExitHandler, PointerEvent>(left, pointer, static (handler, e) => handler.PointerExited(e));
        }
        pointer.Entered = target;
        for (var at = target; at != null; at = at.Transform.Parent?.Object)
        {
            if (pointer.Hovered.Contains(at)) continue;
            pointer.Hovered.Add(at);
            UIEvents.Send<IPointerEnterHandler, PointerEvent>(at, pointer, static (handler, e) => handler.PointerEntered(e));
        }
    }
}
