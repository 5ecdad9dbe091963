namespace Vell.Engine.Testing;

public static class FingerTrackerExtensions
{
    /// <summary>Touches the screen with finger 0, for tests that need only one finger.</summary>
    public static void Down(this FingerTracker fingers, Vector2 position) => fingers.Down(0, position);
    public static void Move(this FingerTracker fingers, Vector2 position) => fingers.Move(0, position);
    public static void Up(this FingerTracker fingers, Vector2 position) => fingers.Up(0, position);

    /// <summary>Reports a touch as a touch screen does. The finger stays where it is until the next report.</summary>
    public static void Report(this FingerTracker fingers, int finger, TouchPhase phase, Vector2 position)
    {
        if (phase == TouchPhase.Began) fingers.Down(finger, position);
        else if (phase is TouchPhase.Ended or TouchPhase.Canceled) fingers.Up(finger, position, phase == TouchPhase.Canceled);
        else fingers.Move(finger, position);
    }

    /// <summary>
    /// Moves a finger evenly for 0.3 seconds and lifts it, in frames of the given lengths, such as those of a slow computer or after a hitch.
    /// The finger comes down in the middle of the first frame.
    /// </summary>
    /// <param name="frames">The lengths of the frames in seconds. The last one also applies to all further frames.</param>
    public static void Flick(this FingerTracker fingers, World world, Vector2 from, Vector2 to, params ReadOnlySpan<double> frames)
    {
        const double Duration = .3;
        var input = new InputState();
        fingers.Down(0, from);
        double time = -frames[0] / 2;
        for (int i = 0; time < Duration; i++)
        {
            double length = frames[Math.Min(i, frames.Length - 1)];
            time += length;
            if (time < Duration) fingers.Move(0, Vector2.Lerp(from, to, (float)(time / Duration)));
            else fingers.Up(0, to);
            fingers.Fill(input.Touches);
            world.Frame(length, input);
        }
    }
}
