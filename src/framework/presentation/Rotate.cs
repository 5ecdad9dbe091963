/*
 * Advances a stored copy of the object's starting angles and writes it back each frame.
 */
namespace Vell.Framework.Presentation;

/// <summary>Rotates its object around the vertical axis.</summary>
public sealed class Rotate : Component
{
    const float DegreesPerSecond = 100;

    Vector3 angle;

    protected override void Start() => angle = Transform.EulerAngles;

    protected override void Frame()
    {
        angle.Y += DegreesPerSecond * World.Time.Delta;
        // Overwrites rotations that other code has set since Start.
        Transform.EulerAngles = angle;
    }
}
