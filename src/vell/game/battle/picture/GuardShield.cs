namespace Vell.Game.Battle;

/// <summary>Hides the shield over a fighter's head while the number of a blocked hit shows a shield of its own.</summary>
public sealed class GuardShield : Component
{
    /// <summary>For how many seconds the number of a blocked hit is visible.</summary>
    const float NumberTime = .9f;
    const float FadeTime = .1f;

    [Authored] internal PicturePop shield = null!;
    VellCharacterBattleController? fighter;
    float hiddenUntil;

    protected override void Start()
    {
        fighter = GetInParents<VellCharacterBattleController>();
        if (fighter != null) fighter.OnHit += HideForNumber;
    }

    protected override void Frame()
    {
        float targetOpacity = World.Time.Now < hiddenUntil ? 0 : 1, step = World.Time.Delta / FadeTime;
        shield.Opacity += Math.Clamp(targetOpacity - shield.Opacity, -step, step);
    }

    protected override void Destroyed()
    {
        if (fighter != null) fighter.OnHit -= HideForNumber;
    }

    void HideForNumber(float modifier)
    {
        if (VellNumberDisplay.IsBlocked(modifier)) hiddenUntil = World.Time.Now + NumberTime;
    }
}
