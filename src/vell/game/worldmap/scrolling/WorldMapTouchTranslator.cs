namespace Vell.Game.WorldMap;

/// <summary>
/// Makes drags and taps of the fingers that came down beside everything that can be touched, and of those that nodes hand over.
/// </summary>
public sealed class WorldMapTouchTranslator : VantrelInitializableBehaviour, IWorldMapDragHandler
{
    /// <summary>Units of a screen as wide as the art.</summary>
    const float DragThreshold = 20;

    [Inject] readonly WorldMapTouchHandler Handler = null!;
    [Inject] readonly IWorldMapTouchQuerier Querier = null!;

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
        // The game's one pointer has a negative id, whether it is a finger or the mouse; the touch that moves it has its button's number.
        int id = eventData.PointerId < 0 ? (int)eventData.Button : eventData.PointerId;
        if (!pointerIdsToInclude.Contains(id)) pointerIdsToInclude.Add(id);
    }

    protected override void Frame()
    {
        // The last finger has lifted in the frame before, and its way still counted there.
        if (fingers.Count == 0) FinishDrag();
        var (before, now, count, hasStrayed, isLifted) = (Vector2.Zero, Vector2.Zero, 0, false, false);
        var touches = World.Input.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            var (finger, phase) = (Follow(touches[i], out var last), touches[i].Phase);
            bool isTracked = !finger.StartedOverGui || pointerIdsToInclude.Contains(finger.Id);
            bool isOver = phase is TouchPhase.Ended or TouchPhase.Canceled;
            // In a long frame a finger moves on and lifts: without that way a quick flick would be none. One that has rested may slip a little.
            if (isTracked && (!isOver || phase == TouchPhase.Ended && IsFar(last, finger.Position)))
            {
                if (count++ == 0) hasStrayed = IsFar(finger.Start, finger.Position);
                (before, now, isLifted) = (before + last, now + finger.Position, isLifted || isOver);
            }
            if (isOver) Release(finger, canTap: phase == TouchPhase.Ended);
        }
        if (count > 0) Drag(hasStrayed, before / count, now / count, isLifted);
        else FinishDrag();
    }

    protected override void Deactivated()
    {
        fingers.Clear();
        pointerIdsToInclude.Clear();
    }

    void Drag(bool hasStrayed, Vector2 before, Vector2 now, bool isLifted)
    {
        if (!isDragging)
        {
            if (!hasStrayed) return;
            isDragging = true;
            Handler.StartDragWorld();
        }
        Handler.DragWorld(Querier.GetScrollPlanePosition(before) - Querier.GetScrollPlanePosition(now), isLifted);
    }

    void FinishDrag()
    {
        if (!isDragging) return;
        isDragging = false;
        Handler.FinishDragWorld();
    }

    Finger Follow(Touch touch, out Vector2 last)
    {
        int at = IndexOf(touch.Id);
        if (at < 0)
        {
            last = touch.Position;
            var begun = new Finger
            {
                Id = touch.Id,
                Start = touch.Position,
                Position = touch.Position,
                StartedOverGui = IsOverGui(touch.Position),
                IsSecondTap = EventSystem.Current?.WasJustTapped(touch.Position) == true,
            };
            fingers.Add(begun);
            return begun;
        }
        last = fingers[at].Position;
        return fingers[at] = fingers[at] with { Position = touch.Position };
    }

    void Release(Finger finger, bool canTap)
    {
        fingers.RemoveAt(IndexOf(finger.Id));
        pointerIdsToInclude.Remove(finger.Id);
        // What the first of two taps has selected glides away from under the finger, and a window that it has closed leaves the map there.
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
