namespace Vell.Framework.Presentation;

// Handles up to two touches, or the mouse.
public sealed partial class ScrollAgent
{
    const float DoubleClickSeconds = .3f, DoubleClickInches = .1f;

    readonly List<ContactInfo> currentTouches = [];
    readonly Dictionary<int, ScrollAgentClickInfo> lastClickTimes = [];

    /// <summary>A touch that may still become a drag. Until that is decided, the frame doesn't move.</summary>
    PointerEvent? potentialDrag;

    /// <summary>When that touch began. It identifies the touch, because the event object is reused.</summary>
    float potentialDragTime;

    /// <summary>Whether that touch has stopped a moving frame.</summary>
    bool hasStoppedFrame;

    /// <summary>In pixels of the screen.</summary>
    sealed class PositionDatum(Vector2 start)
    {
        public Vector2 InitialPosition = start, Position = start;
    }

    sealed class ContactInfo(int pointerId, Vector2 start, ScrollAgentTimestamp timestamp)
    {
        public readonly int PointerId = pointerId;

        /// <summary>
        /// The same position for zooming and for panning, but with separate starting points: if one of the two isn't permitted, its starting point
        /// follows the finger, so that there is no movement.
        /// </summary>
        public readonly PositionDatum MagnifyPosition = new(start), TranslatePosition = new(start);
        public readonly ScrollAgentTimestamp Timestamp = timestamp;
    }

    readonly record struct ScrollAgentClickInfo(float time, Vector2 position);

    /// <summary>Ends all touches. The frame stays where they have moved it.</summary>
    public void CancelCurrentTouches()
    {
        if (currentTouches.Count == 0) return;
        AbsorbTouchOffsets();
        currentTouches.Clear();
        UpdatePublicValues();
    }

    /// <summary>Gets the time at which the latest touch began to drag. Returns false if there is none.</summary>
    public bool TryGetTouchTimestamp(out ScrollAgentTimestamp result)
    {
        result = currentTouches.Count > 0 ? currentTouches[^1].Timestamp : default;
        return currentTouches.Count > 0;
    }

    public void PointerDown(PointerEvent pointer)
    {
        if (IsIgnored(pointer) || currentTouches.Count > 0) return;
        if (configService is not { UseDragThreshold: true }) pointer.UsesDragThreshold = false;
        OnClick?.Invoke(new(pointer.Position, IsDoubleClick: false, ScrollAgentClickResultType.PointerDown));
        Forward(pointer, static (handler, e) => handler.OnAgentPointerDown(e));
    }

    public void DragIsPossible(PointerEvent pointer)
    {
        if (IsIgnored(pointer) || currentTouches.Count > 1) return;
        Initialize();
        if (currentTouches.Count == 0) (potentialDrag, potentialDragTime, hasStoppedFrame) = (pointer, pointer.ClickTime, IsMoving);
        StopMovement();
        UpdatePublicValues();
        Forward(pointer, static (handler, e) => handler.OnAgentInitializePotentialDrag(e));
    }

    public void DragBegan(PointerEvent pointer)
    {
        if (IsIgnored(pointer) || currentTouches.Count > 1 || Find(pointer) != null) return;
        Initialize();
        AbsorbTouchOffsets();
        currentTouches.Add(new(pointer.PointerId, pointer.DragStart, new(World.Time.FrameCount, World.Time.UnscaledNow)));
        potentialDrag = null;
        UpdatePublicValues();
        Forward(pointer, static (handler, e) => handler.OnAgentBeginDrag(e));
    }

    public void Dragged(PointerEvent pointer)
    {
        if (IsIgnored(pointer) || Find(pointer) is not { } contact) return;
        var oldMidpoint = GetMidpoint(static touch => touch.TranslatePosition.Position);
        contact.MagnifyPosition.Position = contact.TranslatePosition.Position = pointer.Position;
        if (configService is { PermitZooming: false }) contact.MagnifyPosition.InitialPosition = pointer.Position;
        if (configService is { PermitPanning: false }) contact.TranslatePosition.InitialPosition = pointer.Position;
        else InsertVelocityInfo(oldMidpoint - GetMidpoint(static touch => touch.TranslatePosition.Position));
        UpdatePublicValues();
        Forward(pointer, static (handler, e) => handler.OnAgentDrag(e));
    }

    public void DragEnded(PointerEvent pointer)
    {
        if (IsIgnored(pointer) || Find(pointer) is not { } contact) return;
        AbsorbTouchOffsets();
        currentTouches.Remove(contact);
        if (currentTouches.Count == 0)
        {
            translateVelocity = Limits.ApplyAxisLocks(ComputeMeanVelocity(), Vector2.Zero);
            pendingVelocities.Clear();
            OnPlayerReleasedDrag?.Invoke(RestingPosition);
        }
        UpdatePublicValues();
        Forward(pointer, static (handler, e) => handler.OnAgentEndDrag(e));
    }

    public void PointerUp(PointerEvent pointer)
    {
        if (IsIgnored(pointer) || currentTouches.Count > 1) return;
        if (!pointer.HasStrayed) Click(pointer);
        Forward(pointer, static (handler, e) => handler.OnAgentPointerUp(e));
    }

    void Click(PointerEvent pointer)
    {
        float now = World.Time.UnscaledNow;
        bool isDouble = lastClickTimes.Remove(pointer.PointerId, out var lastClick) && now - lastClick.time < DoubleClickSeconds
            && World.Screen.ToInches(Vector2.Distance(lastClick.position, pointer.Position)) < DoubleClickInches;
        if (!isDouble) lastClickTimes[pointer.PointerId] = new(now, pointer.Position);
        OnClick?.Invoke(new(pointer.Position, isDouble, ScrollAgentClickResultType.PointerClick));
    }

    bool IsIgnored(PointerEvent pointer) => InputParadigm == ScrollAgentInputParadigm.Mouse && pointer.Button != PointerButton.Left;

    ContactInfo? Find(PointerEvent pointer)
    {
        foreach (var contact in currentTouches)
            if (contact.PointerId == pointer.PointerId) return contact;
        return null;
    }

    /// <summary>
    /// Adds the touches' movement to the base position and restarts them from there. Without this, the picture would jump when a touch is added
    /// or removed.
    /// </summary>
    void AbsorbTouchOffsets()
    {
        (baseMagnification, baseFramePosition) = ComputeUnclamped();
        foreach (var contact in currentTouches)
        {
            contact.MagnifyPosition.InitialPosition = contact.MagnifyPosition.Position;
            contact.TranslatePosition.InitialPosition = contact.TranslatePosition.Position;
        }
    }

    void Forward(PointerEvent pointer, Action<IScrollAgentInputHandler, PointerEvent> notify)
    {
        foreach (var handler in passThrus) notify(handler, pointer);
    }
}
