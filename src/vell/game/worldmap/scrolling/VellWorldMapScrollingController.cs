using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>
/// Scrolls along the path of nodes: with the finger, with momentum after a flick, and automatically to a node where something happens. Pulling beyond
/// an end leads to the next planet if the way there is open. Distances are in world units and times in seconds.
/// </summary>
public sealed partial class VellWorldMapScrollingController : VantrelInitializableBehaviour, IZoneTransitions
{
    /// <summary>How far beyond an end of the path the player has to pull to reach another planet.</summary>
    const float kOffsetBuffer = 1.5f;

    /// <summary>How far before an end of the path the arrows to the next planet appear.</summary>
    const float kShowIndicatorInsetBuffer = 1;

    /// <summary>The fraction of the speed that is left after a second.</summary>
    const float kDragSlideFriction = .1f;

    /// <summary>How quickly the remembered speed decays while the finger is down.</summary>
    const float kDragAccumSlideVelSmoothTime = .1f;

    /// <summary>The fraction of the finger's speed with which the map continues to slide.</summary>
    const float Momentum = .87f;

    /// <summary>The fraction of a movement that has an effect beyond the ends of the path.</summary>
    const float RubberBand = .5f;
    const float ReturnTime = .05f, RestingSpeed = .005f, ArrivalDistance = .01f, MaxAutoScrollSpeed = 20;

    [Inject] readonly VellWorldMapBackgroundController backgroundController = null!;
    [Inject] readonly IWorldMapCameraHandleProvider cameraProvider = null!;
    [Inject] readonly IWorldMapStructureProvider worldMap = null!;
    [Inject] readonly ProgressionMapArea nodeLayoutContainer = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly ProgressionMapPanel uiPanel = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;

    readonly DiscernibleStruct<bool> isScrolling = new(false);
    Rect dragArea;
    float currentOffsetX, newDeltaX, autoScrollTargetOffsetX;

    /// <summary>The remembered speed of the drag, with which the map continues to slide.</summary>
    float dragAccumSlideVel;

    /// <summary>Intermediate values of <see cref="SpringDamping"/>.</summary>
    float dragAccumSlideVelSmoothVel, slideToDragAreaExtentsSmoothVel;
    bool isDragging, isFirstMove;
    Deferred? promiseAutoScrolling;

    public IDiscernibleValue<bool> IsScrolling => isScrolling;
    public float DragAreaMinX => dragArea.X;
    public float DragAreaMaxX => dragArea.Right;

    /// <summary>0 at the first node, 1 at the last.</summary>
    public float Progress => OffsetToT(currentOffsetX);

    /// <summary>Converts a position to a fraction of the path, between 0 and 1.</summary>
    public float OffsetToT(float offsetX) => dragArea.Width <= 0 ? 0 : Math.Clamp((offsetX - DragAreaMinX) / dragArea.Width, 0, 1);

    public void StartDrag()
    {
        if (promiseAutoScrolling != null) return;
        ResetDragVars();
        isDragging = isFirstMove = true;
        isScrolling.UpdateValue(true);
    }

    /// <param name="deltaX">The distance to scroll, which is opposite to the finger's movement.</param>
    /// <param name="isLifted">Whether the finger was lifted since the last frame. It is unknown when, so the remembered speed isn't reduced.</param>
    public void TouchDrag(float deltaX, bool isLifted)
    {
        if (!isDragging) return;
        newDeltaX = deltaX;
        // The remembered speed decays before the new one is compared with it. If it decayed afterwards, a long frame would cost a flick a quarter of its speed.
        if (!isLifted)
        {
            dragAccumSlideVel = SpringDamping.SmoothFloat(
                dragAccumSlideVel, 0, ref dragAccumSlideVelSmoothVel, kDragAccumSlideVelSmoothTime, SpringDamping.NoSpeedLimit, World.Time.Delta);
        }
        // The highest speed counts. The first movement may have begun in the previous frame: its speed may be underestimated, but never overestimated.
        float seconds = World.Time.UnscaledDelta + (isFirstMove ? World.Time.UnscaledDeltaBefore : 0);
        isFirstMove = false;
        float velocity = seconds > 0 ? Momentum * deltaX / seconds : 0;
        if (MathF.Abs(velocity) > MathF.Abs(dragAccumSlideVel)) dragAccumSlideVel = velocity;
    }

