using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>
/// Shows a slot for a member of the team or a crystal: the element in it, or an invitation to fill it. The art exists only while the slot is active.
/// </summary>
public sealed class FillableSlot : VantrelInitializableBehaviour, ITierProvider, IUISlotProvider, ISelectableElementProvider
{
    /// <summary>The animator's parameter that lets the slot appear.</summary>
    internal const string ShownParameter = "Active";

    [Authored] public ObservableButton? Button;
    [Authored] public Label? SlotName;

    /// <summary>The text of the invitation. If null, <see cref="SlotName"/> shows it.</summary>
    [Authored] public Label? EmptySlotName;
    [Authored] public Image? EmptySlotImage;

    /// <summary>Other objects that are visible only with an element, and only without one.</summary>
    [Authored] public SceneObject? FilledLook, EmptyLook;
    [Authored] public UIRect SlotArtArea = null!;
    [Authored] public UIRect? InfoArea;
    [Authored] public UIRect? FunctionArea;

    /// <summary>Whether to show an animated figure or a large crystal instead of a small picture.</summary>
    [Authored] public bool isHighRes = true;

    /// <summary>Whether to also show the button for an element that is ready.</summary>
    [Authored] public bool showSecondaryFunction;

    /// <summary>Plays the animation in which the slot appears.</summary>
    [Authored] public Animator? Animator;

    /// <summary>Visible while the tutorial points at the slot.</summary>
    [Authored] public SceneObject? Highlight;

    [Inject] readonly SelectableElementAssetService templateService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [InjectOptional] readonly PointyFinger.Factory? pointyFingerFactory;

    readonly LensManager<Lens> holdOverrides = new();
    IUISlot? linkedSlot;
    IFillableSlotAvatar? currentAvatar;
    ISelectionButtonInfo? currentInfo;
    IFillableSlotFunction? currentFunction;
    IDiscernibleValue<bool>? isHighlight;
    PointyFinger? pointyFinger;
    bool active;

    public event Action<int>? OnTierUpdate;
    public event Action<IUISlot>? OnSlotUpdate;
    public event Action<ISelectableElement?>? OnElementUpdate;

    /// <summary>The slot to show. This component cleans it up when it is destroyed.</summary>
    public IUISlot? LinkedSlot
    {
        get => linkedSlot;
        set
        {
            if (linkedSlot != null) linkedSlot.SlotChanged -= SetupArt;
            linkedSlot = value;
            if (linkedSlot != null) linkedSlot.SlotChanged += SetupArt;
            SetupArt();
        }
    }

    /// <summary>Whether the slot shows its element or the invitation. An inactive slot returns its art to the pool.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            if (Animator.IsAlive()) Animator.SetBool(ShownParameter, value);
            if (value) SetupArt();
            else CleanSlot();
        }
    }

    public IUISlot? CurrentSlot => linkedSlot;
    public ISelectableElement? ReferenceElement => linkedSlot?.Element?.Data;
    public bool IsEmpty => ReferenceElement == null;
    public int CurrentTier => ReferenceElement?.CurrentTier ?? 0;
    public bool IsFullyLoaded => currentAvatar?.FullyLoaded ?? true;
    public bool IsHolding => holdOverrides.AnyLensesExist();

    /// <summary>Freezes what the slot shows until all of these lenses are finished.</summary>
    public Lens RequestHold()
    {
        var lens = holdOverrides.CreateLens();
        lens.Always(SetupArt);
        return lens;
    }

    /// <summary>Whether the tutorial's finger points at the slot.</summary>
    public bool IsPointedAt => pointyFinger.IsAlive();

    /// <summary>Lets the tutorial point at the slot while the value is true and the slot can be tapped; null ends that.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight)
    {
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdatePointyFinger;
        isHighlight = highlight;
        UpdatePointyFinger();
        if (isHighlight != null) isHighlight.OnValueChanged += UpdatePointyFinger;
    }

    /// <summary>A slot in a tab that was never opened has subscribed to events already, so <see cref="Destroyed"/> must run.</summary>
    protected override bool IsInUse => base.IsInUse || linkedSlot != null || isHighlight != null;

    protected override void Initialized()
    {
        if (Button.IsAlive()) Button.CurrentInteractionState.OnValueChanged += UpdatePointyFinger;
    }

    protected override void Destroyed()
    {
        if (linkedSlot != null)
        {
            linkedSlot.SlotChanged -= SetupArt;
            linkedSlot.Cleanup();
        }
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdatePointyFinger;
        isHighlight = null;
    }

    void SetupArt()
    {
        if (IsHolding || linkedSlot == null || !this.IsAlive()) return;
        var element = ReferenceElement;
        OnElementUpdate?.Invoke(element);
        OnSlotUpdate?.Invoke(linkedSlot);
        FilledLook?.SetActive(element != null);
        EmptyLook?.SetActive(element == null);
        if (EmptySlotImage.IsAlive()) EmptySlotImage.Object.SetActive(element == null);
        if (active)
        {
            CleanSlot();
            if (element == null) ShowEmptySlot();
            else Show(element);
        }
        OnTierUpdate?.Invoke(active ? CurrentTier : 0);
    }

    void Show(ISelectableElement element)
    {
        if (SlotName.IsAlive()) SlotName.Text = element.LocalizedName;
        var depthHandler = GetInParents<CameraDepthSorterCanvas>(includeInactive: true);
        currentAvatar = templateService.CreateAvatar(element, SlotArtArea, depthHandler, isHighRes);
        if (FunctionArea.IsAlive()) currentFunction = templateService.CreateFillableSlotFunction(this, element, GetInParents<IPanel>(includeInactive: true), FunctionArea);
        if (showSecondaryFunction) currentFunction?.ShowSecondary();
        if (InfoArea.IsAlive()) currentInfo = templateService.CreateSelectionButtonInfo(element, InfoArea, isHighRes);
    }

    void ShowEmptySlot()
    {
        if (GetInParents<IEmptySlotProvider>(includeInactive: true)?.EmptySlotProfile is not { } profile) return;
        var caption = EmptySlotName.IfAlive() ?? SlotName;
        if (caption.IsAlive()) caption.Text = localizationHelper.GetLocalizedString(profile.LocalizedID, "menu").ToUpper(World.Typography.Culture);
        if (EmptySlotImage.IsAlive()) EmptySlotImage.Sprite = profile.Avatar;
    }

    void CleanSlot()
    {
        if (SlotName.IsAlive()) SlotName.Text = "";
        if (EmptySlotName.IsAlive()) EmptySlotName.Text = "";
        if (EmptySlotImage.IsAlive()) EmptySlotImage.Sprite = null;
        var (avatar, info, function) = (currentAvatar, currentInfo, currentFunction);
        // Cleared first: the function may finish a hold, whose handler calls SetupArt and thus CleanSlot again.
        (currentAvatar, currentInfo, currentFunction) = (null, null, null);
        avatar?.ReturnToPool();
        info?.ReturnToPool();
        function?.ReturnToPool();
    }

    void UpdatePointyFinger()
    {
        bool shouldPoint = isHighlight is { Current: true } && Button is not { IsUsable: false };
        Highlight?.SetActive(shouldPoint);
        if (!shouldPoint)
        {
            PointyFinger.End(ref pointyFinger);
            return;
        }
        if (pointyFinger.IsAlive() || GetInParents<CameraDepthSorterCanvas>() is not { } depthHandler) return;
        pointyFinger = pointyFingerFactory?.Create(depthHandler.Canvas.RenderCamera!, SlotArtArea, depthHandler.Layer + 1);
    }
}
