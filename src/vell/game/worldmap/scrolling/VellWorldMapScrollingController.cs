using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>
/// Moves along the path of nodes: with the finger, on by itself after a flick, and to a node that something happens at. A pull beyond
/// an end leads to the next planet when the way is free.
/// </summary>
public sealed partial class VellWorldMapScrollingController : VantrelInitializableBehaviour, IZoneTransitions
{
    /// <summary>How far beyond the last node a pull leads on.</summary>
    const float kOffsetBuffer = 1.5f;
    const float kShowIndicatorInsetBuffer = 1;

    /// <summary>What is left of the speed after a second.</summary>
    const float kDragSlideFriction = .1f;
    const float kDragAccumSlideVelSmoothTime = .1f;

    /// <summary>The part of the finger's speed with which the map slides on.</summary>
    const float Momentum = .87f;
    const float RubberBand = .5f, ReturnTime = .05f, Rest = .005f, Arrived = .01f, FastestGlide = 20;

    [Inject] readonly VellWorldMapBackgroundController backgroundController = null!;
    [Inject] readonly IWorldMapCameraHandleProvider cameraProvider = null!;
    [Inject] readonly IWorldMapStructureProvider worldMap = null!;
    [Inject] readonly ProgressionMapArea nodeLayoutContainer = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly ProgressionMapPanel uiPanel = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;

    readonly DiscernibleStruct<bool> isScrolling = new(false);
    Rect dragArea;
    float currentOffsetX, newDeltaX, dragAccumSlideVel, dragAccumSlideVelSmoothVel, slideToDragAreaExtentsSmoothVel, autoScrollTargetOffsetX;
    bool isDragging, isFirstMove;
    Deferred? promiseAutoScrolling;

    public IDiscernibleValue<bool> IsScrolling => isScrolling;
    public float DragAreaMinX => dragArea.X;
    public float DragAreaMaxX => dragArea.Right;

    /// <summary>From 0 at the first node to 1 at the last.</summary>
    public float Progress => OffsetToT(currentOffsetX);

    /// <summary>Clamped to the path, as a part of it.</summary>
    public float OffsetToT(float offsetX) => dragArea.Width <= 0 ? 0 : Math.Clamp((offsetX - DragAreaMinX) / dragArea.Width, 0, 1);

    public void StartDrag()
    {
        if (promiseAutoScrolling != null) return;
        ResetDragVars();
        isDragging = isFirstMove = true;
        isScrolling.UpdateValue(true);
    }

    /// <param name="deltaX">Against the finger.</param>
    /// <param name="isLifted">The finger has gone since the last frame. Nobody knows how soon, so what is remembered doesn't fade.</param>
    public void TouchDrag(float deltaX, bool isLifted)
    {
        if (!isDragging) return;
        newDeltaX = deltaX;
        // What is remembered fades before the new speed comes, not after it: in a long frame that would cost a flick a quarter of its speed.
        if (!isLifted)
        {
            dragAccumSlideVel = SpringDamping.SmoothFloat(
                dragAccumSlideVel, 0, ref dragAccumSlideVelSmoothVel, kDragAccumSlideVelSmoothTime, 0, World.Time.Delta);
        }
        // The fastest way counts: the first one may seem slower than it was, but never faster.
        float seconds = World.Time.UnscaledDelta + (isFirstMove ? World.Time.UnscaledDeltaBefore : 0);
        isFirstMove = false;
        float velocity = seconds > 0 ? Momentum * deltaX / seconds : 0;
        if (MathF.Abs(velocity) > MathF.Abs(dragAccumSlideVel)) dragAccumSlideVel = velocity;
    }

    public void EndDrag() => isDragging = false;

    public IPromise AutoScrollTo(VellMapNode node) => AutoScrollTo(nodeLayoutContainer.GetNodeWorldX(node));

    /// <summary>Resolves on arrival, or when the map goes somewhere else instead.</summary>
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

    /// <summary>A tap on the arrows at an end of the path leads on, as a pull would. False: they aren't there.</summary>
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
        if (promiseAutoScrolling != null) Glide();
        else if (isDragging) Drag();
        else Slide();
    }

    void GoToSelected(NodeSelectedSignal signal)
    {
        SetScrollPosition(signal.nodeView.PlanePosition.X, clampToDragArea: true);
        backgroundController.Focus(signal.deferredNodeDeselectionReason);
    }

    void Glide()
    {
        float distance = MathF.Abs(autoScrollTargetOffsetX - currentOffsetX);
        if (distance < Arrived)
        {
            SetScrollPosition(autoScrollTargetOffsetX, clampToDragArea: true);
            EndAutoScroll();
            return;
        }
        SetScrollPosition(SpringDamping.SmoothFloat(currentOffsetX, autoScrollTargetOffsetX, ref dragAccumSlideVelSmoothVel,
            MathF.Max(.05f * distance, .2f), FastestGlide, World.Time.Delta), clampToDragArea: true);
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
        // A finger that was there before the map began to show something pulls on: each frame would add a journey.
        if (actionQueue.IsExecuting || actionQueue.HasPending) return;
        if (currentOffsetX < DragAreaMinX - kOffsetBuffer && uiPanel.ZoneIndicators.IsPreviousZoneIndicatorEnabled) QueueAdvance("advance_prev_zone", forward: false);
        else if (currentOffsetX > DragAreaMaxX + kOffsetBuffer && uiPanel.ZoneIndicators.IsNextZoneIndicatorEnabled) QueueAdvance("advance_next_zone", forward: true);
    }

    void Slide()
    {
        float x = currentOffsetX;
        if (x != ClampToDragArea(x))
            x = SpringDamping.SmoothFloat(x, ClampToDragArea(x), ref slideToDragAreaExtentsSmoothVel, ReturnTime, 0, World.Time.Delta);
        if (MathF.Abs(dragAccumSlideVel) > Rest)
        {
            x = ApplyRubberBand(x + dragAccumSlideVel * World.Time.UnscaledDelta);
            dragAccumSlideVel *= MathF.Pow(kDragSlideFriction, World.Time.UnscaledDelta);
        }
        else if (isScrolling.Current)
        {
            dragAccumSlideVel = 0;
            isScrolling.UpdateValue(false);
        }
        // Also at rest: the way to the next planet may have opened meanwhile, and its arrows show how far the map is pulled.
        SetScrollPosition(x, clampToDragArea: false);
    }

    /// <summary>Beyond the ends only half of the way counts.</summary>
    float ApplyRubberBand(float desired)
    {
        float end = ClampToDragArea(desired);
        if (desired == end) return desired;
        float already = desired < end ? MathF.Min(currentOffsetX - end, 0) : MathF.Max(currentOffsetX - end, 0);
        return currentOffsetX + RubberBand * (desired - end - already);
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