    public void EndDrag() => isDragging = false;

    public IPromise AutoScrollTo(VellMapNode node) => AutoScrollTo(nodeLayoutContainer.GetNodeWorldX(node));

    /// <summary>Resolves on arrival, or when the map goes somewhere else instead.</summary>
    /// <param name="safeX">The target. It may lie outside the area to which the map can be dragged, and is then clamped.</param>
    public IPromise AutoScrollTo(float safeX)
    {
        EndAutoScroll();
        var promise = promiseAutoScrolling = new();
        isScrolling.UpdateValue(true);
        promise.Always(() =>
        {
            promiseAutoScrolling = null;
            isScrolling.UpdateValue(false);
        });
        ResetDragVars();
        autoScrollTargetOffsetX = ClampToDragArea(safeX);
        return promise;
    }

    public void SnapTo(VellMapNode node) => SnapTo(nodeLayoutContainer.GetNodeWorldX(node));

    /// <param name="safeX">The target, clamped in the same way.</param>
    public void SnapTo(float safeX)
    {
        EndAutoScroll();
        ResetDragVars();
        SetScrollPosition(safeX, clampToDragArea: true);
    }

    public void SetScrollPosition(float desiredOffsetX, bool clampToDragArea)
    {
        currentOffsetX = clampToDragArea ? ClampToDragArea(desiredOffsetX) : desiredOffsetX;
        float start = DragAreaMinX + kShowIndicatorInsetBuffer, end = DragAreaMaxX - kShowIndicatorInsetBuffer;
        const float FullPull = kShowIndicatorInsetBuffer + kOffsetBuffer;
        if (currentOffsetX < start) uiPanel.ZoneIndicators.SetPreviousZoneIndicatorVisible((start - currentOffsetX) / FullPull);
        else if (currentOffsetX > end) uiPanel.ZoneIndicators.SetNextZoneIndicatorVisible((currentOffsetX - end) / FullPull);
        else HideIndicators();
        var camera = cameraProvider.NodeCameraHandle;
        camera.MoveTo(new(currentOffsetX, 0, camera.viewRect.Position.Z));
    }

    public void ResetDragVars()
    {
        isDragging = false;
        (newDeltaX, dragAccumSlideVel, dragAccumSlideVelSmoothVel, slideToDragAreaExtentsSmoothVel) = (0, 0, 0, 0);
    }

    /// <summary>
    /// Lets a tap on the arrows at an end of the path have the same effect as pulling. Returns false if there are no such arrows at this pixel.
    /// </summary>
    public bool TryTapArrows(Vector2 pixel)
    {
        if (isTransitioning || actionQueue.IsExecuting || actionQueue.HasPending) return false;
        if (uiPanel.ZoneIndicators.previousZoneIndicator.IsOpenAt(pixel)) QueueAdvance("advance_prev_zone", forward: false);
        else if (uiPanel.ZoneIndicators.nextZoneIndicator.IsOpenAt(pixel)) QueueAdvance("advance_next_zone", forward: true);
        else return false;
        return true;
    }

    protected override void InitializedThenEnabled() => signalBus.Subscribe<NodeSelectedSignal>(GoToSelected);
    protected override void Deactivated() => signalBus.Unsubscribe<NodeSelectedSignal>(GoToSelected);

    protected override void Frame()
    {
        if (isTransitioning || currentZone == null) return;
        if (promiseAutoScrolling != null) ContinueAutoScroll();
        else if (isDragging) Drag();
        else Slide();
    }

