/*
 * Turns pooled button objects into cards for list elements: the factory claims a button, Configure
 * fills it with an element's art, labels and state, and ReturnToPool empties it and releases it.
 * Configure cleans the button first, so the click handler, highlight and selection have to be set
 * after it. Two displays are derived from shared state and recalculated when that state changes:
 * the brightness from the lenses in darkenLenses, and the tutorial's finger from highlight,
 * selection, movement and position.
 */
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>A card for one element of a selection list. It is pooled and shows another element whenever the list is rebuilt.</summary>
public sealed class SelectionButton : VantrelInitializableBehaviour, ITierProvider, ISelectableElementProvider
{
    /// <summary>The brightness of elements that are in use or don't fit into the slot, and the lower limit for all.</summary>
    const float InUseBrightness = .25f, InvalidBrightness = 0, MinBrightness = .1f;

    [Authored] public Button Button = null!;
    [Authored] public UIRect SpriteArtArea = null!;
    [Authored] public Animator Animator = null!;
    [Authored] public SceneObject NewComp = null!;
    [Authored] public UIRect SelectionButtonInfoArea = null!;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly SelectableElementAssetService templateService = null!;
    [InjectOptional] readonly PointyFinger.Factory? pointyFingerFactory;

    /// <summary>Each lens holds a brightness for as long as there is a reason for it. The oldest one applies, because all have the same priority.</summary>
    readonly LensManager<PriorityFloatLens> darkenLenses = new();
    IFillableSlotAvatar? currentAvatar;
    ISelectionButtonInfo? currentInfo;
    Action? clickHandler;
    /// <summary>
    /// The first exists while the element is in use; the second is taken in Configure and held
    /// until the button is cleaned.
    /// </summary>
    PriorityFloatLens? equippedLens, invalidEquipLens;
    PointyFinger? pointyFinger;
    /// <summary>
    /// While this is null or no longer alive, no finger is created.
    /// </summary>
    CameraDepthSorterCanvas? depthHandler;
    IDiscernibleValue<bool>? isHighlight;
    bool isSelected, isMoving;

    public event Action<int>? OnTierUpdate;

    /// <summary>Raised when the element's brightness changes. The value is between 0 (black) and 1.</summary>
    public event Action<float>? OnEquipStateChange;
    public event Action<ISelectableElement?>? OnElementUpdate;

    public ISelectableElement? ReferenceElement { get; private set; }
    public int CurrentTier => ReferenceElement?.CurrentTier ?? 0;
    public bool IsHighlight => isHighlight?.Current ?? false;

    /// <summary>
    /// Drops the click handler and highlight of the previous element, so callers pass those in
    /// afterwards.
    /// </summary>
    public void Configure(ISelectableElement element, CameraDepthSorterCanvas? depthHandler, bool isValidToEquip)
    {
        CleanButton();
        this.depthHandler = depthHandler;
        Object.Name = element.LocalizedName;
        ReferenceElement = element;
        OnElementUpdate?.Invoke(element);
        currentAvatar = templateService.CreateAvatar(element, SpriteArtArea);
        currentInfo = templateService.CreateSelectionButtonInfo(element, SelectionButtonInfoArea, highRes: false);
        Animator.Play("SelectionButtonNormal");
        NewComp.SetActive(element.IsNew);
        // Comes after the avatar and the labels have been created, because darkening is applied to
        // whatever currentAvatar and currentInfo hold at that moment.
        UpdateEquippedStatus();
        OnTierUpdate?.Invoke(CurrentTier);
        UpdatePointyFinger();
        // Taken after the in-use lens, which is therefore older and wins: an element that is both
        // in use and invalid gets .25, one that is only invalid gets 0, raised to .1.
        if (!isValidToEquip) invalidEquipLens = Darken(InvalidBrightness);
    }

    /// <summary>
    /// Can run repeatedly, as it does when a released button is configured again: the fields are
    /// nulled, so nothing goes back to the pool twice.
    /// </summary>
    public void CleanButton()
    {
        Object.Name = nameof(SelectionButton);
        (ReferenceElement, depthHandler) = (null, null);
        // Deselecting updates the finger while the old highlight may still be on. Since
        // depthHandler is already null, that can't create a new one.
        SetSelected(false);
        ConfigureHighlight(null);
        AddListener(null);
        PointyFinger.End(ref pointyFinger);
        // The lenses go before the avatar and the labels, so that brightness updates still reach
        // objects this button owns, not ones already handed back.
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
        // Repeated calls are harmless: at most one in-use lens is held, and it is released as soon
        // as the element is no longer in use.
        if (!inUse) LensUtilities.FlushLens(ref equippedLens);
        else equippedLens ??= Darken(InUseBrightness);
        Animator.SetBool("Equipped", inUse);
    }

