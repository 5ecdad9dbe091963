using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Rewards;

/// <summary>Shows pages that slide sideways, either on a tap or automatically, with a dot for each page. Owns the pages that it is given.</summary>
public sealed class SequencedInfoWindow : VantrelInitializableBehaviour
{
    const float SlideSmoothTime = .1f;

    /// <summary>The distance at which a page has arrived, in widths of the window.</summary>
    const float ArrivalDistance = .01f;

    /// <summary>The first dot, from which the others are copied.</summary>
    [Authored] public Image? DotComp;
    [Authored] public Color DotSelectedColour = Color.FromHex("#00ACC0");
    [Authored] public Color DotIdleColour = Color.FromHex("#00525B");

    /// <summary>Sprites for the two kinds of dots, and the scale of the current page's dot, if a different colour isn't enough.</summary>
    [Authored] public Sprite? DotSelectedSprite;
    [Authored] public Sprite? DotIdleSprite;
    [Authored] public float DotSelectedScale = 1;

    /// <summary>A button that covers the page.</summary>
    [Authored] public Button? InteractionButton;
    [Authored] public Button? PreviousInfoButton;
    [Authored] public Button? NextInfoButtion;

    /// <summary>The parents of the current page and of the one that slides in.</summary>
    [Authored] public UIRect CurrentWindowHandle = null!;
    [Authored] public UIRect NextWindowHandle = null!;

    /// <summary>The parent of all pages that aren't shown.</summary>
    [Authored] public UIRect WindowRepo = null!;

    /// <summary>How long a page stays before the next one slides in automatically, in seconds.</summary>
    [Authored] public float TimeBetweenFeatureChanges = 5;

    [Inject] readonly Instantiator instantiator = null!;

    readonly List<Image> dots = [];
    readonly List<SequencedInfoWindowContent> pages = [];
    readonly BooleanLensManager autoForwardBlocks = new();
    int currentIndex, nextIndex, direction;

    /// <summary>The position of the next page, in widths of the window.</summary>
    float slideOffset;
    float velocity, secondsWaited;
    bool doesAutoFoward, isSliding;

    /// <summary>Raised when another page starts to slide in.</summary>
    public event Action? OnSequenceWindowSwitched;

    /// <summary>Replaces the pages and finishes the previous ones.</summary>
    public void Configure(IEnumerable<SequencedInfoWindowContent> contents, bool doesAutoFoward)
    {
        Initialize();
        isSliding = false;
        for (int i = pages.Count - 1; i >= 0; i--) pages[i].Content.Finish();
        pages.Clear();
        pages.AddRange(contents);
        (this.doesAutoFoward, currentIndex) = (doesAutoFoward, 0);
        Settle();
    }

    public void NextInfo() => SlideTo(currentIndex + 1, direction: 1);
    public void PreviousInfo() => SlideTo(currentIndex - 1, direction: -1);

    public void ContentClicked()
    {
        if (currentIndex < pages.Count) pages[currentIndex].OnContentClicked?.Invoke();
    }

    /// <summary>Prevents the window from advancing automatically until the lens is finished.</summary>
    public Lens RequestBlockAutoForward() => autoForwardBlocks.CreateLens();

    protected override void Initialized()
    {
        if (DotComp.IsAlive()) dots.Add(DotComp);
        WindowRepo.Object.SetActive(false);
        UpdateArt();
    }

    protected override void InitializedThenEnabled()
    {
        if (InteractionButton.IsAlive()) InteractionButton.OnClick += ContentClicked;
        // The last slide may have been cut off on its way.
        Settle();
    }

    protected override void Deactivated()
    {
        if (!IsInitialized) return;
        if (InteractionButton.IsAlive()) InteractionButton.OnClick -= ContentClicked;
        isSliding = false;
    }

    /// <summary>Not a coroutine, because a new one would be created for each page while a screen with tips is open.</summary>
    protected override void Frame()
    {
        if (isSliding) Slide();
        else if (doesAutoFoward && pages.Count > 1) Wait();
    }

    /// <param name="direction">1 if the new page comes from the right.</param>
    void SlideTo(int index, int direction)
    {
        if (pages.Count < 2 || isSliding || !IsActiveAndEnabled) return;
        (isSliding, nextIndex, this.direction) = (true, (index + pages.Count) % pages.Count, direction);
        (slideOffset, velocity) = (direction, 0);
        OnSequenceWindowSwitched?.Invoke();
        UpdateArt();
        Put(pages[nextIndex], NextWindowHandle);
        Slide();
    }

    void Slide()
    {
        slideOffset = SpringDamping.SmoothFloat(slideOffset, 0, ref velocity, SlideSmoothTime, SpringDamping.NoSpeedLimit, World.Time.Delta);
        Shift(NextWindowHandle, slideOffset);
        Shift(CurrentWindowHandle, slideOffset - direction);
        if (MathF.Abs(slideOffset) > ArrivalDistance) return;
        (isSliding, currentIndex) = (false, nextIndex);
        Settle();
    }

    /// <summary>Puts the current page in its place and hides all others.</summary>
    void Settle()
    {
        for (int i = 0; i < pages.Count; i++) Put(pages[i], i == currentIndex ? CurrentWindowHandle : WindowRepo);
        Shift(CurrentWindowHandle, 0);
        UpdateArt();
        secondsWaited = 0;
    }

    void Wait()
    {
        secondsWaited += World.Time.Delta;
        if (InteractionButton is { State: SelectableState.Pressed } || autoForwardBlocks.AnyLensesExist()) secondsWaited = 0;
        if (secondsWaited > TimeBetweenFeatureChanges) NextInfo();
    }

    void UpdateArt()
    {
        bool canTap = !isSliding && currentIndex < pages.Count && pages[currentIndex].OnContentClicked != null;
        if (InteractionButton.IsAlive()) InteractionButton.Interactable = canTap;
        if (PreviousInfoButton.IsAlive()) PreviousInfoButton.Interactable = pages.Count > 1;
        if (NextInfoButtion.IsAlive()) NextInfoButtion.Interactable = pages.Count > 1;
        if (!DotComp.IsAlive()) return;
        while (dots.Count < pages.Count)
        {
            var dot = instantiator.Copy(DotComp, DotComp.Transform.Parent);
            dot.Object.Name = DotComp.Object.Name;
            dots.Add(dot);
        }
        for (int i = 0; i < dots.Count; i++)
        {
            bool isCurrent = i == currentIndex;
            dots[i].Object.SetActive(i < pages.Count);
            dots[i].Transform.LocalScale = new(isCurrent ? DotSelectedScale : 1);
            dots[i].Color = isCurrent ? DotSelectedColour : DotIdleColour;
            if ((isCurrent ? DotSelectedSprite : DotIdleSprite) is { } sprite) dots[i].Sprite = sprite;
        }
    }

    static void Put(in SequencedInfoWindowContent page, UIRect parent)
    {
        page.Content.RectContents.SetParent(parent, keepWorldPlace: false);
        page.Content.RectContents.LocalScale = Vector3.One;
    }

    /// <param name="widths">How far to shift sideways, in widths of the window.</param>
    static void Shift(UIRect handle, float widths) => (handle.AnchorMin, handle.AnchorMax) = (new(widths, 0), new(widths + 1, 1));
}
