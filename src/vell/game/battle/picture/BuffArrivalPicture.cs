namespace Vell.Game.Battle;

/// <summary>The picture of an ability that sinks into who gets its buff.</summary>
public sealed class BuffArrivalPicture : Component
{
    const float FallTime = .32f;

    static readonly float start = BattleLine.FromPixels(430), end = BattleLine.FromPixels(190), arc = BattleLine.FromPixels(160);

    [Authored] internal SpriteRenderer picture = null!;
    Vector3 from;
    float age;

    /// <param name="from">Where it comes from, seen from its new owner; zero: from above his head.</param>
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
        float way = Math.Clamp(age / FallTime, 0, 1), sunk = Ease.In.Apply(way);
        float hop = from == default ? 0 : MathF.Sin(way * MathF.PI) * arc;
        Transform.LocalPosition = from * (1 - way) + new Vector3(0, float.Lerp(start, end, sunk) + hop, 0);
        Transform.LocalScale = new(1.1f - .75f * sunk);
        picture.Color = Color.White.WithAlpha(way < 1 ? 1 - .4f * sunk : 0);
    }
}
