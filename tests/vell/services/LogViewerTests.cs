using Vell.Game.Services;

namespace Vell.Tests.Services;

public class LogViewerTests
{
    [Fact]
    public void Testers_read_the_newest_entries_first_and_may_leave_out_what_went_well()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        var viewer = test.World.Scenes.CreateEmpty("Run").Create("Log").Add<LogViewer>();
        for (int i = 0; i < 600; i++) test.World.Log.Write($"entry {i}");
        test.World.Log.Warning("careful");
        test.World.Log.Exception(new IOException("full"));

        Assert.Equal(["IOException: full", "careful", "entry 599"], viewer.GetEntries(onlyProblems: false).Take(3).Select(entry => entry.Text));
        Assert.Equal(2, viewer.GetEntries(onlyProblems: true).Length);
        Assert.Equal(500, viewer.GetEntries(onlyProblems: false).Length);
    }
}
