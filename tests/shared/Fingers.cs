namespace Vell.Engine.Testing;

public static class Fingers
{
    /// <summary>Moves a finger as a touch screen would report it: between the reports it stays where it is.</summary>
    public static void Tell(this FingerTracker fingers, int finger, TouchPhase phase, Vector2 position)
    {
        if (phase == TouchPhase.Began) fingers.Down(finger, position);
        else if (phase is TouchPhase.Ended or TouchPhase.Canceled) fingers.Up(finger, position, phase == TouchPhase.Canceled);
        else fingers.Move(finger, position);
    }

    /// <summary>
    /// A finger that moves evenly for a moment and lifts, in frames as long as a slow computer's or after one that hung. It comes down in the
    /// middle of the first frame.
    /// </summary>
    public static void Flick(this FingerTracker fingers, World world, Vector2 from, Vector2 to, double firstFrame, double frame)
    {
        const double Seconds = .3;
        var input = new InputState();
        fingers.Down(0, from);
        double time = firstFrame / 2;
        bool isDown = true;
        for (double length = firstFrame; isDown; length = frame, time += frame)
        {
            isDown = time < Seconds;
            if (isDown) fingers.Move(0, Vector2.Lerp(from, to, (float)(time / Seconds)));
            else fingers.Up(0, to);
            fingers.Fill(input.Touches);
            world.Frame(length, input);
        }
    }
}
