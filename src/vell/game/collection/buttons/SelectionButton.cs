using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>One element in a list to choose from. It is pooled and shows another element each time the list is made anew.</summary>
public sealed class SelectionButton : VantrelInitializableBehaviour, ITierProvider, ISelectableElementProvider
{
    const float InUseLight = .25f, UnfitLight = 0, LeastLight = .1f;

    [Authored] public Button Button = null!;
    [Authored] public UIRect SpriteArtArea = null!;
    [Authored] public Animator Animator = null!;
    [Authored] public SceneObject NewComp = null!;
    [Authored] public UIRect SelectionButtonInfoArea = null!;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly SelectableElementAssetService templateService = null!;
    [InjectOptional] readonly PointyFinger.Factory? pointyFingerFactory;

    readonly LensManager<PriorityFloatLens> darkenLenses = new();
    IFillableSlotAvatar? currentAvatar;
    ISelectionButtonInfo? currentInfo;
    Action? listener;
    PriorityFloatLens? equippedLens, invalidEquipLens;
    PointyFinger? pointyFinger;
    CameraDepthSorterCanvas? depthHandler;
    IDiscernibleValue<bool>? isHighlight;
    bool isSelected, isMoving;

    public event Action<int>? OnTierUpdate;

    /// <summary>How brightly the element shows.</summary>
    public event Action<float>? OnEquipStateChange;
    public event Action<ISelectableElement?>? OnElementUpdate;

    public ISelectableElement? ReferenceElement { get; private set; }
    public int CurrentTier => ReferenceElement?.CurrentTier ?? 0;
    public bool IsHighlight => isHighlight?.Current ?? false;

    public void Configure(ISelectableElement withElement, CameraDepthSorterCanvas? depthHandler, bool isValidToEquip)
    {
        CleanButton();
        this.depthHandler = depthHandler;
        Object.Name = withElement.LocalizedName;
        ReferenceElement = withElement;
        OnElementUpdate?.Invoke(withElement);
        currentAvatar = templateService.CreateAvatar(withElement, SpriteArtArea);
        currentInfo = templateService.CreateSelectionButtonInfo(withElement, SelectionButtonInfoArea, highRes: false);
        Animator.Play("SelectionButtonNormal");
        NewComp.SetActive(withElement.IsNew);
        UpdateEquippedStatus();
        OnTierUpdate?.Invoke(CurrentTier);
        UpdatePointyFinger();
        if (!isValidToEquip) invalidEquipLens = Darken(UnfitLight);
    }

    public void CleanButton()
    {
        Object.Name = nameof(SelectionButton);
        (ReferenceElement, depthHandler) = (null, null);
        SetSelected(false);
        ConfigureHighlight(null);
        AddListener(null);
        PointyFinger.End(ref pointyFinger);
        LensUtilities.FlushLens(ref equippedLens);
        LensUtilities.FlushLens(ref invalidEquipLens);
        currentAvatar?.ReturnToPool();
        currentInfo?.ReturnToPool();
        (currentAvatar, currentInfo) = (null, null);
    }

    public void ReturnToPool()
    {
        CleanButton();
        pool.Release(this);
    }

    public void UpdateEquippedStatus()
    {
        bool inUse = ReferenceElement is { InUse: true };
        if (!inUse) LensUtilities.FlushLens(ref equippedLens);
        else equippedLens ??= Darken(InUseLight);
        Animator.SetBool("Equipped", inUse);
    }

    public void UpdateDarkenState()
    {
        float light = Math.Max(darkenLenses.Winner(static lens => lens.Priority)?.Value ?? 1, LeastLight);
        currentInfo?.SetDarken(light);
        (currentAvatar as FillableSlotAvatarSprite)?.SetSpriteColor(new(light, light, light));
        OnEquipStateChange?.Invoke(light);
    }

    /// <summary>Points at the button while the tutorial wants it chosen and it lies still in view.</summary>
    public void UpdatePointyFinger()
    {
        if (!IsHighlight || isSelected || isMoving || !IsInView())
        {
            PointyFinger.End(ref pointyFinger);
            return;
        }
        if (pointyFinger.IsAlive() || pointyFingerFactory == null || !depthHandler.IsAlive()) return;
        pointyFinger = pointyFingerFactory.Create(depthHandler.Canvas.RenderCamera!, SpriteArtArea, depthHandler.Layer + 1);
    }

    public void SetSelected(bool setTo)
    {
        isSelected = setTo;
        Animator.SetBool("Selected", setTo);
        UpdatePointyFinger();
        if (!setTo || ReferenceElement is not { IsNew: true } element) return;
        element.FlagAsOld();
        NewComp.SetActive(element.IsNew);
    }

    /// <summary>Takes the place of the present one.</summary>
    public void AddListener(Action? action)
    {
        Button.OnClick -= listener;
        listener = action;
        Button.OnClick += listener;
    }

    public void ConfigureHighlight(IDiscernibleValue<bool>? observable)
    {
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdatePointyFinger;
        isHighlight = observable;
        UpdatePointyFinger();
        if (isHighlight != null) isHighlight.OnValueChanged += UpdatePointyFinger;
    }

    public void UpdateCachedMoving(bool moving)
    {
        isMoving = moving;
        UpdatePointyFinger();
    }

    PriorityFloatLens Darken(float light)
    {
        var lens = darkenLenses.CreateLens();
        lens.LoadLens(0, light);
        UpdateDarkenState();
        lens.Always(UpdateDarkenState);
        return lens;
    }

    bool IsInView()
    {
        if (GetInParents<ScrollView>()?.Transform is not UIRect window) return false;
        Span<Vector3> corners = stackalloc Vector3[4];
        window.GetWorldCorners(corners);
        return Transform.Position.Y > corners[0].Y && Transform.Position.Y < corners[1].Y;
    }

    /// <summary>Hands out pooled buttons like the one in the selection panel.</summary>
    public sealed class Factory
    {
        readonly Instantiator instantiator;
        readonly PoolingService pool;
        readonly Transform poolRoot;
        readonly SelectionButton template;

        public Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot, World world)
        {
            (this.instantiator, this.pool, this.poolRoot) = (instantiator, pool, poolRoot);
            template = world.Resources.Load<SceneObject>(SelectionPanel.Template).GetInChildren<SelectionButton>(includeInactive: true)!;
            pool.Warm(Instantiate, 30);
        }

        public SelectionButton Create(ISelectableElement withElement, CameraDepthSorterCanvas? depthHandler, bool isValidToEquip)
        {
            var button = CreateClean();
            button.Configure(withElement, depthHandler, isValidToEquip);
            return button;
        }

        /// <summary>One that shows nothing yet.</summary>
        public SelectionButton CreateClean() => pool.Claim(Instantiate, poolRoot, Vector3.Zero);

        SelectionButton Instantiate()
        {
            var button = instantiator.Copy<SelectionButton>(template.Object);
            button.CleanButton();
            return button;
        }
    }
}
