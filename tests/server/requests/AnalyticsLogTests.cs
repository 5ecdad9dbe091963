namespace Vell.Server.Tests.Requests;

public sealed class AnalyticsLogTests : IDisposable
{
    // In bytes: a few short events fill the log.
    readonly TestServer server = new(options => options.LongestAnalytics = 50);

    public void Dispose() => server.Dispose();

    [Fact]
    public void Analytics_events_are_logged_one_per_line_and_a_full_log_moves_to_a_second_file()
    {
        var player = new TestPlayer(server.Address);
        player.Start();
        // The second file is replaced when the log is full again.
        Assert.Equal(Status.Success, Report("[{'text':'older than both files, and so removed'}]"));
        Assert.Equal(Status.Success, Report("[{'n':1},{'text':'a\\nb'}]"));
        Assert.Equal(Status.Success, Report("[{'n':2},{'n':3}]"));
        Assert.Equal(Status.Success, Report("[{'text':'0123456789'}]"));
        Assert.Equal(Status.MalformedAnalytics, Report("1"));

        Assert.Equal(["{'text':'0123456789'}"], Read("analytics.jsonl"));
        Assert.Equal(["{'n':1}", "{'text':'a\\nb'}", "{'n':2}", "{'n':3}"], Read("analytics.last.jsonl"));

        Assert.All(Directory.GetFiles(server.Folder, "analytics*"), static file =>
            Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite)));

        // A folder with the name of the log makes writing fail.
        File.Delete(Path.Combine(server.Folder, "analytics.jsonl"));
        Directory.CreateDirectory(Path.Combine(server.Folder, "analytics.jsonl"));
        Assert.Equal(Status.AnalyticsNotSaved, Report("[{'n':4}]"));

        // Unlike other requests, analytics are encrypted with the player's ID.
        int Report(string events) => player.Ask("function/FirehoseLambdaRelay", $"{{'events':{events}}}", player.Id).Status;
        IEnumerable<string> Read(string file) => File.ReadAllLines(Path.Combine(server.Folder, file)).Select(line => line.Replace('"', '\''));
    }
}
