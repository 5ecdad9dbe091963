namespace Vell.Engine;

/// <summary>
/// A window onto something larger. It follows the finger, glides on when let go and springs back at the ends. Only the content's children
/// that can be seen are drawn. It takes drags and the wheel wherever a graphic on or below its object is touched.
/// </summary>
public sealed class ScrollView : Component, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    /// <summary>The part of the speed that is left after a second.</summary>
    const float Glide = .135f;
    const float SpringTime = .1f, LongestStep = .02f, WheelStep = 190, WheelHaste = 16, NearlyStill = 100;

    /// <summary>How far children may reach beyond their rectangles, with glows and badges.</summary>
    const float Margin = 120;

    [Authored] public UIRect? Content;

    /// <summary>The window; null: the own rectangle.</summary>
    [Authored] public UIRect? Viewport;
    [Authored] public bool Horizontal;
    [Authored] public bool Vertical = true;

    /// <summary>Off: it stops dead at the ends.</summary>
    [Authored] public bool IsElastic = true;

    Vector2 lastPosition, wheelLeft, dragStart, contentStart;
    int? finger;

    public bool IsDragging => finger != null;

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }

    public event Action? OnDragBegan;
    public event Action? OnDragEnded;

    /// <summary>The content stands elsewhere than in the last frame.</summary>
    public event Action? OnMoved;

    /// <summary>1 is the top, 0 the bottom; beyond both while the content is stretched. Content that fits stands at 1.</summary>
    public float VerticalPosition
    {
        get
        {
            var (seen, content) = Areas;
            float hidden = content.Height - seen.Height;
            return hidden <= 0 ? 1 : (seen.Y - content.Y) / hidden;
        }
        set
        {
            var (seen, content) = Areas;
            Move(new(0, seen.Y - content.Y - value * (content.Height - seen.Height)));
        }
    }

    /// <summary>Stops all movement.</summary>
    public void StopMovement() => Velocity = wheelLeft = Vector2.Zero;

    /// <summary>The part of the content that shows, in the content's units.</summary>
    internal Rect? Window
    {
        get
        {
            if (!Content.IsAlive()) return null;
            var view = View.Rect;
            var scale = Content.LocalScale;
            if (scale.X <= 0 || scale.Y <= 0) return null;
            var corner = (view.Min - Place) / new Vector2(scale.X, scale.Y);
            var size = view.Size / new Vector2(scale.X, scale.Y);
            return new(corner.X - Margin, corner.Y - Margin, size.X + Margin * 2, size.Y + Margin * 2);
        }
    }

    internal static bool IsInside(in Rect window, Transform child)
    {
        if (child is not UIRect rect) return true;
        var (place, area, scale) = (rect.LocalPosition, rect.Rect, rect.LocalScale);
        return place.X + area.Right * scale.X > window.X && place.X + area.X * scale.X < window.Right
            && place.Y + area.Top * scale.Y > window.Y && place.Y + area.Y * scale.Y < window.Top;
    }

    public void DragIsPossible(PointerEvent pointer)
    {
        // A tap on what rushes past means no row of it.
        if ((Velocity + wheelLeft * WheelHaste).Length() > NearlyStill) pointer.CancelPress();
        StopMovement();
    }

    public void DragBegan(PointerEvent pointer)
    {
        if (TryPassToParent(pointer) || finger != null || pointer.PressCamera is not { } camera || !Content.IsAlive()) return;
        if (View.LocalPoint(pointer.DragStart, camera) is not { } point) return;
        finger = pointer.PointerId;
        (dragStart, contentStart) = (point, Place);
        OnDragBegan?.Invoke();
    }

    public void Dragged(PointerEvent pointer)
    {
        if (finger != pointer.PointerId || View.LocalPoint(pointer) is not { } point || !Content.IsAlive()) return;
        Place = contentStart + AlongOwnAxes(point - dragStart);
        var outside = Outside;
        Place += outside;
        if (IsElastic) Place -= new Vector2(Elastic.RubberBand(outside.X, View.Rect.Width), Elastic.RubberBand(outside.Y, View.Rect.Height));
    }

    public void DragEnded(PointerEvent pointer)
    {
        if (finger != pointer.PointerId) return;
        finger = null;
        // In a long frame a finger moves on and lifts: without that way a quick flick would be none. One that has rested may slip a little.
        var speed = Measure(World.Time.UnscaledDelta);
        if (pointer.Delta.Length() > EventSystem.Current?.DragThreshold && speed.LengthSquared() > Velocity.LengthSquared()) Velocity = speed;
        OnDragEnded?.Invoke();
    }

    public void Scrolled(PointerEvent pointer)
    {
        var turn = pointer.ScrollDelta;
        if (!Vertical && turn.X == 0) turn = new(-turn.Y, 0);
        wheelLeft += AlongOwnAxes(new(-turn.X, -turn.Y)) * WheelStep;
        Velocity = Vector2.Zero;
        Roll(World.Time.UnscaledDelta);
    }

    protected override void Activated()
    {
        if (!Content.IsAlive()) return;
        Content.Object.Scroll = this;
        lastPosition = Place;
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
            if (IsDragging) Velocity = Measure(seconds);
            // At one go a long frame would carry it far beyond its end. It rests long before the last second, also if the computer has slept for a week.
            else for (seconds = MathF.Min(seconds, 10); seconds > 0; seconds -= LongestStep) Coast(MathF.Min(seconds, LongestStep));
        }
        if (Place == lastPosition) return;
        lastPosition = Place;
        OnMoved?.Invoke();
    }

    /// <summary>How fast the finger moves it by now.</summary>
    Vector2 Measure(float seconds)
    {
        if (!Content.IsAlive() || seconds <= 0) return Velocity;
        if (Velocity == Vector2.Zero) seconds += World.Time.UnscaledDeltaBefore / 2;
        return Vector2.Lerp(Velocity, (Place - lastPosition) / seconds, Math.Min(1, seconds * 10));
    }

    void Coast(float seconds)
    {
        if (wheelLeft != Vector2.Zero) Roll(seconds);
        var outside = Outside;
        if (outside == Vector2.Zero && Velocity == Vector2.Zero) return;
        var velocity = Velocity;
        var place = Place;
        place.X = Coast(place.X, outside.X, ref velocity.X, seconds);
        place.Y = Coast(place.Y, outside.Y, ref velocity.Y, seconds);
        (Place, Velocity) = (place, velocity);
        if (!IsElastic) Place += Outside;
    }

    static float Coast(float place, float outside, ref float velocity, float seconds)
    {
        if (outside != 0)
        {
            Elastic.Spring(ref place, ref velocity, place + outside, seconds, SpringTime, closeEnough: .05f);
            return place;
        }
        velocity *= MathF.Pow(Glide, seconds);
        if (MathF.Abs(velocity) < 1) velocity = 0;
        return place + velocity * seconds;
    }

    /// <summary>Moves by a part of what the wheel has asked for.</summary>
    void Roll(float seconds)
    {
        var step = wheelLeft * (1 - MathF.Exp(-WheelHaste * seconds));
        if (wheelLeft.LengthSquared() < 1) step = wheelLeft;
        wheelLeft -= step;
        Place += step;
        var outside = Outside;
        if (outside == Vector2.Zero) return;
        Place += outside;
        wheelLeft = Vector2.Zero;
    }

    /// <summary>A drag across the own direction belongs to the view around this one, if there is one.</summary>
    bool TryPassToParent(PointerEvent pointer)
    {
        if (Horizontal == Vertical) return false;
        var way = pointer.Position - pointer.PressPosition;
        if (MathF.Abs(way.X) > MathF.Abs(way.Y) == Horizontal) return false;
        if (UIEvents.FindHandler<IDragHandler>(Transform.Parent?.Object) is not { } outer) return false;
        pointer.Dragged = outer;
        UIEvents.Send<IBeginDragHandler, PointerEvent>(outer, pointer, static (handler, e) => handler.DragBegan(e));
        return true;
    }

    UIRect View => Viewport.IsAlive() ? Viewport : Object.GetOrCreateRect();

    /// <summary>Of the content's pivot, in the window's units.</summary>
    Vector2 Place
    {
        get => new(Content!.LocalPosition.X, Content.LocalPosition.Y);
        set => Content!.LocalPosition = new(value, Content.LocalPosition.Z);
    }

    void Move(Vector2 way)
    {
        if (Content.IsAlive() && way != Vector2.Zero) Place += way;
    }

    /// <summary>Window and content in the window's units; content that is smaller counts as filling it from the upper left corner.</summary>
    (Rect Seen, Rect Content) Areas
    {
        get
        {
            var seen = View.Rect;
            if (!Content.IsAlive()) return (seen, seen);
            var (area, scale) = (Content.Rect, Content.LocalScale);
            float left = Place.X + area.X * scale.X, top = Place.Y + area.Top * scale.Y;
            float width = Math.Max(seen.Width, area.Width * scale.X), height = Math.Max(seen.Height, area.Height * scale.Y);
            return (seen, new(left, top - height, width, height));
        }
    }

    /// <summary>The way that would bring the content back to its ends.</summary>
    Vector2 Outside
    {
        get
        {
            var (seen, content) = Areas;
            return AlongOwnAxes(new(Gap(seen.X, seen.Right, content.X, content.Right), Gap(seen.Y, seen.Top, content.Y, content.Top)));
        }
    }

    static float Gap(float from, float to, float contentFrom, float contentTo)
    {
        const float Rounding = .01f;
        if (contentFrom > from + Rounding) return from - contentFrom;
        return contentTo < to - Rounding ? to - contentTo : 0;
    }

    Vector2 AlongOwnAxes(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
}
