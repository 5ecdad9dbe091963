using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Services;

namespace Vell.Game.BattleUi;

/// <summary>
/// A button in the form of a door that fills up, glows when it is full, and can then be used. It counts as full as soon as its meter is, even while
/// the fill is still rising.
/// </summary>
public abstract class BattleDoorUI : VantrelInitializableBehaviour
{
    internal const string IsActiveParameter = "Active", GlowsParameter = "Glow", RefuseTrigger = "FailActivation", IsHighlightedParameter = "Highlight";
    internal const string ClosedState = "AbilityCompInactive", OpenState = "AbilityCompActive";
    internal const string GlowOverlayState = "AbilityCompGlowActive";

    /// <summary>The fill stops moving when it is as close as this to its target.</summary>
    const float MaxTargetDistance = .01f;

    /// <summary>In degrees.</summary>
    const float FingerRotation = -100;

    [Authored] public Image abilityBar = null!;
    [Authored] public AudioClip? abilityFillAudioClip, refusalClip;
    [Authored] public Button activationButton = null!;

    /// <summary>An invisible cover that catches taps on the door while a lens disables it.</summary>
    [Authored] public Button invisibleDisable = null!;

    /// <summary>The approximate time in seconds in which the fill follows the meter.</summary>
    [Authored] public float visualChargeSpeed = .1f;
    [Authored] public Animator Animator = null!;
    [Authored] public UIRect pointyFingerLocation = null!;
    [Authored] public List<Animator> glowverlayAnimators = [];
    [Authored] public CameraDepthSorterCanvas depthHandler = null!;
    [Authored] public Canvas parentCanvas = null!;

    [Inject] protected readonly BattleHUD battleHUD = null!;
    [Inject] protected readonly Battle.VellAbilityManager vellAbilityManager = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;

    /// <summary>How far the meter of the door is filled, from 0 to 1. The visible fill, <see cref="currentAmount"/>, follows it.</summary>
    protected float targetAmount;

    /// <summary>When a tap last did something, in seconds of real time.</summary>
    protected float usedAt = float.MinValue;

    /// <summary>Whether the door stays closed because the battle's controls hide it.</summary>
    protected bool forceCloseDoor;

    /// <summary>Whether there is anything behind the door, such as an ability that the alien has learnt.</summary>
    protected bool isOpen = true;
    float currentAmount;
    bool isHighlight;
    Routine? moveBarRoutine;
    PointyFinger? pointyFinger;

    public Button ActivationButton => activationButton;

    /// <summary>Whether the door isn't moving. Always true for an inactive door.</summary>
    internal bool IsStill => !IsActiveAndEnabled || Animator.IsInState(Animator.GetBool(IsActiveParameter) ? OpenState : ClosedState);

    protected virtual bool IsReady => targetAmount >= 1 && isOpen && !forceCloseDoor;

    protected override void Initialized()
    {
        battleHUD.OnPiecesChange += UpdateArrangement;
        UpdateArrangement();
    }

    protected override void InitializedThenEnabled()
    {
        ShowFill(targetAmount);
        StartOverlays();
    }

    protected override void Destroyed()
    {
        battleHUD.OnPiecesChange -= UpdateArrangement;
        SetHighlighted(false);
    }

    /// <summary>Asks the <see cref="battleHUD"/> how the door should look, and passes that to <see cref="Arrange"/>.</summary>
    protected abstract void UpdateArrangement();

    protected void Arrange(bool isHidden, bool isDisabled, bool isHighlighted)
    {
        forceCloseDoor = isHidden;
        UpdateDoor();
        invisibleDisable.Object.SetActive(isDisabled);
        SetHighlighted(isHighlighted);
    }

    /// <summary>Returns the hint that explains the door.</summary>
    protected abstract DoorHint.Text Describe();

    /// <summary>Shows that the door can't be used yet, and explains what it does.</summary>
    protected void Refuse()
    {
        // Ignores the second half of a double tap, whose first half has used the door.
        if (World.Time.UnscaledNow < usedAt + PointerEvent.SecondTapTime) return;
        battleHUD.doorHint.Show(Describe(), Transform);
        Animator.SetTrigger(RefuseTrigger);
        audioPlayer.PlayClip(refusalClip, CVXAudioClipType.GameplayPassive, volume: 1);
    }

    protected void UpdateDoor() => Animator.SetBool(IsActiveParameter, isOpen && !forceCloseDoor);
    protected void UpdateGlow() => Animator.SetBool(GlowsParameter, IsReady);

    /// <summary>Moves the fill to a new amount. Always skips the animation if the door isn't visible.</summary>
    protected void MoveBar(float target, bool skipAnimation)
    {
        StopRoutine(moveBarRoutine);
        targetAmount = target;
        if (skipAnimation || !IsActiveAndEnabled) ShowFill(target);
        else StartRoutine(ref moveBarRoutine, MoveBarTo(target));
        UpdateGlow();
    }

    IEnumerator MoveBarTo(float target)
    {
        float velocity = 0;
        if (target > currentAmount) audioPlayer.PlayOnce(abilityFillAudioClip, CVXAudioClipType.Gameplay, volume: 1);
        while (MathF.Abs(currentAmount - target) > MaxTargetDistance)
        {
            ShowFill(SpringDamping.SmoothFloat(currentAmount, target, ref velocity, visualChargeSpeed, SpringDamping.NoSpeedLimit, World.Time.Delta));
            yield return null;
        }
        ShowFill(target);
    }

    void ShowFill(float amount) => abilityBar.FillAmount = currentAmount = amount;

    void SetHighlighted(bool isHighlighted)
    {
        isHighlight = isHighlighted;
        Animator.SetBool(IsHighlightedParameter, isHighlighted);
        if (!isHighlight)
        {
            PointyFinger.End(ref pointyFinger);
            return;
        }
        if (pointyFinger.IsAlive()) return;
        pointyFinger = pointyFingerFactory.Create(depthHandler.Canvas.Camera!, pointyFingerLocation, depthHandler.Layer + 1);
        // Mirrors the finger.
        pointyFinger.OverrideRotationAndScale(FingerRotation, new(-1, 1, 1));
    }

    /// <summary>Starts the overlays at different times of their animation, so that the glow never pauses.</summary>
    void StartOverlays()
    {
        for (int i = 0; i < glowverlayAnimators.Count; i++)
            glowverlayAnimators[i].Play(GlowOverlayState, normalizedTime: i / (float)glowverlayAnimators.Count);
    }
}
