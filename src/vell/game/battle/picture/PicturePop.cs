namespace Vell.Game.Battle;

/// <summary>Shows the picture beside it once, each time it is activated: it springs up, stays, and fades.</summary>
public sealed class PicturePop : Component
{
    SpriteRenderer picture = null!;
    Vector3 place;
    float age;

    [Authored] public float Delay;
    [Authored] public float GrowTime = .08f;
    [Authored] public float StayTime;
    [Authored] public float FadeTime = .12f;
    [Authored] public Between Size = (.7f, 1.15f);
    [Authored] public Ease Ease = Ease.Back;

    /// <summary>How far it drifts in its time.</summary>
    [Authored] public Vector2 Drift;

    /// <summary>Degrees that it turns in its time.</summary>
    [Authored] public float Turn;

    /// <summary>The opacity while it stays.</summary>
    [Authored] public float Opacity = 1;

    /// <summary>Begins to fade now.</summary>
    public void Leave(float fadeTime) => (StayTime, FadeTime) = (MathF.Max(0, age - Delay - GrowTime), fadeTime);

    protected override void Created()
    {
        picture = Get<SpriteRenderer>()!;
        place = Transform.LocalPosition;
    }

    protected override void Activated()
    {
        age = 0;
        Show();
    }

    protected override void Frame()
    {
        age += World.Time.Delta;
        Show();
    }

    void Show()
    {
        float now = age - Delay, life = GrowTime + StayTime + FadeTime, part = Math.Clamp(now / life, 0, 1);
        float fading = Math.Clamp((now - GrowTime - StayTime) / FadeTime, 0, 1);
        Transform.LocalScale = new(Size.From + (Size.To - Size.From) * Ease.Apply(now / GrowTime));
        Transform.LocalPosition = place + new Vector3(Drift * part, 0);
        Transform.LocalEulerAngles = new(0, 0, Turn * part);
        picture.Color = picture.Color.WithAlpha(now < 0 ? 0 : Opacity * (1 - fading));
    }
}
