namespace Vell.Engine;

/// <summary>
/// A view that scrolls content larger than itself. The content follows the finger, glides on when it is released, and springs back at its
/// ends. Only the children of the content that can be seen are drawn. Drags and the wheel work wherever a graphic on this object or below
/// it is touched.
/// </summary>
public sealed class ScrollView : Component, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    /// <summary>The fraction of the speed that is left after a second.</summary>
    const float RemainingSpeed = .135f;

    /// <summary>The time in which content springs back to its end, in seconds.</summary>
    const float SpringTime = .1f;

    /// <summary>The longest time for which the movement is computed in one step, in seconds.</summary>
    const float MaxStep = .02f;

    /// <summary>How far the content moves for one notch of the mouse wheel.</summary>
    const float WheelStep = 190;

    /// <summary>How fast the wheel moves the content: the units per second for each unit that is left to move.</summary>
    const float WheelRate = 16;

    /// <summary>How long the content moves after a notch of the mouse wheel, in seconds.</summary>
    const float WheelTime = .35f;

    /// <summary>The speed below which a tap on moving content counts, in units per second.</summary>
    const float MaxTapSpeed = 100;

    /// <summary>How far a finger may slip while it counts as resting, in units. In a small window, a pixel is up to four units wide.</summary>
    const float MaxSlip = 10;

    /// <summary>How long a finger has to rest, in seconds, so that the content doesn't glide on when it lifts.</summary>
    const float RestTime = .07f;

    /// <summary>How far children may reach beyond their rectangles, with glows and badges.</summary>
    const float Margin = 120;

    [Authored] public UIRect? Content;

    /// <summary>The visible area; null for the object's own rectangle.</summary>
    [Authored] public UIRect? Viewport;
    [Authored] public bool Horizontal;
    [Authored] public bool Vertical = true;

    /// <summary>Whether the content can be dragged beyond its ends. If not, it stops there abruptly.</summary>
    [Authored] public bool IsElastic = true;

    Vector2 lastPosition, dragStart, contentStart;

    /// <summary>How far the content still has to move because of the mouse wheel.</summary>
    Vector2 wheelDistance;
    float lastWheelTurn = float.NegativeInfinity;

    /// <summary>The pointer that drags the content; null if there is none.</summary>
    int? finger;

    /// <summary>The content's position when the finger came to rest, and for how long the finger has been resting, in seconds.</summary>
    Vector2 restingPosition;
    float restingSeconds;

    public bool IsDragging => finger != null;

    /// <summary>Whether the player is moving the content, with a finger or with the mouse wheel, even if it has already reached its end.</summary>
    public bool IsScrolling => IsDragging || World.Time.UnscaledNow - lastWheelTurn < WheelTime;

    /// <summary>Whether the player is moving the content, or it is still gliding.</summary>
    public bool IsMoving => IsScrolling || Velocity.Length() > .01f;

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Raised when the content has moved since the last frame.</summary>
    public event Action? OnMoved;

    /// <summary>
    /// The scroll position: 1 is the top, 0 the bottom. It lies beyond them while the content is dragged past its end. Content that fits is
    /// at 1.
    /// </summary>
    public float VerticalPosition
    {
        get
        {
            var (view, content) = Areas;
            float hiddenHeight = content.Height - view.Height;
            return hiddenHeight <= 0 ? 1 : (view.Y - content.Y) / hiddenHeight;
        }
        set
        {
            var (view, content) = Areas;
            Move(new(0, view.Y - content.Y - value * (content.Height - view.Height)));
        }
    }

    /// <summary>Stops all movement.</summary>
    public void StopMovement() => Velocity = wheelDistance = Vector2.Zero;

    /// <summary>The visible part of the content with a margin around it, in the content's units.</summary>
    internal Rect? Window
    {
        get
        {
            if (!Content.IsAlive()) return null;
            var view = View.Rect;
            var scale = Content.LocalScale;
            if (scale.X <= 0 || scale.Y <= 0) return null;
            var corner = (view.Min - ContentPosition) / new Vector2(scale.X, scale.Y);
            var size = view.Size / new Vector2(scale.X, scale.Y);
            return new(corner.X - Margin, corner.Y - Margin, size.X + Margin * 2, size.Y + Margin * 2);
        }
    }

    internal static bool IsInside(in Rect window, Transform child)
    {
        if (child is not UIRect rect) return true;
        var (position, area, scale) = (rect.LocalPosition, rect.Rect, rect.LocalScale);
        return position.X + area.Right * scale.X > window.X && position.X + area.X * scale.X < window.Right
            && position.Y + area.Top * scale.Y > window.Y && position.Y + area.Y * scale.Y < window.Top;
    }

    public void DragIsPossible(PointerEvent pointer)
    {
        // A tap that stops moving content isn't meant for the row under the finger.
        if ((Velocity + wheelDistance * WheelRate).Length() > MaxTapSpeed) pointer.CancelPress();
        StopMovement();
    }

    public void DragBegan(PointerEvent pointer)
    {
        if (TryPassToParent(pointer) || finger != null || pointer.PressCamera is not { } camera || !Content.IsAlive()) return;
        if (View.LocalPoint(pointer.DragStart, camera) is not { } point) return;
        finger = pointer.PointerId;
        (dragStart, contentStart, restingPosition, restingSeconds) = (point, ContentPosition, ContentPosition, 0);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (finger != pointer.PointerId || View.LocalPoint(pointer) is not { } point || !Content.IsAlive()) return;
        ContentPosition = contentStart + AlongOwnAxes(point - dragStart);
        var returnOffset = ReturnOffset;
        ContentPosition += returnOffset;
        // Beyond its ends, elastic content follows the finger less and less.
        if (IsElastic) ContentPosition -= new Vector2(Elastic.RubberBand(returnOffset.X, View.Rect.Width), Elastic.RubberBand(returnOffset.Y, View.Rect.Height));
    }

    public void DragEnded(PointerEvent pointer)
    {
        if (finger != pointer.PointerId) return;
        finger = null;
        // In a long frame, a finger may move and lift at once. Without that movement, a quick flick would be lost. Small movements are
        // ignored, because a resting finger may slip.
        var speed = MeasureVelocity(World.Time.UnscaledDelta);
        if (pointer.Delta.Length() > EventSystem.Current?.DragThreshold && speed.LengthSquared() > Velocity.LengthSquared()) Velocity = speed;
    }

    public void Scrolled(PointerEvent pointer)
    {
        var scroll = pointer.ScrollDelta;
        // An ordinary wheel also scrolls a view that is only horizontal.
        if (!Vertical && scroll.X == 0) scroll = new(-scroll.Y, 0);
        wheelDistance += AlongOwnAxes(new(-scroll.X, -scroll.Y)) * WheelStep;
        lastWheelTurn = World.Time.UnscaledNow;
        Velocity = Vector2.Zero;
        AdvanceWheel(World.Time.UnscaledDelta);
    }

    protected override void Activated()
    {
        if (!Content.IsAlive()) return;
        Content.Object.Scroll = this;
        lastPosition = ContentPosition;
    }

    protected override void Deactivated()
    {
        finger = null;
        StopMovement();
        if (Content.IsAlive() && Content.Object.Scroll == this) Content.Object.Scroll = null;
    }

    protected override void LateFrame()
    {
        if (!Content.IsAlive()) return;
        float seconds = World.Time.UnscaledDelta;
        if (seconds > 0)
        {
            if (IsDragging)
            {
                restingSeconds += seconds;
                if (Vector2.Distance(ContentPosition, restingPosition) > MaxSlip) (restingPosition, restingSeconds) = (ContentPosition, 0);
                Velocity = restingSeconds > RestTime ? Vector2.Zero : MeasureVelocity(seconds);
            }
            // Moves in small steps, because in one step a long frame would carry the content far beyond its end. After 10 seconds it rests
            // in any case, so the rest of a longer frame is left out, even if the computer was asleep for a week.
            else for (seconds = MathF.Min(seconds, 10); seconds > 0; seconds -= MaxStep) Coast(MathF.Min(seconds, MaxStep));
        }
        if (ContentPosition == lastPosition) return;
        lastPosition = ContentPosition;
        OnMoved?.Invoke();
    }

    /// <summary>Returns how fast the finger moves the content at the moment.</summary>
    Vector2 MeasureVelocity(float seconds)
    {
        if (!Content.IsAlive() || seconds <= 0) return Velocity;
        // The first movement may have begun at any time during the previous frame.
        if (Velocity == Vector2.Zero) seconds += World.Time.UnscaledDeltaBefore / 2;
        // Averages over about a tenth of a second.
        return Vector2.Lerp(Velocity, (ContentPosition - lastPosition) / seconds, Math.Min(1, seconds * 10));
    }

    void Coast(float seconds)
    {
        if (wheelDistance != Vector2.Zero) AdvanceWheel(seconds);
        var returnOffset = ReturnOffset;
        if (returnOffset == Vector2.Zero && Velocity == Vector2.Zero) return;
        var velocity = Velocity;
        var position = ContentPosition;
        position.X = Coast(position.X, returnOffset.X, ref velocity.X, seconds);
        position.Y = Coast(position.Y, returnOffset.Y, ref velocity.Y, seconds);
        (ContentPosition, Velocity) = (position, velocity);
        if (!IsElastic) ContentPosition += ReturnOffset;
    }

    static float Coast(float position, float returnOffset, ref float velocity, float seconds)
    {
        if (returnOffset != 0)
        {
            Elastic.Spring(ref position, ref velocity, position + returnOffset, seconds, SpringTime, closeEnough: .05f);
            return position;
        }
        velocity *= MathF.Pow(RemainingSpeed, seconds);
        if (MathF.Abs(velocity) < 1) velocity = 0;
        return position + velocity * seconds;
    }

    /// <summary>Moves the content by a part of the distance that the wheel has requested.</summary>
    void AdvanceWheel(float seconds)
    {
        var step = wheelDistance * (1 - MathF.Exp(-WheelRate * seconds));
        if (wheelDistance.LengthSquared() < 1) step = wheelDistance;
        wheelDistance -= step;
        ContentPosition += step;
        var returnOffset = ReturnOffset;
        if (returnOffset == Vector2.Zero) return;
        ContentPosition += returnOffset;
        wheelDistance = Vector2.Zero;
    }

    /// <summary>Passes a drag across this view's direction on to the scroll view around it, if there is one.</summary>
    bool TryPassToParent(PointerEvent pointer)
    {
        if (Horizontal == Vertical) return false;
        var offset = pointer.Position - pointer.PressPosition;
        if (MathF.Abs(offset.X) > MathF.Abs(offset.Y) == Horizontal) return false;
        if (UIEvents.FindHandler<IDragHandler>(Transform.Parent?.Object) is not { } outer) return false;
        pointer.Dragged = outer;
        UIEvents.Send<IBeginDragHandler, PointerEvent>(outer, pointer, static (handler, e) => handler.DragBegan(e));
        return true;
    }

    UIRect View => Viewport.IsAlive() ? Viewport : Object.GetOrCreateRect();

    /// <summary>The position of the content's pivot, in the viewport's units.</summary>
    Vector2 ContentPosition
    {
        get => new(Content!.LocalPosition.X, Content.LocalPosition.Y);
        set => Content!.LocalPosition = new(value, Content.LocalPosition.Z);
    }

    void Move(Vector2 offset)
    {
        if (Content.IsAlive() && offset != Vector2.Zero) ContentPosition += offset;
    }

    /// <summary>
    /// The viewport and the content, in the viewport's units. Content that is smaller counts as filling it from the upper left corner.
    /// </summary>
    (Rect View, Rect Content) Areas
    {
        get
        {
            var view = View.Rect;
            if (!Content.IsAlive()) return (view, view);
            var (area, scale) = (Content.Rect, Content.LocalScale);
            float left = ContentPosition.X + area.X * scale.X, top = ContentPosition.Y + area.Top * scale.Y;
            float width = Math.Max(view.Width, area.Width * scale.X), height = Math.Max(view.Height, area.Height * scale.Y);
            return (view, new(left, top - height, width, height));
        }
    }

    /// <summary>The movement that would bring the content back to its ends.</summary>
    Vector2 ReturnOffset
    {
        get
        {
            var (view, content) = Areas;
            return AlongOwnAxes(new(Gap(view.X, view.Right, content.X, content.Right), Gap(view.Y, view.Top, content.Y, content.Top)));
        }
    }

    /// <summary>Returns the movement that brings content back to the ends of the view along one axis; 0 if it is within them.</summary>
    static float Gap(float from, float to, float contentFrom, float contentTo)
    {
        const float Rounding = .01f;
        if (contentFrom > from + Rounding) return from - contentFrom;
        return contentTo < to - Rounding ? to - contentTo : 0;
    }

    Vector2 AlongOwnAxes(Vector2 vector) => new(Horizontal ? vector.X : 0, Vertical ? vector.Y : 0);
}
