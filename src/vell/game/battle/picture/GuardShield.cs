namespace Vell.Game.Battle;

/// <summary>Hides the shield over a fighter's head while the number of a blocked hit shows a shield of its own.</summary>
public sealed class GuardShield : Component
{
    const float NumberTime = .9f, FadeTime = .1f;

    [Authored] internal PicturePop sign = null!;
    VellCharacterBattleController? wearer;
    float hiddenUntil;

    protected override void Start()
    {
        wearer = GetInParents<VellCharacterBattleController>();
        if (wearer != null) wearer.OnHit += HideForNumber;
    }

    protected override void Frame()
    {
        float targetOpacity = World.Time.Now < hiddenUntil ? 0 : 1, step = World.Time.Delta / FadeTime;
        sign.Opacity += Math.Clamp(targetOpacity - sign.Opacity, -step, step);
    }

    protected override void Destroyed()
    {
        if (wearer != null) wearer.OnHit -= HideForNumber;
    }

    void HideForNumber(float modifier)
    {
        if (VellNumberDisplay.IsBlocked(modifier)) hiddenUntil = World.Time.Now + NumberTime;
    }
}
