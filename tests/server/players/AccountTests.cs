/*
 * Tests accounts from the first start to linking a second device, through requests to a running
 * server. The constructor starts a server and one player, so that each test begins with an
 * existing account in its first session. Tests that need other hash rounds run a server of their
 * own. After a restart, a player must be given the server's current address before it sends
 * anything.
 */
namespace Vell.Server.Tests.Players;

public sealed class AccountTests : IDisposable
{
    readonly TestServer server = new(options => (options.LatestVersion, options.RequiredVersion) = (new(1, 10, 0, 0), new(1, 2)));
    readonly TestPlayer player;

    public AccountTests()
    {
        player = new(server.Address);
        player.Start();
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_returning_player_has_the_same_profile_even_after_a_server_restart()
    {
        player.Modify("{'setUserTags':['inorganic']}", "SetUserTag");
        server.Clock.Advance(TimeSpan.FromMinutes(2));
        // Played time only grows with a modification, so this one, sent after the clock has moved,
        // makes the two minutes count.
        player.Modify("{}", "Initialization");
        server.Restart();
        player.Address = server.Address.Url;

        var (status, data) = player.Start();
        Assert.Equal(Status.Success, status);
        // The start in the constructor was the first session.
        Assert.Equal(2, data!.GetIntValue("totalSessions"));
        // In seconds: the two minutes between the start and the last modification of the first session.
        Assert.Equal(120, data.GetIntValue("totalTimePlayed"));
        Assert.False(data.ContainsKey("secretKey"));
        Assert.Equal("{'userTags':['inorganic']}", data.GetDataContainerValue("profile")!.ToJSON()!.Replace('"', '\''));
    }

    [Theory]
    // "id" stands for the ID of the existing player.
    [InlineData("id", "wrong", Status.InvalidCredentials)]
    [InlineData("NOBODY2345", "secret", Status.InvalidCredentials)]
    [InlineData("id", "", Status.MissingCredentials)]
    [InlineData("", "secret", Status.MissingCredentials)]
    public void A_session_is_refused_for_a_wrong_or_missing_ID_or_secret(string id, string secret, int expectedStatus) =>
        Assert.Equal((expectedStatus, null), new TestPlayer(server.Address) { Id = id == "id" ? player.Id : id, Secret = secret }.Start());

    [Theory]
    [InlineData("1.10", "NONE")]
    [InlineData("1.9", "AVAILABLE")]
    [InlineData("1.1", "REQUIRED")]
    public void An_old_game_is_told_about_an_available_or_required_update(string version, string expectedUpdate) =>
        Assert.Equal(expectedUpdate, player.Start(version).Data!.GetStringValue("appVersionUpdate"));

    /// <summary>
    /// The keys are compared as a complete list, so an ID, a secret or any other additional entry
    /// in the response would fail the test.
    /// </summary>
    [Fact]
    public void A_game_that_must_be_updated_first_gets_neither_an_account_nor_a_session() =>
        Assert.Equal(["latestAppVersion", "appVersionUpdate"], new TestPlayer(server.Address).Start("1.1").Data!.GetKeys());

    [Fact]
    public void Players_can_still_start_a_session_after_the_server_has_increased_its_hash_rounds()
    {
        // The lambda captures the variable, not its value. It runs again at each start of the
        // server, so the 2 set below takes effect with the restart.
        int rounds = 1;
        using var hashingServer = new TestServer(options => options.HashRounds = rounds);
        var guest = new TestPlayer(hashingServer.Address);
        guest.Start();
        rounds = 2;
        hashingServer.Restart();
        guest.Address = hashingServer.Address.Url;
        // The first start replaces the stored hash, and the second one uses the new hash.
        Assert.Equal(Status.Success, guest.Start().Status);
        Assert.Equal(Status.Success, guest.Start().Status);
    }

    [Fact]
    public async Task A_player_does_not_have_to_wait_for_the_logins_of_others()
    {
        using var hashingServer = new TestServer(options => options.HashRounds = 300_000);
        var activePlayer = new TestPlayer(hashingServer.Address);
        // Starting a session needs hashing as well, so it must be over before the logins occupy
        // the server.
        activePlayer.Start();
        // The server hashes more secrets at once on machines with more processors. There are enough logins that most are still unfinished when the modification ends.
        Task[] logins = [.. Enumerable.Range(0, Math.Max(60, 4 * Environment.ProcessorCount))
            .Select(_ => new TestPlayer(hashingServer.Address) { Id = "NOBODY2345", Secret = "x" }.StartAsync())];
        // One finished login shows that the server is already busy hashing, and guarantees the
        // lower limit of 1 below.
        await Task.WhenAny(logins);

        await activePlayer.ModifyAsync("{}");

        // With 60 logins, at most 30 may be finished. If the modification had to queue behind
        // them, the count would be higher.
        Assert.InRange(logins.Count(static login => login.IsCompleted), 1, logins.Length / 2);
        // Lets the remaining logins finish before the server is disposed at the end of the method.
        await Task.WhenAll(logins);
    }

    [Fact]
    public void An_account_with_a_password_can_be_linked_to_another_device()
    {
        string change = $"{{'requestType':'CHANGE_PASS','oldSecretKey':'{player.Secret}','newSecretKey':'mine'}}";
        Assert.Equal(Status.Success, Link(player, change));
        // The game repeats the request if the response was lost.
        Assert.Equal(Status.Success, Link(player, change));
        // The old password is no longer valid.
        Assert.Equal(Status.InvalidLinkCredentials, Link(player, change.Replace("mine", "yours")));

        // The tablet first gets an account of its own, because even a request to link needs the
        // token of a session.
        var tablet = new TestPlayer(server.Address);
        tablet.Start();
        // The account now has the password "mine", so the secret it was created with no longer
        // links it.
        Assert.Equal(Status.InvalidLinkCredentials, Link(tablet, $"{{'requestType':'LINK','existingUserID':'{player.Id}','existingSecretKey':'{player.Secret}'}}"));
        Assert.Equal(Status.Success, Link(tablet, $"{{'requestType':'LINK','existingUserID':'{player.Id}','existingSecretKey':'mine'}}"));
        Assert.Equal(Status.MalformedLink, Link(tablet, "{'requestType':'LINK'}"));
        (tablet.Id, tablet.Secret) = (player.Id, "mine");
        // A separate player tries the old secret, so that the tablet keeps the new credentials for
        // the check below.
        Assert.Equal(Status.InvalidCredentials, new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret }.Start().Status);
        // The server adds this tag when the player chooses a password.
        Assert.Equal("{'userTags':['secured']}", tablet.LoadProfile());

        static int Link(TestPlayer player, string request) => player.Ask("linkuserprofile", request, player.Token).Status;
    }
}
