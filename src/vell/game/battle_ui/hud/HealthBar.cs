using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util;
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>
/// The health of a team. The main fill shows it at once; a second fill follows slowly, together with the number. So the player can see how much a
/// hit took, or how much was healed. The animator's layers are set to the fraction of health that is lost.
/// </summary>
public sealed class HealthBar : VantrelInitializableBehaviour
{
    internal const string Main = "BattleHUDBurstBar", Catchup = "BattleHUDBurstBarCatchup", Damage = "BattleHUDBurstBarDamage";
    internal const string BlinksRed = "BlinkRed", IsDireParameter = "Dire", IsPointedOut = "Highlight";
    const int MainLayer = 0, CatchupLayer = 1, DamageLayer = 3;
    const float DireBelow = .2f, CatchupTime = .2f, Arrived = .01f;

    [Authored] public Side side;
    [Authored] public Animator burstAnimator = null!;
    [Authored] public CanvasGroup? burstDisableHandle;
    [Authored] public Transform burstParticleLocation = null!;
    [Authored] public Image burstBarImageMain = null!, burstBarImageCatchup = null!, burstBarImageDamage = null!;
    [Authored] public Sprite burstBarSpriteMain = null!, burstBarSpriteIncrease = null!, burstBarSpriteDecrease = null!;
    [Authored] public ParticleEffectScriptable burstHealParticle = null!;
    [Authored] public Label burstHealth = null!;

    [Inject] readonly IVellCombatTeam team = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly ParticleEffectLibrary effectLibrary = null!;
    [Inject] readonly BattleHUD battleHUD = null!;

    ParticleEffect.Factory burstHealParticleFactory = null!;
    Meter meter = null!;
    float cachedBurstCatchup, cachedBurstValue, stopBurstUnderbarPercentDamaged;
    int shownHealth = -1;
    Routine? burstCatchupAnimation;

    public void UpdateHealth()
    {
        float health = combatSystem.GetDisplayedHealth(side), lostShare = 1 - health;
        burstAnimator.Play(Main, MainLayer, lostShare);
        React(lostShare);
        cachedBurstValue = lostShare;
        burstAnimator.Play(Damage, DamageLayer, MathF.Min(cachedBurstCatchup, lostShare));
        burstAnimator.SetBool(IsDireParameter, health < DireBelow);

        if (burstCatchupAnimation is { IsRunning: true }) StopRoutine(burstCatchupAnimation);
        else if (lostShare < stopBurstUnderbarPercentDamaged) SetIncreaseSprites();
        else SetDecreaseSprites();
        StartRoutine(ref burstCatchupAnimation, CatchUp(lostShare));
    }

    public void UpdateBattleHUDPieceConfiguration()
    {
        if (burstDisableHandle.IsAlive()) burstDisableHandle.Alpha = battleHUD.GetBurstHidden(side) ? 0 : 1;
        bool highlight = battleHUD.GetHighlightBurst(side);
        if (highlight) burstBarImageDamage.Sprite = burstBarSpriteIncrease;
        burstAnimator.SetBool(IsPointedOut, highlight);
    }

    protected override void Initialized()
    {
        meter = team.TeamHealth;
        burstHealParticleFactory = effectLibrary.GetFactoryForProfile(burstHealParticle);
        meter.CurrentValue.OnValueChanged += UpdateHealth;
        combatSystem.OnBlowLanded += UpdateHealth;
        UpdateHealth();
        battleHUD.OnPiecesChange += UpdateBattleHUDPieceConfiguration;
        UpdateBattleHUDPieceConfiguration();
    }

    protected override void Destroyed()
    {
        if (!IsInitialized) return;
        meter.CurrentValue.OnValueChanged -= UpdateHealth;
        combatSystem.OnBlowLanded -= UpdateHealth;
        battleHUD.OnPiecesChange -= UpdateBattleHUDPieceConfiguration;
    }

    void React(float lostShare)
    {
        if (lostShare > cachedBurstValue)
        {
            burstBarImageDamage.Sprite = burstBarSpriteDecrease;
            burstAnimator.SetTrigger(BlinksRed);
        }
        if (lostShare < cachedBurstValue) burstHealParticleFactory.Create(burstParticleLocation, 0, Layers.UI);
    }

    void SetIncreaseSprites()
    {
        (burstBarImageMain.Sprite, burstBarImageCatchup.Sprite) = (burstBarSpriteIncrease, burstBarSpriteMain);
        burstBarImageMain.Transform.SiblingIndex = 1;
    }

    void SetDecreaseSprites()
    {
        (burstBarImageMain.Sprite, burstBarImageCatchup.Sprite) = (burstBarSpriteMain, burstBarSpriteDecrease);
        burstBarImageCatchup.Transform.SiblingIndex = 1;
    }

    IEnumerator CatchUp(float lostShare)
    {
        float velocity = 0;
        while (MathF.Abs(lostShare - cachedBurstCatchup) > Arrived)
        {
            cachedBurstCatchup = SpringDamping.SmoothFloat(cachedBurstCatchup, lostShare, ref velocity, CatchupTime, 0, World.Time.Delta);
            ShowCatchup();
            yield return null;
        }
        cachedBurstCatchup = stopBurstUnderbarPercentDamaged = lostShare;
        SetDecreaseSprites();
        ShowCatchup();
    }

    void ShowCatchup()
    {
        burstAnimator.Play(Catchup, CatchupLayer, cachedBurstCatchup);
        burstAnimator.Play(Damage, DamageLayer, MathF.Min(cachedBurstCatchup, cachedBurstValue));
        int health = (int)MathF.Round((1 - cachedBurstCatchup) * meter.WholeValue);
        if (health == shownHealth) return;
        shownHealth = health;
        burstHealth.Text = health.ToString(CultureInfo.InvariantCulture);
    }
}
