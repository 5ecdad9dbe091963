namespace Vell.Game.Menu;

/// <summary>Turns an object gently to and fro, like a searchlight.</summary>
public sealed class Sway : Component
{
    /// <summary>The greatest angle to either side.</summary>
    [Authored] public float Degrees = 7;

    /// <summary>The duration of one movement to and fro.</summary>
    [Authored] public float Seconds = 6;

    float currentAngle;

    protected override void Animate()
    {
        float angle = Degrees * MathF.Sin(World.Time.UnscaledPhase(Seconds) * MathF.Tau);
        Transform.LocalEulerAngles += new Vector3(0, 0, angle - currentAngle);
        currentAngle = angle;
    }
}
