namespace Vell.Engine.Testing;

public static class Fingers
{
    /// <summary>Moves a finger as a touch screen would report it: between the reports it stays where it is.</summary>
    public static void Report(this FingerTracker fingers, int finger, TouchPhase phase, Vector2 position)
    {
        if (phase == TouchPhase.Began) fingers.Down(finger, position);
        else if (phase is TouchPhase.Ended or TouchPhase.Canceled) fingers.Up(finger, position, phase == TouchPhase.Canceled);
        else fingers.Move(finger, position);
    }

    /// <summary>
    /// A finger that moves evenly for a moment and lifts, in frames as long as a slow computer's or after one that hung. It comes down in the
    /// middle of the first frame.
    /// </summary>
    /// <param name="frames">Their lengths; all others are as long as the last.</param>
    public static void Flick(this FingerTracker fingers, World world, Vector2 from, Vector2 to, params ReadOnlySpan<double> frames)
    {
        const double Seconds = .3;
        var input = new InputState();
        fingers.Down(0, from);
        double time = -frames[0] / 2;
        for (int i = 0; time < Seconds; i++)
        {
            double length = frames[Math.Min(i, frames.Length - 1)];
            time += length;
            if (time < Seconds) fingers.Move(0, Vector2.Lerp(from, to, (float)(time / Seconds)));
            else fingers.Up(0, to);
            fingers.Fill(input.Touches);
            world.Frame(length, input);
        }
    }
}