    public void UpdateDarkenState()
    {
        // Without a lens the brightness is 1. In use gives .25, and an invalid element's 0 becomes
        // .1, so the card stays faintly visible.
        float brightness = Math.Max(darkenLenses.Winner(static lens => lens.Priority)?.Value ?? 1, MinBrightness);
        currentInfo?.SetDarken(brightness);
        (currentAvatar as FillableSlotAvatarSprite)?.SetSpriteColor(new(brightness, brightness, brightness));
        OnEquipStateChange?.Invoke(brightness);
    }

    /// <summary>Points the tutorial's finger at the button while it is highlighted, in view, at rest and not selected yet.</summary>
    public void UpdatePointyFinger()
    {
        if (!IsHighlight || isSelected || isMoving || !IsInView())
        {
            PointyFinger.End(ref pointyFinger);
            return;
        }
        // A living finger is kept, so repeated updates don't add a second one.
        if (pointyFinger.IsAlive() || pointyFingerFactory == null || !depthHandler.IsAlive()) return;
        pointyFinger = pointyFingerFactory.Create(depthHandler.Canvas.RenderCamera!, SpriteArtArea, depthHandler.Layer + 1);
    }

    public void SetSelected(bool setTo)
    {
        isSelected = setTo;
        Animator.SetBool("Selected", setTo);
        UpdatePointyFinger();
        // Only selecting an element counts as having seen it; deselecting leaves its new mark
        // alone.
        if (!setTo || ReferenceElement is not { IsNew: true } element) return;
        element.FlagAsOld();
        NewComp.SetActive(element.IsNew);
    }

    /// <summary>Replaces the previous click handler; null only removes it.</summary>
    public void AddListener(Action? action)
    {
        // Removes just the handler added here; others on the button stay. Adding or removing null
        // changes nothing.
        Button.OnClick -= clickHandler;
        clickHandler = action;
        Button.OnClick += clickHandler;
    }

    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight)
    {
        // Unsubscribes before the field is overwritten; otherwise the old value would keep calling
        // this pooled button after it shows another element.
        if (isHighlight != null) isHighlight.OnValueChanged -= UpdatePointyFinger;
        isHighlight = highlight;
        UpdatePointyFinger();
        if (isHighlight != null) isHighlight.OnValueChanged += UpdatePointyFinger;
    }

    /// <summary>Hides the tutorial's finger while the list is moving.</summary>
    public void UpdateCachedMoving(bool moving)
    {
        isMoving = moving;
        UpdatePointyFinger();
    }

    PriorityFloatLens Darken(float brightness)
    {
        var lens = darkenLenses.CreateLens();
        lens.LoadLens(priority: 0, brightness);
        UpdateDarkenState();
        // Recalculates when the lens ends, so the card brightens again or falls back to the
        // remaining lens.
        lens.Always(UpdateDarkenState);
        return lens;
    }

    /// <summary>
    /// Compares only the height of the card's own position with the scroll view's lower and upper
    /// edges, so a card can count as in view while partly cut off. Outside a scroll view the result
    /// is false, and no finger appears.
    /// </summary>
    bool IsInView()
    {
        if (GetInParents<ScrollView>()?.Transform is not UIRect window) return false;
        Span<Vector3> corners = stackalloc Vector3[4];
        window.GetWorldCorners(corners);
        var (lowerLeft, upperLeft) = (corners[0], corners[1]);
        return Transform.Position.Y > lowerLeft.Y && Transform.Position.Y < upperLeft.Y;
    }

    /// <summary>Creates pooled copies of the button in the selection panel's template.</summary>
    public sealed class Factory
    {
        readonly Instantiator instantiator;
        readonly PoolingService pool;
        readonly Transform poolRoot;
        readonly SelectionButton template;

        public Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot, World world)
        {
            (this.instantiator, this.pool, this.poolRoot) = (instantiator, pool, poolRoot);
            // Must be set before the pool is warmed, because Instantiate copies it.
            template = world.Resources.Load<SceneObject>(SelectionPanel.Template).GetInChildren<SelectionButton>(includeInactive: true)!;
            pool.Warm(Instantiate, count: 30);
        }

        public SelectionButton Create(ISelectableElement element, CameraDepthSorterCanvas? depthHandler, bool isValidToEquip)
        {
            var button = CreateClean();
            button.Configure(element, depthHandler, isValidToEquip);
            return button;
        }

        /// <summary>Creates a button that shows no element yet.</summary>
        public SelectionButton CreateClean() => pool.Claim(Instantiate, poolRoot, Vector3.Zero);

        SelectionButton Instantiate()
        {
            var button = instantiator.Copy<SelectionButton>(template.Object);
            // Gives a fresh copy the same empty state as a button that was returned to the pool.
            button.CleanButton();
            return button;
        }
    }
}
