using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util;
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>
/// The health of a team, which is called "burst" in many names. The main fill shows it at once; a second fill follows slowly, together with the number.
/// So the player can see how much a hit took, or how much was healed. A third fill ("damage") lies behind both and is as long as the longer one. The
/// fills are animations whose position is the fraction of health that is lost.
/// </summary>
public sealed class HealthBar : VantrelInitializableBehaviour
{
    internal const string MainState = "BattleHUDBurstBar", CatchupState = "BattleHUDBurstBarCatchup", DamageState = "BattleHUDBurstBarDamage";
    internal const string BlinkTrigger = "BlinkRed", IsDireParameter = "Dire", IsHighlightedParameter = "Highlight";
    const int MainLayer = 0, CatchupLayer = 1, DamageLayer = 3;

    /// <summary>The fraction of health below which the bar flashes.</summary>
    const float DireHealth = .2f;

    /// <summary>The approximate time in seconds in which the second fill follows.</summary>
    const float CatchupTime = .2f;

    /// <summary>The second fill stops moving when it is as close as this to its target.</summary>
    const float MaxTargetDistance = .01f;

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

    /// <summary>The fractions of lost health that the second and the main fill show, and the one at which the second fill last stopped.</summary>
    float cachedBurstCatchup, cachedBurstValue, stopBurstUnderbarPercentDamaged;

    /// <summary>The number beside the bar, or -1 if there is none yet.</summary>
    int shownHealth = -1;
    Routine? burstCatchupAnimation;

    public void UpdateHealth()
    {
        float health = combatSystem.GetDisplayedHealth(side), lostShare = 1 - health;
        burstAnimator.Play(MainState, MainLayer, lostShare);
        ShowChange(lostShare);
        cachedBurstValue = lostShare;
        burstAnimator.Play(DamageState, DamageLayer, MathF.Min(cachedBurstCatchup, lostShare));
        burstAnimator.SetBool(IsDireParameter, health < DireHealth);

        // A second fill that still moves keeps its colours.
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
        burstAnimator.SetBool(IsHighlightedParameter, highlight);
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

    void ShowChange(float lostShare)
    {
        if (lostShare > cachedBurstValue)
        {
            burstBarImageDamage.Sprite = burstBarSpriteDecrease;
            burstAnimator.SetTrigger(BlinkTrigger);
        }
        if (lostShare < cachedBurstValue) burstHealParticleFactory.Create(burstParticleLocation, sortingLayer: 0, Layers.UI);
    }

    /// <summary>Shows the healed health in its own colour: the main fill is drawn behind the second one, which still grows.</summary>
    void SetIncreaseSprites()
    {
        (burstBarImageMain.Sprite, burstBarImageCatchup.Sprite) = (burstBarSpriteIncrease, burstBarSpriteMain);
        burstBarImageMain.Transform.SiblingIndex = 1;
    }

    /// <summary>Shows the lost health in its own colour: the second fill, which still shrinks, is drawn behind the main one.</summary>
    void SetDecreaseSprites()
    {
        (burstBarImageMain.Sprite, burstBarImageCatchup.Sprite) = (burstBarSpriteMain, burstBarSpriteDecrease);
        burstBarImageCatchup.Transform.SiblingIndex = 1;
    }

    IEnumerator CatchUp(float lostShare)
    {
        float velocity = 0;
        while (MathF.Abs(lostShare - cachedBurstCatchup) > MaxTargetDistance)
        {
            cachedBurstCatchup = SpringDamping.SmoothFloat(cachedBurstCatchup, lostShare, ref velocity, CatchupTime, SpringDamping.NoSpeedLimit, World.Time.Delta);
            ShowCatchup();
            yield return null;
        }
        cachedBurstCatchup = stopBurstUnderbarPercentDamaged = lostShare;
        SetDecreaseSprites();
        ShowCatchup();
    }

    void ShowCatchup()
    {
        burstAnimator.Play(CatchupState, CatchupLayer, cachedBurstCatchup);
        burstAnimator.Play(DamageState, DamageLayer, MathF.Min(cachedBurstCatchup, cachedBurstValue));
        int health = (int)MathF.Round((1 - cachedBurstCatchup) * meter.WholeValue);
        if (health == shownHealth) return;
        shownHealth = health;
        burstHealth.Text = health.ToString(CultureInfo.InvariantCulture);
    }
}
