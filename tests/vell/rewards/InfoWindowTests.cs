using Kestra.Vantrel;
using Vell.App.Debug;
using Vell.Game.Services;

namespace Vell.Tests.Rewards;

public sealed class InfoWindowTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly SequencedInfoWindow window;
    readonly List<string> finishedPages = [], tappedPages = [];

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

    /// <summary>The window has two handles: one holds the page that is shown, the other the page that is moving in.</summary>
    string ShownPage => window.CurrentWindowHandle[0].Object.Name;
    void Wait(double seconds) => screen.Step((int)(seconds * 60));
    void TapNext() => screen.Tap(985, 900);
    void TapPage() => screen.Tap(550, 900);

    /// <summary>Replaces the window's pages. The page "plain" doesn't react to taps.</summary>
    void SetPages(bool turnsAutomatically, params string[] names) => window.Configure(names.Select(name =>
        new SequencedInfoWindowContent(new Page(screen.Add(0, 0, 10, 10), name, finishedPages), name == "plain" ? null : () => tappedPages.Add(name))), turnsAutomatically);

    sealed class Page : IFinishableRectContent
    {
        readonly List<string> finishedPages;

        public Page(SceneObject page, string name, List<string> finishedPages)
        {
            (RectContents, this.finishedPages) = ((UIRect)page.Transform, finishedPages);
            page.Name = name;
        }

        public UIRect RectContents { get; }

        public void Finish()
        {
            finishedPages.Add(RectContents.Object.Name);
            RectContents.Object.DestroyNow();
        }
    }

    /// <summary>The window turns to the next page after 5 seconds without a touch.</summary>
    [Fact]
    public void An_info_window_turns_its_pages_by_itself_but_not_while_it_is_touched_or_blocked()
    {
        SetPages(turnsAutomatically: true, "a", "b", "c");
        Wait(4);
        screen.Touch(TouchPhase.Began, 550, 900);
        Wait(4);
        screen.Touch(TouchPhase.Ended, 550, 900);
        Wait(4);
        Assert.Equal("a", ShownPage);
        Wait(2.5);
        Assert.Equal("b", ShownPage);

        using (window.RequestBlockAutoForward()) Wait(12);
        Assert.Equal("b", ShownPage);
        // Long enough for two pages: "c", and then "a" again.
        Wait(13);
        Assert.Equal("a", ShownPage);
    }

    [Fact]
    public void Taps_turn_one_page_at_a_time_and_reach_only_the_page_that_is_shown()
    {
        SetPages(turnsAutomatically: false, "a", "plain");
        TapPage();
        TapNext();
        // These two have no effect, because a page is being turned.
        TapNext();
        TapPage();
        Wait(1.5);
        Assert.Equal("plain", ShownPage);
        TapPage();
        TapNext();
        Wait(1.5);
        TapPage();
        Assert.Equal(["a", "a"], tappedPages);

        SetPages(turnsAutomatically: true, "single");
        // The old pages are finished from the last to the first.
        Assert.Equal(["plain", "a"], finishedPages);
        TapNext();
        Wait(6);
        Assert.Equal("single", ShownPage);
    }

    [Fact]
    public void An_info_window_disabled_while_it_turns_a_page_comes_back_with_one_complete_page()
    {
        SetPages(turnsAutomatically: false, "a", "b");
        TapNext();
        Wait(.1);
        window.Object.SetActive(false);
        window.Object.SetActive(true);
        Assert.Equal("a", ShownPage);
        // The page fills the window instead of being shifted sideways.
        Assert.Equal((Vector2.Zero, Vector2.One), (window.CurrentWindowHandle.AnchorMin, window.CurrentWindowHandle.AnchorMax));
        Assert.Equal(0, window.NextWindowHandle.ChildCount);
    }
}
