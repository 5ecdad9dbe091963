namespace Vell.Engine.Testing;

public static class Fingers
{
    /// <summary>Moves a finger as a touch screen would report it: between the reports it stays where it is.</summary>
    public static void Tell(this FingerTracker fingers, int finger, TouchPhase phase, Microsoft.Xna.Framework.Vector2 position)
    {
        if (phase == TouchPhase.Began) fingers.Down(finger, position);
        else if (phase is TouchPhase.Ended or TouchPhase.Canceled) fingers.Up(finger, position, phase == TouchPhase.Canceled);
        else fingers.Move(finger, position);
    }
}
