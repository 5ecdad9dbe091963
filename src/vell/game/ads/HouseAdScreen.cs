using System.Globalization;
using Vell.Game.Menu;

namespace Vell.Game.Ads;

/// <summary>A poster over the whole game. After a few seconds it can be closed; Escape closes it sooner, without the reward.</summary>
public sealed class HouseAdScreen : FrontWindow
{
    internal const string Template = "Prefabs/UI/HouseAd";
    const float SecondsUntilClosable = 5, FadeSeconds = .25f;

    /// <summary>How much the picture has grown at the end, as a fraction of its size.</summary>
    const float Growth = .05f;

    [Authored] public CanvasGroup group = null!;
    [Authored] public Image picture = null!;

    /// <summary>One object with all texts for each poster.</summary>
    [Authored] public List<SceneObject> posterTexts = [];
    [Authored] public SceneObject countdown = null!;
    [Authored] public Image ring = null!;
    [Authored] public Label number = null!;
    [Authored] public Button close = null!;

    /// <summary>Says that closing early forfeits the reward.</summary>
    [Authored] public SceneObject warning = null!;

    Action<bool>? whenClosed;
    float age;
    bool wasSeen;

    internal bool IsLeaving { get; private set; }

    /// <param name="posterIndex">May exceed the number of posters: after the last one, the first one follows again.</param>
    /// <param name="whenClosed">Called with true if the poster was seen to its end.</param>
    public void Show(int posterIndex, bool isRewarded, Action<bool> whenClosed)
    {
        EnterForeground();
        this.whenClosed = whenClosed;
        posterIndex %= posterTexts.Count;
        picture.Sprite = World.Resources.Load<Sprite>("kit/posters/" + HouseAdTemplate.Posters[posterIndex].Name);
        posterTexts[posterIndex].SetActive(true);
        warning.SetActive(isRewarded);
        ShowCountdown();
    }

    public void Close()
    {
        if (IsLeaving) return;
        wasSeen = age >= SecondsUntilClosable;
        IsLeaving = true;
    }

    protected internal override void EscapePressed() => Close();

    protected override void Frame()
    {
        float step = World.Time.UnscaledDelta;
        group.Alpha = Math.Clamp(group.Alpha + (IsLeaving ? -step : step) / FadeSeconds, 0, 1);
        if (IsLeaving && group.Alpha <= 0) Leave();
        if (IsLeaving) return;
        age += step;
        ShowCountdown();
    }

    void ShowCountdown()
    {
        float remaining = Math.Max(0, SecondsUntilClosable - age);
        ring.FillAmount = remaining / SecondsUntilClosable;
        number.Text = ((int)MathF.Ceiling(remaining)).ToString(CultureInfo.InvariantCulture);
        countdown.SetActive(remaining > 0);
        close.Object.SetActive(remaining <= 0);
        if (remaining <= 0) warning.SetActive(false);
        // On screens that are taller than the poster, it is enlarged to fill them.
        float height = ((UIRect)group.Transform).Rect.Height;
        picture.Transform.LocalScale = new(Math.Max(1, height / ScreenInfo.ReferenceHeight) * (1 + Growth * (1 - remaining / SecondsUntilClosable)));
    }

    void Leave()
    {
        Object.Destroy();
        whenClosed?.Invoke(wasSeen);
    }
}
