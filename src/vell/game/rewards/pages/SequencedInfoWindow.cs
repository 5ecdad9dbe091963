using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Rewards;

/// <summary>Pages that follow one another sideways, by a tap or by themselves, with a dot for each. The pages it is given are its own.</summary>
public sealed class SequencedInfoWindow : VantrelInitializableBehaviour
{
    const float SlideSmoothTime = .1f, Arrived = .01f;

    /// <summary>The first dot; the others are copies.</summary>
    [Authored] public Image? DotComp;
    [Authored] public Color DotSelectedColour = Color.FromHex("#00ACC0");
    [Authored] public Color DotIdleColour = Color.FromHex("#00525B");

    /// <summary>Pictures for the two kinds of dots, and the size of the current page's, where a colour is not enough.</summary>
    [Authored] public Sprite? DotSelectedSprite;
    [Authored] public Sprite? DotIdleSprite;
    [Authored] public float DotSelectedScale = 1;

    /// <summary>Over the page.</summary>
    [Authored] public Button? InteractionButton;
    [Authored] public Button? PreviousInfoButton;
    [Authored] public Button? NextInfoButtion;
    [Authored] public UIRect CurrentWindowHandle = null!;
    [Authored] public UIRect NextWindowHandle = null!;

    /// <summary>Pages that are not shown wait here.</summary>
    [Authored] public UIRect WindowRepo = null!;
    [Authored] public float TimeBetweenFeatureChanges = 5;

    [Inject] readonly Instantiator instantiator = null!;

    readonly List<Image> dots = [];
    readonly List<SequencedInfoWindowContent> pages = [];
    readonly BooleanLensManager autoForwardBlocks = new();
    int currentIndex, nextIndex, direction;
    float slideOffset, velocity, secondsWaited;
    bool doesAutoFoward, isSliding;

    /// <summary>Another page begins to come in.</summary>
    public event Action? OnSequenceWindowSwitched;

    /// <summary>Lets go of the pages it had.</summary>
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

    public void NextInfo() => SlideTo(currentIndex + 1, 1);
    public void PreviousInfo() => SlideTo(currentIndex - 1, -1);

    public void ContentClicked()
    {
        if (currentIndex < pages.Count) pages[currentIndex].OnContentClicked?.Invoke();
    }

    /// <summary>The window does not go on by itself while somebody holds such a lens.</summary>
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

    /// <summary>For as long as a screen with tips is open; so it is no routine, which would be made anew for each page.</summary>
    protected override void Frame()
    {
        if (isSliding) Slide();
        else if (doesAutoFoward && pages.Count > 1) Wait();
    }

    /// <param name="direction">1: the new page comes from the right.</param>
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
        slideOffset = SpringDamping.SmoothFloat(slideOffset, 0, ref velocity, SlideSmoothTime, 0, World.Time.Delta);
        Shift(NextWindowHandle, slideOffset);
        Shift(CurrentWindowHandle, slideOffset - direction);
        if (MathF.Abs(slideOffset) > Arrived) return;
        (isSliding, currentIndex) = (false, nextIndex);
        Settle();
    }

    /// <summary>The current page in its place and all others out of sight.</summary>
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
            var made = instantiator.Copy(DotComp, DotComp.Transform.Parent);
            made.Object.Name = DotComp.Object.Name;
            dots.Add(made);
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

    static void Put(in SequencedInfoWindowContent page, UIRect holder)
    {
        page.Content.RectContents.SetParent(holder, keepWorldPlace: false);
        page.Content.RectContents.LocalScale = Vector3.One;
    }

    /// <param name="widths">How far aside, in widths of the window.</param>
    static void Shift(UIRect handle, float widths) => (handle.AnchorMin, handle.AnchorMax) = (new(widths, 0), new(widths + 1, 1));
}
