namespace Vell.Engine;

/// <summary>
/// A tracker that turns what devices report between two frames into the touches of a frame, without losing short taps: a finger that came
/// and went since the last frame begins in this frame and ends in the next. The same finger's next tap waits until then.
/// </summary>
public sealed class FingerTracker
{
    /// <summary>The device number of the mouse; touch screens count from 0.</summary>
    public const long Mouse = -1;

    struct Finger
    {
        public long Device;
        public int Id;
        public Vector2 Position, ReportedPosition;
        public bool Lifted, Canceled;
        public TouchPhase? Phase;
    }

    readonly List<Finger> fingers = [];

    /// <param name="device">Any number that identifies the finger while it is down.</param>
    /// <param name="position">The current position.</param>
    public void Down(long device, Vector2 position)
    {
        // If the same finger comes again without having been lifted, the end of its first touch was lost.
        if (IndexOf(device) is var i and >= 0) Up(device, fingers[i].Position, canceled: true);
        fingers.Add(new() { Device = device, Id = -1, Position = position, ReportedPosition = position });
    }

    public void Move(long device, Vector2 position)
    {
        if (IndexOf(device) is var i and >= 0) fingers[i] = fingers[i] with { Position = position };
    }

    public void Up(long device, Vector2 position, bool canceled = false)
    {
        if (IndexOf(device) is var i and >= 0) fingers[i] = fingers[i] with { Position = position, Lifted = true, Canceled = canceled };
    }

    public void CancelAll()
    {
        for (int i = 0; i < fingers.Count; i++)
            if (!fingers[i].Lifted) fingers[i] = fingers[i] with { Lifted = true, Canceled = true };
    }

    /// <summary>Replaces <paramref name="touches"/> by those of the new frame.</summary>
    public void Fill(List<Touch> touches)
    {
        touches.Clear();
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Phase is TouchPhase.Ended or TouchPhase.Canceled) fingers.RemoveAt(i--);

        for (int i = 0; i < fingers.Count; i++)
        {
            var finger = fingers[i];
            if (finger.Phase == null)
            {
                if (HasEarlierTouch(finger.Device, i)) continue;
                finger.Id = FindFreeId();
            }
            finger.Phase = PhaseOf(finger);
            // A touch begins where it came down, however far it has moved in a long frame: the rest of the way is a drag.
            if (finger.Phase != TouchPhase.Began) finger.ReportedPosition = finger.Position;
            fingers[i] = finger;
            touches.Add(new(finger.Id, finger.Phase.Value, finger.ReportedPosition));
        }
    }

    static TouchPhase PhaseOf(in Finger finger)
    {
        if (finger.Phase == null) return TouchPhase.Began;
        if (finger.Lifted) return finger.Canceled ? TouchPhase.Canceled : TouchPhase.Ended;
        return finger.Position == finger.ReportedPosition ? TouchPhase.Stationary : TouchPhase.Moved;
    }

    int IndexOf(long device)
    {
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Device == device && !fingers[i].Lifted) return i;
        return -1;
    }

    bool HasEarlierTouch(long device, int end)
    {
        for (int i = 0; i < end; i++)
            if (fingers[i].Device == device) return true;
        return false;
    }

    int FindFreeId()
    {
        int id = 0;
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Id == id) { id++; i = -1; }
        return id;
    }
}
