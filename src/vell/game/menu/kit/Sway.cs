namespace Vell.Game.Menu;

/// <summary>Turns a little to and fro, as a lamp does that looks for something.</summary>
public sealed class Sway : Component
{
    [Authored] public float Degrees = 7;
    [Authored] public float Seconds = 6;

    float shownAngle;

    protected override void Animate()
    {
        float next = Degrees * MathF.Sin(World.Time.UnscaledPhase(Seconds) * MathF.Tau);
        Transform.LocalEulerAngles += new Vector3(0, 0, next - shownAngle);
        shownAngle = next;
    }
}