    void GoToSelected(NodeSelectedSignal signal)
    {
        SetScrollPosition(signal.nodeView.PlanePosition.X, clampToDragArea: true);
        backgroundController.Focus(signal.deferredNodeDeselectionReason);
    }

    void ContinueAutoScroll()
    {
        float distance = MathF.Abs(autoScrollTargetOffsetX - currentOffsetX);
        if (distance < ArrivalDistance)
        {
            SetScrollPosition(autoScrollTargetOffsetX, clampToDragArea: true);
            EndAutoScroll();
            return;
        }
        float smoothTime = MathF.Max(.05f * distance, .2f);
        SetScrollPosition(SpringDamping.SmoothFloat(currentOffsetX, autoScrollTargetOffsetX, ref dragAccumSlideVelSmoothVel,
            smoothTime, MaxAutoScrollSpeed, World.Time.Delta), clampToDragArea: true);
    }

    void Drag()
    {
        float desired = currentOffsetX + newDeltaX;
        newDeltaX = 0;
        if (desired >= DragAreaMinX && desired <= DragAreaMaxX)
        {
            SetScrollPosition(desired, clampToDragArea: true);
            return;
        }
        SetScrollPosition(ApplyRubberBand(desired), clampToDragArea: false);
        // A finger that was already down when the map started to show something keeps pulling. Without this check, each frame would add another journey.
        if (actionQueue.IsExecuting || actionQueue.HasPending) return;
        if (currentOffsetX < DragAreaMinX - kOffsetBuffer && uiPanel.ZoneIndicators.IsPreviousZoneIndicatorEnabled) QueueAdvance("advance_prev_zone", forward: false);
        else if (currentOffsetX > DragAreaMaxX + kOffsetBuffer && uiPanel.ZoneIndicators.IsNextZoneIndicatorEnabled) QueueAdvance("advance_next_zone", forward: true);
    }

    void Slide()
    {
        float x = currentOffsetX;
        if (x != ClampToDragArea(x))
            x = SpringDamping.SmoothFloat(x, ClampToDragArea(x), ref slideToDragAreaExtentsSmoothVel, ReturnTime, SpringDamping.NoSpeedLimit, World.Time.Delta);
        if (MathF.Abs(dragAccumSlideVel) > RestingSpeed)
        {
            x = ApplyRubberBand(x + dragAccumSlideVel * World.Time.UnscaledDelta);
            dragAccumSlideVel *= MathF.Pow(kDragSlideFriction, World.Time.UnscaledDelta);
        }
        else if (isScrolling.Current)
        {
            dragAccumSlideVel = 0;
            isScrolling.UpdateValue(false);
        }
        // Also needed at rest: the way to the next planet may have been opened in the meantime, and its arrows show how far the map is pulled.
        SetScrollPosition(x, clampToDragArea: false);
    }

    /// <summary>Shortens all movements beyond the ends.</summary>
    float ApplyRubberBand(float desired)
    {
        float end = ClampToDragArea(desired);
        if (desired == end) return desired;
        float currentPull = desired < end ? MathF.Min(currentOffsetX - end, 0) : MathF.Max(currentOffsetX - end, 0);
        return currentOffsetX + RubberBand * (desired - end - currentPull);
    }

    void QueueAdvance(string name, bool forward) =>
        actionQueue.Enqueue(SimplePrioritizedAction.ForPromise(name, actionQueue.PopNextNodeActionPriority(), () => AdvanceToNextZone(forward)));

    void EndAutoScroll() => promiseAutoScrolling?.Resolve();
    float ClampToDragArea(float x) => Math.Clamp(x, DragAreaMinX, MathF.Max(DragAreaMinX, DragAreaMaxX));

    void HideIndicators()
    {
        uiPanel.ZoneIndicators.SetPreviousZoneIndicatorHidden();
        uiPanel.ZoneIndicators.SetNextZoneIndicatorHidden();
    }
}
