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
        public bool StartedOverGui;
    }

    public void HandleGUITouch(PointerEvent eventData)
    {
        // The game's one pointer has a negative id, whether it is a finger or the mouse; the touch that moves it has its button's number.
        int id = eventData.PointerId < 0 ? (int)eventData.Button : eventData.PointerId;
        if (!pointerIdsToInclude.Contains(id)) pointerIdsToInclude.Add(id);
    }

    protected override void Frame()
    {
        var (start, before, now, count) = (Vector2.Zero, Vector2.Zero, Vector2.Zero, 0);
        var touches = World.Input.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            var finger = Follow(touches[i], out var last);
            bool isTracked = !finger.StartedOverGui || pointerIdsToInclude.Contains(finger.Id);
            if (touches[i].Phase is TouchPhase.Ended or TouchPhase.Canceled) Release(finger, touches[i].Phase == TouchPhase.Ended);
            else if (isTracked)
            {
                if (count++ == 0) start = finger.Start - finger.Position;
                (before, now) = (before + last, now + finger.Position);
            }
        }
        if (count > 0) Drag(start.Length(), before / count, now / count);
        else if (isDragging)
        {
            isDragging = false;
            Handler.FinishDragWorld();
        }
    }

    protected override void Deactivated()
    {
        fingers.Clear();
        pointerIdsToInclude.Clear();
    }

    void Drag(float distance, Vector2 before, Vector2 now)
    {
        if (!isDragging)
        {
            if (distance <= DragThreshold * World.Screen.PixelsPerUnit) return;
            isDragging = true;
            Handler.StartDragWorld();
        }
        Handler.DragWorld(Querier.GetScrollPlanePosition(before) - Querier.GetScrollPlanePosition(now));
    }

    Finger Follow(Touch touch, out Vector2 last)
    {
        int at = IndexOf(touch.Id);
        if (at < 0)
        {
            last = touch.Position;
            var begun = new Finger { Id = touch.Id, Start = touch.Position, Position = touch.Position, StartedOverGui = IsOverGui(touch.Position) };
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
        bool isTap = canTap && !finger.StartedOverGui && !isDragging
            && Vector2.Distance(finger.Start, finger.Position) <= DragThreshold * World.Screen.PixelsPerUnit;
        if (isTap) Handler.TappedOnEmptySpace(finger.Position, Querier.GetScrollPlanePosition(finger.Position));
    }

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
