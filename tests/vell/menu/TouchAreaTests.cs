using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.Tests.Menu;

/// <summary>Checks that small buttons also react to taps just outside their edges, but never to taps on their neighbours.</summary>
public sealed class TouchAreaTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly List<string> tapped = [];

    public TouchAreaTests() => GalleryServices.Install(Services);

    public void Dispose() => screen.Dispose();

    Container Services => screen.Test.Scene.Container;

    [Fact]
    public void The_switches_of_the_pause_panel_have_equally_high_touch_areas_that_do_not_overlap()
    {
        var pause = Services.Instantiator.Copy<PausePanel>(PausePanel.Template);
        pause.OpenModal();
        screen.Step(60);
        RecordTaps(pause.Object);
        // Taps down through all three switches, to the upper edge of the button below them.
        for (int y = 722; y < 1176; y += 4)
        {
            screen.Tap(852, y);
            // Waits, so that two taps don't count as a double tap.
            screen.Step(45);
        }
        // The rows of the switches are named Follower0 to Follower2. With taps 4 units apart, 33 of them make an area 132 units high.
        Assert.Equal([("Follower0", 33), ("Follower1", 33), ("Follower2", 33)], tapped.CountBy(static name => name).Select(static pair => (pair.Key, pair.Value)));
    }

    [Fact]
    public void The_currency_displays_react_to_taps_just_above_and_below_them_but_not_between_them()
    {
        Services.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
        RecordTaps(Services.Resolve<GameHud>().Object);
        screen.Step();
        // Above and below the first display, between the two, above and below the second, and too far below the first.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(235, 56), (235, 184), (425, 120), (615, 56), (615, 184), (235, 192)]) screen.Tap(x, y);
        Assert.Equal(["BasicCurrency", "BasicCurrency", "PremiumCurrency", "PremiumCurrency"], tapped);
    }

    [Fact]
    public void The_close_button_of_a_window_reacts_to_taps_just_outside_its_edges_on_every_side()
    {
        var options = Services.Instantiator.Copy<ProgressionMapOptionsModal>(ProgressionMapOptionsModal.Template);
        options.OpenModal();
        screen.Step(60);
        RecordTaps(options.Object);
        // The centre of the button is at (970, 732). The last tap is too far below it.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(970, 660), (1042, 732), (898, 732), (970, 804), (970, 812)]) screen.Tap(x, y);
        Assert.Equal(["Close", "Close", "Close", "Close"], tapped);
    }

    [Fact]
    public void Dragging_from_beside_a_switch_scrolls_the_list_and_does_not_change_the_switch()
    {
        var list = new TemplateNode(screen.Add(0, 300, 1125, 900), "", screen.World.Resources);
        var content = list.ScrollColumn(spacing: 0);
        for (int i = 0; i < 9; i++) content.Child("Row").PreferredSize(1125, 300).Child("Toggle").Rect(Anchor.Center, 0, 0, 156, 92).Toggle();
        RecordTaps(list.Object);
        screen.Step();
        screen.Drag((562, 738), (562, 500));
        // 1 is the top of the list, 0 its end.
        Assert.InRange(list.Object.Get<ScrollView>()!.VerticalPosition, .8f, .9f);
        screen.Touch(TouchPhase.Ended, 562, 500);
        Assert.Empty(tapped);
    }

    /// <summary>Records which buttons and switches are tapped, and removes what the buttons would do.</summary>
    void RecordTaps(SceneObject root)
    {
        foreach (var widget in root.GetAllInChildren<Selectable>(includeInactive: true))
        {
            if (widget is Button button) button.Calls = new();
            widget.OnTapped += _ => tapped.Add(widget is Toggle ? widget.Transform.Parent!.Object.Name : widget.Object.Name);
        }
    }
}
