namespace Vell.Game.Menu;

/// <summary>Makes an object float gently up and down.</summary>
public sealed class Bob : Component
{
    [Authored] public float Height = 9;
    [Authored] public float Seconds = 1.6f;

    float shownOffset;

    protected override void Animate()
    {
        float offset = Height / 2 * MathF.Sin(World.Time.UnscaledPhase(Seconds) * MathF.Tau);
        Transform.LocalPosition += new Vector3(0, offset - shownOffset, 0);
        shownOffset = offset;
    }
}
