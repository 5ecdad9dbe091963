using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>
/// Arranges the back buttons of all screens, and hides them while something needs the whole screen. Only the button of the foremost screen can be used;
/// Escape does the same as a tap on it.
/// </summary>
public sealed class BackButtonController : VantrelInitializableBehaviour
{
    /// <summary>The offset of each button from the one in front of it, so that the player sees how many there are.</summary>
    static readonly Vector3 OffsetPerScreen = new(-25, 25, 0);

    [Inject] readonly OnlineSyncPanel _onlineSyncPanel = null!;
    [Inject] readonly Foreground foreground = null!;

    readonly Dictionary<BackButton, ILens?> nonInteractionLenses = [];
    readonly List<RaycastHit> hits = [];
    Lens? windowLens;

    /// <summary>The button of the foremost screen is the last.</summary>
    public List<BackButton> ActiveButtons { get; } = [];
    public LensManager<Lens> HideLenses { get; } = new();

    /// <summary>Hides all back buttons until the lens is finished.</summary>
    public Lens RequestHiddenLens()
    {
        Initialize();
        var lens = HideLenses.CreateLens();
        lens.Always(UpdateHidden);
        UpdateHidden();
        return lens;
    }

    public void AddButton(BackButton button)
    {
        ActiveButtons.Add(button);
        nonInteractionLenses[button] = null;
        button.SetHide(HideLenses.AnyLensesExist());
        Arrange();
    }

    public void RemoveButton(BackButton button)
    {
        ActiveButtons.Remove(button);
        if (nonInteractionLenses.Remove(button, out var lens)) LensUtilities.FlushLens(ref lens);
        Arrange();
    }

    protected override void Initialized()
    {
        foreground.OnChange += OnForegroundChange;
        OnForegroundChange();
    }

    protected override void Destroyed() => foreground.OnChange -= OnForegroundChange;

    protected override void Frame()
    {
        if (!World.Input.KeysPressed.Contains(Key.Escape) || ActiveButtons.Count == 0 || !_onlineSyncPanel.IsFullyOffscreen) return;
        var top = ActiveButtons[^1];
        if (top.Button.IsUsable && top.IsFullyActive && IsUncovered(top)) top.Button.Click();
    }

    /// <summary>Whether a finger could tap the button. If something covers it, such as a dialogue, Escape does nothing either.</summary>
    bool IsUncovered(BackButton button)
    {
        if (EventSystem.Current is not { } eventSystem || button.depthHandler.Canvas.RenderCamera is not { } camera) return true;
        var pixel = camera.WorldToScreen(button.buttonTransform.Position);
        hits.Clear();
        eventSystem.RaycastAll(new(pixel.X, pixel.Y), hits);
        return hits.Count > 0 && hits[0].Object.GetInParents<BackButton>() == button;
    }

    void OnForegroundChange()
    {
        if (foreground.LocksBelow) windowLens ??= RequestHiddenLens();
        else LensUtilities.FlushLens(ref windowLens);
    }

    void UpdateHidden()
    {
        foreach (var button in ActiveButtons) button.SetHide(HideLenses.AnyLensesExist());
        UpdateInteraction();
    }

    void Arrange()
    {
        for (int i = 0; i < ActiveButtons.Count; i++) ActiveButtons[i].UpdatePosition(OffsetPerScreen * (ActiveButtons.Count - 1 - i));
        UpdateInteraction();
    }

    void UpdateInteraction()
    {
        foreach (var button in ActiveButtons)
        {
            var lens = nonInteractionLenses[button];
            if (button != ActiveButtons[^1] || HideLenses.AnyLensesExist()) lens ??= button.RequestButtonNonInteractable();
            else LensUtilities.FlushLens(ref lens);
            nonInteractionLenses[button] = lens;
        }
    }
}
