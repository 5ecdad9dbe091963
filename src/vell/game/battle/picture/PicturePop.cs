namespace Vell.Game.Battle;

/// <summary>Animates the sprite on the same object each time it is activated: it pops up, stays and fades.</summary>
public sealed class PicturePop : Component
{
    SpriteRenderer picture = null!;
    Vector3 startPosition;
    float age;

    [Authored] public float Delay;
    [Authored] public float GrowTime = .08f;
    [Authored] public float StayTime;
    [Authored] public float FadeTime = .12f;
    [Authored] public Between Size = (.7f, 1.15f);
    [Authored] public Ease Ease = Ease.Back;

    /// <summary>How far the sprite drifts during the animation.</summary>
    [Authored] public Vector2 Drift;

    /// <summary>By how many degrees the sprite turns during the animation.</summary>
    [Authored] public float Turn;

    /// <summary>The opacity before the sprite fades.</summary>
    [Authored] public float Opacity = 1;

    /// <summary>Starts to fade now.</summary>
    public void FadeOut(float fadeTime) => (StayTime, FadeTime) = (MathF.Max(0, age - Delay - GrowTime), fadeTime);

    protected override void Created()
    {
        picture = Get<SpriteRenderer>()!;
        startPosition = Transform.LocalPosition;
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
        float time = age - Delay, duration = GrowTime + StayTime + FadeTime, progress = Math.Clamp(time / duration, 0, 1);
        float fadeProgress = Math.Clamp((time - GrowTime - StayTime) / FadeTime, 0, 1);
        Transform.LocalScale = new(Size.From + (Size.To - Size.From) * Ease.Apply(time / GrowTime));
        Transform.LocalPosition = startPosition + new Vector3(Drift * progress, 0);
        Transform.LocalEulerAngles = new(0, 0, Turn * progress);
        picture.Color = picture.Color.WithAlpha(time < 0 ? 0 : Opacity * (1 - fadeProgress));
    }
}
