using Kestra.Vantrel;
using Vell.App.Debug;
using Vell.Game.Services;

namespace Vell.Tests.Rewards;

public sealed class InfoWindowTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly SequencedInfoWindow window;
    readonly List<string> finished = [], tapped = [];

    public InfoWindowTests()
    {
        var services = screen.Test.Scene.Container;
        GalleryServices.Install(services);
        var node = new TemplateNode(screen.Add(100, 500, 900, 800), "test", screen.World.Resources);
        window = node.InfoPages();
        services.InjectTree(node.Object);
        screen.Step();
    }

    public void Dispose() => screen.Dispose();

    string Shown => window.CurrentWindowHandle[0].Object.Name;
    void Wait(double seconds) => screen.Step((int)(seconds * 60));
    void TapNext() => screen.Tap(985, 900);
    void TapPage() => screen.Tap(550, 900);

    void Show(bool turnsAutomatically, params string[] names) => window.Configure(names.Select(name =>
        new SequencedInfoWindowContent(new Page(screen.Add(0, 0, 10, 10), name, finished), name == "plain" ? null : () => tapped.Add(name))), turnsAutomatically);

    sealed class Page : IFinishableRectContent
    {
        readonly List<string> finished;

        public Page(SceneObject page, string name, List<string> finished)
        {
            (RectContents, this.finished) = ((UIRect)page.Transform, finished);
            page.Name = name;
        }

        public UIRect RectContents { get; }

        public void Finish()
        {
            finished.Add(RectContents.Object.Name);
            RectContents.Object.DestroyNow();
        }
    }

    [Fact]
    public void An_info_window_turns_its_pages_by_itself_but_not_while_it_is_touched_or_blocked()
    {
        Show(turnsAutomatically: true, "a", "b", "c");
        Wait(4);
        screen.Touch(TouchPhase.Began, 550, 900);
        Wait(4);
        screen.Touch(TouchPhase.Ended, 550, 900);
        Wait(4);
        Assert.Equal("a", Shown);
        Wait(2.5);
        Assert.Equal("b", Shown);

        using (window.RequestBlockAutoForward()) Wait(12);
        Assert.Equal("b", Shown);
        Wait(13);
        Assert.Equal("a", Shown);
    }

    [Fact]
    public void Taps_turn_one_page_at_a_time_and_reach_only_the_page_that_is_shown()
    {
        Show(turnsAutomatically: false, "a", "plain");
        TapPage();
        TapNext();
        TapNext();
        TapPage();
        Wait(1.5);
        Assert.Equal("plain", Shown);
        TapPage();
        TapNext();
        Wait(1.5);
        TapPage();
        Assert.Equal(["a", "a"], tapped);

        Show(turnsAutomatically: true, "single");
        Assert.Equal(["plain", "a"], finished);
        TapNext();
        Wait(6);
        Assert.Equal("single", Shown);
    }

    [Fact]
    public void An_info_window_disabled_while_it_turns_a_page_comes_back_with_one_complete_page()
    {
        Show(turnsAutomatically: false, "a", "b");
        TapNext();
        Wait(.1);
        window.Object.SetActive(false);
        window.Object.SetActive(true);
        Assert.Equal(("a", Vector2.Zero, Vector2.One), (Shown, window.CurrentWindowHandle.AnchorMin, window.CurrentWindowHandle.AnchorMax));
        Assert.Equal(0, window.NextWindowHandle.ChildCount);
    }
}
