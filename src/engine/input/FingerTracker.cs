namespace Vell.Engine;

/// <summary>
/// A tracker that turns what devices report between two frames into the touches of a frame, without losing short taps: a finger that came
/// and went since the last frame begins in this frame and ends in the next. The same finger's next tap begins after that.
/// </summary>
public sealed class FingerTracker
{
    /// <summary>The number that stands for the mouse. Touch screens number their fingers from 0.</summary>
    public const long Mouse = -1;

    struct Finger
    {
        /// <summary>The number by which the device identifies the finger.</summary>
        public long Number;

        /// <summary>The number that the game gets; -1 before the touch's first frame.</summary>
        public int Id;
        public Vector2 Position;

        /// <summary>The position that the game got in the latest frame. Before the first one, where the finger came down.</summary>
        public Vector2 PositionInFrame;
        public bool Lifted, Canceled;

        /// <summary>The phase in the latest frame; null before the first one.</summary>
        public TouchPhase? Phase;
    }

    readonly List<Finger> fingers = [];

    /// <param name="number">Any number that identifies the finger while it is down.</param>
    public void Down(long number, Vector2 position)
    {
        // If the same finger comes again without having been lifted, the end of its first touch was lost.
        if (IndexOf(number) is var i and >= 0) Up(number, fingers[i].Position, canceled: true);
        fingers.Add(new() { Number = number, Id = -1, Position = position, PositionInFrame = position });
    }

    public void Move(long number, Vector2 position)
    {
        if (IndexOf(number) is var i and >= 0) fingers[i] = fingers[i] with { Position = position };
    }

    public void Up(long number, Vector2 position, bool canceled = false)
    {
        if (IndexOf(number) is var i and >= 0) fingers[i] = fingers[i] with { Position = position, Lifted = true, Canceled = canceled };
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
                if (HasEarlierTouch(finger.Number, i)) continue;
                finger.Id = FindFreeId();
            }
            finger.Phase = PhaseOf(finger);
            // A touch begins where it came down, however far it has moved in a long frame: the rest of the way is a drag.
            if (finger.Phase != TouchPhase.Began) finger.PositionInFrame = finger.Position;
            fingers[i] = finger;
            touches.Add(new(finger.Id, finger.Phase.Value, finger.PositionInFrame));
        }
    }

    static TouchPhase PhaseOf(in Finger finger)
    {
        if (finger.Phase == null) return TouchPhase.Began;
        if (finger.Lifted) return finger.Canceled ? TouchPhase.Canceled : TouchPhase.Ended;
        return finger.Position == finger.PositionInFrame ? TouchPhase.Stationary : TouchPhase.Moved;
    }

    int IndexOf(long number)
    {
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Number == number && !fingers[i].Lifted) return i;
        return -1;
    }

    bool HasEarlierTouch(long number, int end)
    {
        for (int i = 0; i < end; i++)
            if (fingers[i].Number == number) return true;
        return false;
    }

    int FindFreeId()
    {
        int id = 0;
        // Whenever a number is taken, the next one is compared with all fingers from the start.
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Id == id) { id++; i = -1; }
        return id;
    }
}
