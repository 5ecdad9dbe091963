using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>The star and the sparks where two saucers collide.</summary>
public sealed class ClashPicture : Component
{
    const float GrowTime = .08f, FadeTime = .16f;
    static readonly Vector3 heightAboveFeet = new(0, BattleLine.FromPixels(55), 0);

    [Authored] internal SpriteRenderer star = null!;
    [Authored] internal ParticleSystem sparks = null!;
    float time = float.MaxValue;

    /// <param name="order">The sorting order of the figure in front of which it appears.</param>
    public void Show(Vector3 position, int order)
    {
        Transform.Position = position + heightAboveFeet;
        // The aliens' sorting orders depend on their distance from the viewer: this is enough to be in front of both.
        (star.SortingOrder, sparks.SortingOrder) = (order + 3000, order + 3001);
        star.Transform.LocalEulerAngles = new(0, 0, World.Random.Range(-20, 20));
        time = 0;
        sparks.Emit(14);
    }

    protected override void LateFrame()
    {
        time += World.Time.Delta;
        float scale = float.Lerp(.7f, 1.15f, Ease.Out.Apply(time / GrowTime));
        star.Transform.LocalScale = new(scale, scale, 1);
        star.Color = Color.White.WithAlpha(1 - Math.Clamp((time - GrowTime) / FadeTime, 0, 1));
    }
}
