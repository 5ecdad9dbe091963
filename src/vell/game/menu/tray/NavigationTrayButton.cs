using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;

namespace Vell.Game.Menu;

/// <summary>The button of a tab in the tray, with the number of new things on that tab.</summary>
public sealed class NavigationTrayButton : VantrelInitializableBehaviour
{
    internal const string IsSelectedParameter = "Selected", IsLockedParameter = "Locked", BounceTrigger = "Bounce", IdleState = "NavigationTrayButtonIdle";

    [Authored] public Button Button = null!;

    /// <summary>The labels for the different states of the button.</summary>
    [Authored] public Label[] Texts = [];

    /// <summary>Only one of them is visible at a time.</summary>
    [Authored] public Image Icon = null!, IconPressed = null!, IconSelected = null!;
    [Authored] public Animator Animator = null!;
    [Authored] public NotificationBadge NotificationBadge = null!;
    [Authored] public UIRect pointyFingerLocation = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly BreadcrumbManager breadcrumbManager = null!;
    [Inject] readonly InterfaceAnimationSpeedController speedController = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;

    /// <summary>Null in scenes without tabs. There, the tray only shows to which tab rewards fly.</summary>
    [InjectOptional] readonly PanelNavigationController? navController;

    readonly List<IDiscernibleValue<int>> listeningToCounts = [];
    readonly List<IDiscernibleValue<bool>> listeningToFlags = [];

    IDiscernibleValue<bool>? isHighlight;
    PointyFinger? pointyFinger;
    Routine? waitToBuildPointyFinger;
    bool isSelected, isTrayInUse;

    public NavigablePanelScriptable? Panel { get; private set; }

    /// <summary>Whether the button is locked because the tutorial needs the player elsewhere.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            Animator.SetBool(IsLockedParameter, value);
            UpdateInteraction();
        }
    }

    public void SetupButton(NavigablePanelScriptable panel)
    {
        Panel = panel;
        string name = localizationHelper.GetLocalizedString(panel.LocalizedID, nameof(LocalizedTextCategory.menu));
        Object.Name = name;
        foreach (var text in Texts) text.Text = name;
        (Icon.Sprite, IconPressed.Sprite, IconSelected.Sprite) = (panel.Icon, panel.IconPressed ?? panel.Icon, panel.IconSelected ?? panel.Icon);
        Button.OnStateChanged += _ => ShowIcon();
        ShowIcon();
        foreach (var type in panel.NotifyForValue)
        {
            var count = breadcrumbManager.GetObservable(type)!;
            count.OnValueChanged += UpdateBadge;
            listeningToCounts.Add(count);
        }
        foreach (var type in panel.NotifyForFlag)
        {
            var flag = breadcrumbManager.GetObservable(type)!;
            flag.OnValueChanged += UpdateBadge;
            listeningToFlags.Add(flag);
        }
        UpdateBadge();
        if (!navController.IsAlive()) return;
        Button.OnClick += () => navController.ChangePanel(panel, additionalConfiguration: null);
        navController.onLockChange += UpdateInteraction;
    }

    public void SetSelected(bool setTo)
    {
        if (setTo && !isSelected) Bounce();
        isSelected = setTo;
        Animator.SetBool(IsSelectedParameter, setTo);
        ShowIcon();
        UpdateInteraction();
    }

    /// <summary>Points a finger at the button while the value is true and a tap has an effect. Null turns this off.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight)
    {
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdateFinger;
        isHighlight = highlight;
        if (isHighlight != null) isHighlight.OnValueChanged += UpdateFinger;
        UpdateFinger();
    }

    /// <param name="isInUse">Whether the tray is up and can be tapped.</param>
    public void UpdateTrayState(bool isInUse)
    {
        isTrayInUse = isInUse;
        UpdateFinger();
    }

    public void Bounce() => Animator.SetTrigger(BounceTrigger);

    protected override void InitializedThenEnabled() => speedController.onSeqencePanelSpeedChange += UpdateSpeed;

    protected override void Deactivated()
    {
        if (IsInitialized) speedController.onSeqencePanelSpeedChange -= UpdateSpeed;
    }

    protected override void Destroyed()
    {
        ConfigureHighlight(null);
        foreach (var count in listeningToCounts) count.OnValueChanged -= UpdateBadge;
        foreach (var flag in listeningToFlags) flag.OnValueChanged -= UpdateBadge;
        if (navController.IsAlive()) navController.onLockChange -= UpdateInteraction;
    }

    void ShowIcon()
    {
        bool isPressed = !isSelected && Button.State == SelectableState.Pressed;
        IconSelected.Object.SetActive(isSelected);
        IconPressed.Object.SetActive(isPressed);
        Icon.Object.SetActive(!isSelected && !isPressed);
    }

    void UpdateInteraction()
    {
        Button.Interactable = !isSelected && !IsLocked && navController is not { NonInteractive: true };
        UpdateFinger();
    }

    void UpdateFinger()
    {
        if (isHighlight is { Current: true } && isTrayInUse && !IsLocked && !isSelected)
        {
            if (!pointyFinger.IsAlive() && waitToBuildPointyFinger is not { IsRunning: true }) StartRoutine(ref waitToBuildPointyFinger, CreateFinger());
            return;
        }
        StopRoutine(waitToBuildPointyFinger);
        PointyFinger.End(ref pointyFinger);
    }

    IEnumerator CreateFinger()
    {
        while (!Animator.IsInState(IdleState) || Animator.IsInTransition()) yield return null;
        var canvas = Object.GetInParents<Canvas>()!;
        pointyFinger = pointyFingerFactory.Create(canvas.RenderCamera!, pointyFingerLocation, canvas.SortingOrder + 1);
        // Points from above, because the edge of the screen is below.
        pointyFinger.OverrideRotationAndScale(rotation: 90, Vector3.One);
    }

    /// <summary>Rewards make the button bounce as they land on it, so it keeps pace with the reward screens.</summary>
    void UpdateSpeed() => Animator.Speed = speedController.GetSequencePanelSpeed();

    void UpdateBadge()
    {
        int sum = listeningToCounts.Sum(static count => count.Current);
        if (sum > 0) NotificationBadge.UpdateBadgeText(sum.ToString(CultureInfo.InvariantCulture));
        else NotificationBadge.UpdateBadgeText();
        NotificationBadge.SetActive(sum > 0 || listeningToFlags.Exists(static flag => flag.Current));
    }
}
