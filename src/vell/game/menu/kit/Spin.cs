namespace Vell.Game.Menu;

/// <summary>Turns an object slowly and steadily, like the light behind rewards.</summary>
public sealed class Spin : Component
{
    [Authored] public float DegreesPerSecond = 12;

    protected override void Animate() =>
        Transform.LocalEulerAngles += new Vector3(0, 0, DegreesPerSecond * World.Time.UnscaledDelta);
}
