using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>The button that leads back from a screen in front of others. Each screen has its own, which disappears when it is tapped.</summary>
public sealed class BackButton : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/BackButton";
    internal const string IsShown = "Active", IsHidden = "Hide", ShownState = "BackButtonMotionActive", RemovedState = "BackButtonMotionInactive", UnhiddenState = "Here";

    /// <summary>The animator's layer that moves the button aside while it is hidden.</summary>
    const int HidingLayer = 1;

    static readonly Vector3 usualPosition = new(UserInterfaceConstants.BackButtonXOffset, UserInterfaceConstants.BackButtonYOffset, 0);

    [Authored] public Button Button = null!;
    [Authored] public UIRect buttonTransform = null!;
    [Authored] public Animator BackButtonAnimator = null!;
    [Authored] public UIRect pointyFingerLocation = null!;
    [Authored] public CanvasGroup ButtonGroup = null!;
    [Authored] public CameraDepthSorterCanvas depthHandler = null!;

    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly BackButtonController backButtonController = null!;
    [Inject] readonly PoolingService pool = null!;

    readonly LensManager<Lens> preventInteractionLenses = new(), hideLenses = new();
    readonly PositionSpringDamper positionDamper = new() { SmoothTime = .1f, Current = usualPosition };
    Action? onTap;
    IDiscernibleValue<bool>? isHighlight;
    PointyFinger? pointyFinger;
    ILens? transitionLens, controllerLens;
    Routine? offsetRoutine, waitToBuildPointyFinger, transition;
    bool isActive;

    public bool IsFullyActive => isActive && BackButtonAnimator.IsInState(ShownState);

    /// <summary>Disables the button until the lens is finished.</summary>
    public ILens RequestButtonNonInteractable()
    {
        var lens = preventInteractionLenses.CreateLens();
        lens.Always(UpdateInteraction);
        UpdateInteraction();
        return lens;
    }

    /// <summary>Points a finger at the button while the value is true. Null turns this off.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight)
    {
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdateFinger;
        isHighlight = highlight;
        if (isHighlight != null) isHighlight.OnValueChanged += UpdateFinger;
        UpdateFinger();
    }

    public void SetActive(bool setTo)
    {
        Initialize();
        isActive = setTo;
        transitionLens ??= RequestButtonNonInteractable();
        BackButtonAnimator.SetBool(IsShown, setTo);
        if (setTo) backButtonController.AddButton(this);
        StopRoutine(transition);
        StartRoutine(ref transition, FinishTransition(setTo));
        UpdateFinger();
    }

    /// <summary>Hides and disables the button until all of these lenses are finished.</summary>
    public ILens RequestHidden()
    {
        var lens = hideLenses.CreateLens();
        lens.Always(UpdateHidden);
        UpdateHidden();
        return lens;
    }

    /// <summary>For <see cref="BackButtonController"/>, which hides all buttons together.</summary>
    public void SetHide(bool setTo)
    {
        if (setTo) controllerLens ??= RequestHidden();
        else LensUtilities.FlushLens(ref controllerLens);
    }

    /// <summary>Glides to a position with this offset from the usual one.</summary>
    public void UpdatePosition(Vector3 offset)
    {
        if (!IsActiveAndEnabled || IsDestroyed) return;
        StopRoutine(offsetRoutine);
        StartRoutine(ref offsetRoutine, Glide(usualPosition + offset));
    }

    protected override void Initialized()
    {
        buttonTransform.LocalPosition = usualPosition;
        Button.OnClick += Click;
    }

    protected override void Destroyed()
    {
        ConfigureHighlight(null);
        if (isActive) backButtonController.RemoveButton(this);
    }

    void Click()
    {
        // A second tap while the button disappears was meant for this screen. It mustn't close the next one, too.
        if (!isActive) return;
        onTap?.Invoke();
        // The action may have deactivated the button together with its screen.
        if (IsActiveAndEnabled) SetActive(false);
    }

    IEnumerator FinishTransition(bool isAppearing)
    {
        while (!BackButtonAnimator.IsInState(isAppearing ? ShownState : RemovedState)) yield return null;
        if (isAppearing) LensUtilities.FlushLens(ref transitionLens);
        else ReturnToPool();
    }

    IEnumerator Glide(Vector3 target)
    {
        positionDamper.Target = target;
        while (Vector3.Distance(positionDamper.Current, target) > .1f)
        {
            buttonTransform.LocalPosition = positionDamper.Update(World.Time.UnscaledDelta);
            yield return null;
        }
        buttonTransform.LocalPosition = positionDamper.Current = target;
    }

    void ReturnToPool()
    {
        StopRoutine(offsetRoutine);
        ConfigureHighlight(null);
        LensUtilities.FlushLens(ref transitionLens);
        backButtonController.RemoveButton(this);
        depthHandler.Layer = 0;
        foreach (var lenses in (ReadOnlySpan<LensManager<Lens>>)[preventInteractionLenses, hideLenses])
            while (lenses.TypedLenses.Count > 0) lenses.TypedLenses[^1].Finish();
        controllerLens = null;
        onTap = null;
        (positionDamper.Current, positionDamper.Velocity, buttonTransform.LocalPosition) = (usualPosition, default, usualPosition);
        pool.Release(this);
    }

    void UpdateHidden()
    {
        BackButtonAnimator.SetBool(IsHidden, hideLenses.AnyLensesExist());
        UpdateInteraction();
    }

    void UpdateInteraction()
    {
        ButtonGroup.Interactable = ButtonGroup.BlocksRaycasts = !preventInteractionLenses.AnyLensesExist() && !hideLenses.AnyLensesExist();
        UpdateFinger();
    }

    void UpdateFinger()
    {
        bool shouldPoint = isHighlight is { Current: true } && isActive && ButtonGroup.Interactable;
        if (shouldPoint)
        {
            if (pointyFinger == null && waitToBuildPointyFinger is not { IsRunning: true }) StartRoutine(ref waitToBuildPointyFinger, CreateFinger());
            return;
        }
        StopRoutine(waitToBuildPointyFinger);
        PointyFinger.End(ref pointyFinger);
    }

    IEnumerator CreateFinger()
    {
        // The button may still be growing, or sliding in from the side.
        while (!BackButtonAnimator.IsInState(ShownState) || !BackButtonAnimator.IsInState(UnhiddenState, HidingLayer) || BackButtonAnimator.IsInTransition(HidingLayer)) yield return null;
        pointyFinger = pointyFingerFactory.Create(depthHandler.Canvas.Camera!, pointyFingerLocation, depthHandler.Layer + 1);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot, CameraDepthSorter depthManager)
        : PooledFactory<BackButton>(instantiator, pool, poolRoot, Template, madeInAdvance: 3)
    {
        /// <summary>Creates a button in front of everything that is visible now.</summary>
        public BackButton Create(Action onTap, IDiscernibleValue<bool>? isHighlight)
        {
            var button = Claim();
            button.Transform.SetParent(null, keepWorldPlace: false);
            button.Transform.LocalScale = Vector3.One;
            button.depthHandler.Layer = depthManager.GetCurrentMaxLayer(overrideLayerable: true) + 1;
            button.onTap = onTap;
            button.SetActive(true);
            if (isHighlight != null) button.ConfigureHighlight(isHighlight);
            return button;
        }
    }
}
