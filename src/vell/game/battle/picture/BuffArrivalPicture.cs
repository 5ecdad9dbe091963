namespace Vell.Game.Battle;

/// <summary>Animates an ability's icon that sinks into the fighter that gets its buff.</summary>
public sealed class BuffArrivalPicture : Component
{
    const float FallTime = .32f;

    static readonly float startHeight = BattleLine.FromPixels(430), endHeight = BattleLine.FromPixels(190), arcHeight = BattleLine.FromPixels(160);

    [Authored] internal SpriteRenderer picture = null!;
    Vector3 from;
    float age;

    /// <param name="from">Where the icon comes from, relative to the fighter. Zero means from above its head.</param>
    public void Fall(Vector3 from)
    {
        (this.from, age) = (from, 0);
        Pose();
    }

    protected override void Frame()
    {
        age += World.Time.Delta;
        Pose();
    }

    void Pose()
    {
        float progress = Math.Clamp(age / FallTime, 0, 1), sinkProgress = Ease.In.Apply(progress);
        float hopHeight = from == default ? 0 : MathF.Sin(progress * MathF.PI) * arcHeight;
        Transform.LocalPosition = from * (1 - progress) + new Vector3(0, float.Lerp(startHeight, endHeight, sinkProgress) + hopHeight, 0);
        Transform.LocalScale = new(1.1f - .75f * sinkProgress);
        picture.Color = Color.White.WithAlpha(progress < 1 ? 1 - .4f * sinkProgress : 0);
    }
}
