namespace Vell.Game.WorldMap;

/// <summary>Turns a planet in the background.</summary>
public sealed class SimplePlanetRotator : Component
{
    /// <summary>In degrees per second.</summary>
    [Authored] internal float rotationSpeed = 2;

    protected override void Animate() => Transform.LocalEulerAngles += new Vector3(0, 0, rotationSpeed * World.Time.Delta);
}
