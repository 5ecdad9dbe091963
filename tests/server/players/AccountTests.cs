namespace Vell.Server.Tests.Players;

public sealed class AccountTests : IDisposable
{
    readonly TestServer server = new(options => (options.LatestVersion, options.RequiredVersion) = (new(1, 10), new(1, 2)));
    readonly TestPlayer player;

    public AccountTests()
    {
        player = new(server.Address);
        player.Start();
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_player_comes_back_as_the_same()
    {
        player.Modify("{'setUserTags':['inorganic']}", "SetUserTag");
        server.Clock.Advance(TimeSpan.FromMinutes(2));
        player.Modify("{}", "Initialization");
        server.Restart();
        player.Address = server.Address.Address;

        var (status, data) = player.Start();
        Assert.Equal((100, 2, 120), (status, data!.GetIntValue("totalSessions"), data.GetIntValue("totalTimePlayed")));
        Assert.False(data.ContainsKey("secretKey"));
        Assert.Equal("{'userTags':['inorganic']}", data.GetDataContainerValue("profile")!.ToJSON()!.Replace('"', '\''));
    }

    [Theory]
    [InlineData("id", "wrong", 403)]
    [InlineData("NOBODY2345", "secret", 403)]
    [InlineData("id", "", 402)]
    [InlineData("", "secret", 402)]
    public void Nobody_else_gets_in(string id, string secret, int status) =>
        Assert.Equal((status, null), new TestPlayer(server.Address) { Id = id == "id" ? player.Id : id, Secret = secret }.Start());

    [Theory]
    [InlineData("1.10", "NONE")]
    [InlineData("1.9", "AVAILABLE")]
    [InlineData("1.1", "REQUIRED")]
    public void Old_games_are_told_of_newer_ones(string version, string update) =>
        Assert.Equal(update, player.Start(version).Data!.GetStringValue("appVersionUpdate"));

    [Fact]
    public void Whoever_has_to_update_first_gets_neither_an_account_nor_a_session() =>
        Assert.Equal(["latestAppVersion", "appVersionUpdate"], new TestPlayer(server.Address).Start("1.1").Data!.GetKeys());

    [Fact]
    public void Players_still_get_in_when_the_server_guards_their_secrets_better()
    {
        int rounds = 1;
        using var careful = new TestServer(options => options.HashRounds = rounds);
        var guest = new TestPlayer(careful.Address);
        guest.Start();
        rounds = 2;
        careful.Restart();
        guest.Address = careful.Address.Address;
        Assert.Equal([100, 100], [guest.Start().Status, guest.Start().Status]);
    }

    [Fact]
    public async Task Those_who_play_do_not_wait_for_those_who_come()
    {
        using var careful = new TestServer(options => options.HashRounds = 300_000);
        var playing = new TestPlayer(careful.Address);
        playing.Start();
        Task[] logins = [.. Enumerable.Range(0, 60).Select(_ => Task.Factory.StartNew(
            () => new TestPlayer(careful.Address) { Id = "NOBODY2345", Secret = "x" }.Start(), TaskCreationOptions.LongRunning))];
        await Task.WhenAny(logins);

        await playing.ModifyAsync("{}");

        Assert.InRange(logins.Count(static login => login.IsCompleted), 1, logins.Length / 2);
        await Task.WhenAll(logins);
    }

    [Fact]
    public void An_account_with_a_password_can_be_taken_to_another_device()
    {
        string change = $"{{'requestType':'CHANGE_PASS','oldSecretKey':'{player.Secret}','newSecretKey':'mine'}}";
        Assert.Equal(100, Link(player, change));
        // The first answer got lost.
        Assert.Equal(100, Link(player, change));
        Assert.Equal(605, Link(player, change.Replace("mine", "yours")));

        var tablet = new TestPlayer(server.Address);
        tablet.Start();
        Assert.Equal(605, Link(tablet, $"{{'requestType':'LINK','existingUserID':'{player.Id}','existingSecretKey':'{player.Secret}'}}"));
        Assert.Equal(100, Link(tablet, $"{{'requestType':'LINK','existingUserID':'{player.Id}','existingSecretKey':'mine'}}"));
        Assert.Equal(604, Link(tablet, "{'requestType':'LINK'}"));
        (tablet.Id, tablet.Secret) = (player.Id, "mine");
        Assert.Equal(403, new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret }.Start().Status);
        Assert.Equal("{'userTags':['secured']}", tablet.LoadProfile());

        static int Link(TestPlayer player, string request) => player.Ask("linkuserprofile", request, player.Token).Status;
    }
}
