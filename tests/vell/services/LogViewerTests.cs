/*
 * Checks the log window of the game: which entries it keeps, how it treats markup in messages, and
 * how it opens and closes over the menu. The first two tests put a LogViewer into an empty scene
 * and write to the world's log, which the viewer reads. The last one runs the game's menu and uses
 * the window through key presses and taps.
 */
using Vell.Game.Menu;
using Vell.Game.Services;
using Vell.Tests.App;

namespace Vell.Tests.Services;

public class LogViewerTests
{
    [Fact]
    public void The_log_viewer_lists_the_last_500_entries_newest_first_and_can_show_only_problems()
    {
        // The exception logged below is part of the test.
        using var test = new TestWorld { ExpectsErrors = true };
        var viewer = test.World.Scenes.CreateEmpty("Run").Create("Log").Add<LogViewer>();
        for (int i = 0; i < 600; i++) test.World.Log.Write($"entry {i}");
        test.World.Log.Warning("careful");
        test.World.Log.Exception(new IOException("full"));

        Assert.Equal(["IOException: full", "careful", "entry 599"], viewer.GetEntries(onlyProblems: false).Take(3).Select(entry => entry.Text));
        Assert.Equal(2, viewer.GetEntries(onlyProblems: true).Length);
        // 602 entries were written, so the oldest 102 are gone.
        Assert.Equal(500, viewer.GetEntries(onlyProblems: false).Length);
    }

    /// <summary>If a message has other markup, its colours are removed, too, and the rest appears as it was written.</summary>
    [Theory]
    [InlineData("<color=white>A crystal</color>", true, "A crystal")]
    [InlineData("<color=white>A <size=900>bill</color>", false, "A <size=900>bill")]
    public void Messages_in_the_log_viewer_may_have_colours_but_no_other_markup(string message, bool isColoured, string visibleText)
    {
        using var test = new TestWorld();
        var viewer = test.World.Scenes.CreateEmpty("Run").Create("Log").Add<LogViewer>();
        test.World.Log.Write(message);
        viewer.Toggle();
        test.Step();
        var line = viewer.Window!.rows.Transform[0].Object.GetInChildren<Label>()!;
        Assert.Equal(isColoured, line.Markup);
        // With markup on, tags don't count as characters: "A crystal" has 9. With markup off, the
        // remaining tag is ordinary text, so "A <size=900>bill" has 16.
        Assert.Equal(visibleText.Length, line.CharacterCount);
    }

    [Fact]
    public void F12_opens_the_log_over_the_menu_which_can_be_used_again_once_the_log_is_closed()
    {
        using var game = TestGame.InMenu();
        game.Press(Key.F12);
        game.Step();
        var window = game.World.Container.Resolve<LogViewer>().Window!;
        Assert.Contains(window.Object.GetAllInChildren<Button>(), static button => button.Object.Name == "Row");
        game.Tap(window.Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Close"));
        Assert.False(window.Object.IsActive);
        var menu = game.Resolve<PanelNavigationController>();
        // This tap arrives only if the closed log no longer covers the menu.
        game.Tap((Component)menu.NavOverlay.GetTrayButtonTransform(menu.Tabs[1])!);
        game.Until(() => menu.CurrentPanel == menu.GetPanel(menu.Tabs[1]));
    }
}
