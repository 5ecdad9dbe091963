namespace Vell.Game.WorldMap;

/// <summary>
/// Translates touches into drags and taps on the map. Handles the fingers that came down where nothing else takes touches, and those that nodes pass on.
/// </summary>
public sealed class WorldMapTouchTranslator : VantrelInitializableBehaviour, IWorldMapDragHandler
{
    /// <summary>In canvas units.</summary>
    const float DragThreshold = 20;

    [Inject] readonly WorldMapTouchHandler Handler = null!;
    [Inject] readonly IWorldMapTouchQuerier Querier = null!;

    /// <summary>The fingers that came down on a node, but scroll the map nevertheless.</summary>
    readonly List<int> pointerIdsToInclude = [];
    readonly List<Finger> fingers = [];
    readonly List<RaycastHit> hits = [];
    bool isDragging;

    struct Finger
    {
        public int Id;
        public Vector2 Start, Position;
        public bool StartedOverGui, IsSecondTap;
    }

    public void HandleGUITouch(PointerEvent eventData)
    {
        // The game's single pointer has a negative id, both for a finger and for the mouse. The touch that moves it has the number of the button as its id.
        int id = eventData.PointerId < 0 ? (int)eventData.Button : eventData.PointerId;
        if (!pointerIdsToInclude.Contains(id)) pointerIdsToInclude.Add(id);
    }

    protected override void Frame()
    {
        // The last finger was lifted in the previous frame, in which its movement still counted.
        if (fingers.Count == 0) FinishDrag();
        var (previousSum, currentSum, count, hasStrayed, isLifted) = (Vector2.Zero, Vector2.Zero, 0, false, false);
        var touches = World.Input.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            var (finger, phase) = (Follow(touches[i], out var previousPosition), touches[i].Phase);
            bool isTracked = !finger.StartedOverGui || pointerIdsToInclude.Contains(finger.Id);
            bool hasEnded = phase is TouchPhase.Ended or TouchPhase.Canceled;
            // In a long frame, a finger may move and lift at once. This movement counts, because a quick flick would be lost otherwise.
            // A small slip of a resting finger doesn't.
            if (isTracked && (!hasEnded || phase == TouchPhase.Ended && IsFar(previousPosition, finger.Position)))
            {
                if (count++ == 0) hasStrayed = IsFar(finger.Start, finger.Position);
                (previousSum, currentSum, isLifted) = (previousSum + previousPosition, currentSum + finger.Position, isLifted || hasEnded);
            }
            if (hasEnded) Release(finger, canTap: phase == TouchPhase.Ended);
        }
        if (count > 0) Drag(hasStrayed, previousSum / count, currentSum / count, isLifted);
        else FinishDrag();
    }

    protected override void Deactivated()
    {
        fingers.Clear();
        pointerIdsToInclude.Clear();
    }

    void Drag(bool hasStrayed, Vector2 previousPosition, Vector2 position, bool isLifted)
    {
        if (!isDragging)
        {
            if (!hasStrayed) return;
            isDragging = true;
            Handler.StartDragWorld();
        }
        Handler.DragWorld(Querier.GetScrollPlanePosition(previousPosition) - Querier.GetScrollPlanePosition(position), isLifted);
    }

    void FinishDrag()
    {
        if (!isDragging) return;
        isDragging = false;
        Handler.FinishDragWorld();
    }

    Finger Follow(Touch touch, out Vector2 previousPosition)
    {
        int index = IndexOf(touch.Id);
        if (index < 0)
        {
            previousPosition = touch.Position;
            var newFinger = new Finger
            {
                Id = touch.Id,
                Start = touch.Position,
                Position = touch.Position,
                StartedOverGui = IsOverGui(touch.Position),
                IsSecondTap = EventSystem.Current?.WasJustTapped(touch.Position) == true,
            };
            fingers.Add(newFinger);
            return newFinger;
        }
        previousPosition = fingers[index].Position;
        return fingers[index] = fingers[index] with { Position = touch.Position };
    }

    void Release(Finger finger, bool canTap)
    {
        fingers.RemoveAt(IndexOf(finger.Id));
        pointerIdsToInclude.Remove(finger.Id);
        // The second half of a double tap is ignored: the node that the first tap selected has moved away from under the finger, or the first tap
        // has closed a window in front of the map.
        bool isTap = canTap && finger is { StartedOverGui: false, IsSecondTap: false } && !isDragging && !IsFar(finger.Start, finger.Position);
        if (isTap) Handler.TappedOnEmptySpace(finger.Position, Querier.GetScrollPlanePosition(finger.Position));
    }

    bool IsFar(Vector2 from, Vector2 to) => Vector2.Distance(from, to) > DragThreshold * World.Screen.PixelsPerUnit;

    int IndexOf(int id)
    {
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Id == id) return i;
        return -1;
    }

    bool IsOverGui(Vector2 pixel)
    {
        hits.Clear();
        EventSystem.Current?.RaycastAll(pixel, hits);
        bool isOver = hits.Count > 0;
        hits.Clear();
        return isOver;
    }
}
