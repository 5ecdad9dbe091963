namespace Vell.Game.Menu;

/// <summary>Makes an object float gently up and down.</summary>
public sealed class Bob : Component
{
    [Authored] public float Height = 9;

    /// <summary>The duration of one movement up and down.</summary>
    [Authored] public float Seconds = 1.6f;

    float currentOffset;

    protected override void Animate()
    {
        float offset = Height / 2 * MathF.Sin(World.Time.UnscaledPhase(Seconds) * MathF.Tau);
        Transform.LocalPosition += new Vector3(0, offset - currentOffset, 0);
        currentOffset = offset;
    }
}
