namespace Vell.Engine;

/// <summary>
/// The module for touches and the mouse. Every finger is a pointer of its own, and the left mouse button counts as a finger. Escape and
/// Enter go to the selected object.
/// </summary>
public sealed class TouchModule : InputModule
{
    /// <summary>The pointer for the mouse wheel. The numbers of fingers aren't negative.</summary>
    const int WheelPointerId = -1;

    readonly UIEvent uiEvent = new();

    protected internal override void Process()
    {
        SendKeys();
        var input = World.Input;
        for (int i = 0; i < input.Touches.Count; i++)
        {
            var touch = input.Touches[i];
            var pointer = GetPointer(touch.Id, out bool isNew);
            pointer.Delta = isNew ? Vector2.Zero : touch.Position - pointer.Position;
            pointer.Position = touch.Position;
            pointer.Current = Raycast(touch.Position);
            Hover(pointer, pointer.Current?.Object);
            if (touch.Phase == TouchPhase.Began) Press(pointer);
            Drag(pointer);
            if (touch.Phase == TouchPhase.Canceled) Cancel(pointer);
            if (touch.Phase != TouchPhase.Ended) continue;
            Release(pointer);
            Hover(pointer, null);
        }
        if (input.Scroll == Vector2.Zero) return;
        var wheel = GetPointer(WheelPointerId, out _);
        (wheel.Position, wheel.ScrollDelta, wheel.Current) = (input.PointerPosition, input.Scroll, Raycast(input.PointerPosition));
        UIEvents.SendUp<IScrollHandler, PointerEvent>(wheel.Current?.Object, wheel, static (handler, e) => handler.Scrolled(e));
    }

    void SendKeys()
    {
        if (EventSystem.Selected is not { } selected) return;
        uiEvent.Reset();
        UIEvents.Send<IUpdateSelectedHandler, UIEvent>(selected, uiEvent, static (handler, e) => handler.SelectedFrame(e));
        if (!EventSystem.SendsNavigation || uiEvent.IsUsed) return;
        if (World.Input.KeysPressed.Contains(Key.Enter))
            UIEvents.Send<ISubmitHandler, UIEvent>(selected, uiEvent, static (handler, e) => handler.Submitted(e));
        if (World.Input.KeysPressed.Contains(Key.Escape))
            UIEvents.Send<ICancelHandler, UIEvent>(selected, uiEvent, static (handler, e) => handler.Canceled(e));
    }
}
