namespace Vell.Game.Menu;

/// <summary>What is alive or precious floats a little up and down.</summary>
public sealed class Bob : Component
{
    [Authored] public float Height = 9;
    [Authored] public float Seconds = 1.6f;

    float shownOffset;

    protected override void Animate()
    {
        float next = Height / 2 * MathF.Sin(World.Time.UnscaledPhase(Seconds) * MathF.Tau);
        Transform.LocalPosition += new Vector3(0, next - shownOffset, 0);
        shownOffset = next;
    }
}
