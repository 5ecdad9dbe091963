namespace Vell.Game.Battle;

/// <summary>How an ability's icon moves when it strikes.</summary>
public enum BlowMotion
{
    Stamp,

    /// <summary>From above, with all its weight.</summary>
    Drop,
    Thrust,
    Swing,

    /// <summary>Like jaws.</summary>
    Snap,

    /// <summary>Like a heart or a drum.</summary>
    Beat,
    Roll,
}

/// <summary>Animates an ability's icon once, at the moment when its blow lands.</summary>
public sealed class BlowPicture : Component
{
    const float StrikeTime = .1f, StayTime = .28f, FadeTime = .16f;

    static readonly float reach = BattleLine.FromPixels(190), height = BattleLine.FromPixels(330);

    [Authored] internal SpriteRenderer picture = null!;
    BlowMotion motion;
    float age, direction;

    /// <param name="direction">1 for a blow to the right, -1 to the left.</param>
    public void Strike(AbilityArt art, float direction)
    {
        (motion, this.direction, age) = (art.Blow, direction, 0);
        (picture.Sprite, picture.FlipX) = (art.Picture, direction < 0);
        Pose();
    }

    protected override void Frame()
    {
        age += World.Time.Delta;
        Pose();
    }

    void Pose()
    {
        // The icon strikes, stays for a moment and fades. "remaining" falls from 1 to 0 during the strike.
        float strikeProgress = Math.Clamp(age / StrikeTime, 0, 1), stayProgress = Math.Clamp((age - StrikeTime) / StayTime, 0, 1), remaining = 1 - Ease.In.Apply(strikeProgress);
        float bounce = MathF.Sin(stayProgress * MathF.PI * 2) * (1 - stayProgress), beat = MathF.Abs(MathF.Sin(stayProgress * MathF.PI * 2));
        var (position, size, angle) = motion switch
        {
            BlowMotion.Drop => (new Vector2(0, remaining * height), new Vector2(1 + .22f * bounce, 1 - .22f * bounce), 0f),
            BlowMotion.Thrust => (new(-remaining * reach + bounce * reach * .15f, 0), new(1 + .3f * remaining, 1 - .2f * remaining), 0),
            BlowMotion.Swing => (new(-remaining * reach * .5f, remaining * reach * .6f), Vector2.One, 110 * remaining - 25 * stayProgress),
            BlowMotion.Snap => (default, new(1 + .25f * bounce, .55f + .9f * MathF.Max(remaining, beat * .5f)), 0),
            BlowMotion.Beat => (default, new(.8f + .7f * remaining + .3f * beat), 0),
            BlowMotion.Roll => (new(-remaining * reach + stayProgress * reach * .4f, 0), Vector2.One, -360 * (strikeProgress + stayProgress)),
            // BlowMotion.Stamp
            _ => (default(Vector2), new(1 + .9f * remaining), -12 * stayProgress),
        };
        Transform.LocalPosition = new(position.X * direction, position.Y, 0);
        Transform.LocalScale = new(size, 1);
        Transform.LocalEulerAngles = new(0, 0, angle * direction);
        picture.Color = Color.White.WithAlpha(MathF.Min(1, strikeProgress * 3) * (1 - Math.Clamp((age - StrikeTime - StayTime) / FadeTime, 0, 1)));
    }
}
