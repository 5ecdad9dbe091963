namespace Vell.Game.Menu;

/// <summary>Turns an object gently to and fro, like a searchlight.</summary>
public sealed class Sway : Component
{
    [Authored] public float Degrees = 7;
    [Authored] public float Seconds = 6;

    float shownAngle;

    protected override void Animate()
    {
        float angle = Degrees * MathF.Sin(World.Time.UnscaledPhase(Seconds) * MathF.Tau);
        Transform.LocalEulerAngles += new Vector3(0, 0, angle - shownAngle);
        shownAngle = angle;
    }
}
