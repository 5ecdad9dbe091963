using System.Collections;
using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Passes input on to a scroll agent, but lets an <see cref="IScrollAgentDragPasserDelegate"/> take over drags that begin with a long press.</summary>
public sealed class ScrollAgentDragPasser : VantrelInitializableBehaviour,
    IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerDownHandler, IPointerUpHandler
{
    [Inject] readonly ScrollAgent agent = null!;
    [InjectOptional] readonly IScrollAgentDragPasserDelegate? SkippedDragHandler;

    // By pointer ID: all touches, the skipped ones that the delegate has taken over, and the seized ones that were given to the agent.
    // Nothing reads the timestamps.
    readonly Dictionary<int, DragInfo> activeDrags = [];
    readonly Dictionary<int, TouchTimestamp> skippedDrags = [];
    readonly Dictionary<int, TouchTimestamp> seizedDrags = [];

    /// <summary>A press counts as long after this number of frames and <see cref="MinTimeInterval"/> seconds.</summary>
    [Authored] public int MinFrameInterval = 2;
    [Authored] public float MinTimeInterval = .35f;

    enum DragState { ShortHold = 0, LongHold = 1, Dragging = 2, Seized = 3 }

    sealed class DragInfo
    {
        public PointerEvent PointerDown = null!;
        public DragState State;
    }

    readonly record struct TouchTimestamp(float UnscaledTime, int FrameIndex);

    TouchTimestamp Now => new(World.Time.UnscaledNow, World.Time.FrameCount);

    public void PointerDown(PointerEvent pointer)
    {
        var info = InfoOf(pointer);
        (info.PointerDown, info.State) = (pointer, DragState.ShortHold);
        if (SkippedDragHandler != null && SkippedDragHandler.TryBeginHold(pointer)) StartRoutine(WaitForLongHold(info));
        else Seize(info);
    }

    public void DragIsPossible(PointerEvent pointer)
    {
        agent.DragIsPossible(pointer);
        SkippedDragHandler?.OnAgentInitializePotentialDrag(pointer);
    }

    public void DragBegan(PointerEvent pointer)
    {
        var info = InfoOf(pointer);
        if (!skippedDrags.ContainsKey(pointer.PointerId)) SkippedDragHandler?.CancelHoldDueToAgentDrag(pointer);
        else if (SkippedDragHandler!.TryBeginDrag(pointer))
        {
            info.State = DragState.Dragging;
            return;
        }
        skippedDrags.Remove(pointer.PointerId);
        Seize(info);
        agent.DragBegan(pointer);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (skippedDrags.ContainsKey(pointer.PointerId)) SkippedDragHandler!.Drag(pointer);
        else agent.Dragged(pointer);
    }

    public void DragEnded(PointerEvent pointer)
    {
        if (!skippedDrags.ContainsKey(pointer.PointerId)) agent.DragEnded(pointer);
        else if (pointer.IsDragging) SkippedDragHandler!.EndDragWithPointerUp(pointer);
        if (pointer.IsDragging) Forget(pointer);
    }

    public void PointerUp(PointerEvent pointer)
    {
        if (!activeDrags.TryGetValue(pointer.PointerId, out var info)) return;
        if (info.State is DragState.ShortHold or DragState.LongHold) SkippedDragHandler?.EndHoldWithPointerUp(pointer);
        if (TrySeizeDrag(pointer.PointerId)) agent.PointerUp(pointer);
        // After a drag, DragEnded follows and still needs the data.
        if (!pointer.IsDragging) Forget(pointer);
    }

    protected override void Deactivated()
    {
        activeDrags.Clear();
        skippedDrags.Clear();
        seizedDrags.Clear();
    }

    IEnumerator WaitForLongHold(DragInfo info)
    {
        var pointer = info.PointerDown;
        var start = Now;
        // Mouse buttons other than the left one count as a long press at once.
        bool isFirstButton = agent.InputParadigm != ScrollAgentInputParadigm.Mouse || pointer.Button == PointerButton.Left;
        while (isFirstButton && (Now.FrameIndex - start.FrameIndex < MinFrameInterval || Now.UnscaledTime - start.UnscaledTime < MinTimeInterval))
        {
            yield return null;
            if (activeDrags.GetValueOrDefault(pointer.PointerId) != info || seizedDrags.ContainsKey(pointer.PointerId) || AgentIsBusy) yield break;
        }

        if (SkippedDragHandler!.TryLongHold(pointer))
        {
            info.State = DragState.LongHold;
            skippedDrags[pointer.PointerId] = Now;
        }
        else Seize(info);
    }

    /// <summary>Whether another touch has just begun to drag.</summary>
    bool AgentIsBusy => agent.TryGetTouchTimestamp(out var dragStart)
        && (Now.FrameIndex - dragStart.FrameCount <= MinFrameInterval || Now.UnscaledTime - dragStart.UnscaledTime <= MinTimeInterval);

    void Seize(DragInfo info)
    {
        info.State = DragState.Seized;
        TrySeizeDrag(info.PointerDown.PointerId);
    }

    /// <summary>Gives the touch to the agent, which is only now notified of the press. Returns false if the delegate has taken the touch over.</summary>
    bool TrySeizeDrag(int pointerId)
    {
        if (skippedDrags.ContainsKey(pointerId)) return false;
        if (seizedDrags.TryAdd(pointerId, Now)) agent.PointerDown(activeDrags[pointerId].PointerDown);
        return true;
    }

    DragInfo InfoOf(PointerEvent pointer)
    {
        if (!activeDrags.TryGetValue(pointer.PointerId, out var info)) activeDrags.Add(pointer.PointerId, info = new() { PointerDown = pointer });
        return info;
    }

    void Forget(PointerEvent pointer)
    {
        activeDrags.Remove(pointer.PointerId);
        skippedDrags.Remove(pointer.PointerId);
        seizedDrags.Remove(pointer.PointerId);
    }
}
