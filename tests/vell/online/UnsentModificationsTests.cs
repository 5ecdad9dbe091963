using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;
using Vell.Server.Testing;

namespace Vell.Tests.Online;

public sealed class UnsentModificationsTests : IDisposable
{
    readonly ScriptedServer server = new();
    readonly TestDevice device;

    public UnsentModificationsTests() => device = new(new(server.Address, MessageEncrypterDecrypter.DefaultKeyBase));

    public void Dispose()
    {
        device.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData(0, true)]       // the response is lost
    [InlineData(200, true)]     // an unknown failure in the game
    [InlineData(300, true)]     // unknown, down, busy and timed out server
    [InlineData(301, true)]
    [InlineData(302, true)]
    [InlineData(303, true)]
    [InlineData(356, true)]     // the response can't be read
    [InlineData(357, true)]     // an update of the game is required
    [InlineData(358, true)]     // the server has a message for the player
    [InlineData(100, false)]    // accepted
    [InlineData(350, false)]    // an unknown failure of the session
    [InlineData(352, false)]    // the session is over
    [InlineData(508, false)]    // the change isn't allowed
    public void A_win_is_kept_for_the_next_start_until_the_server_has_accepted_or_refused_it(int status, bool isKept)
    {
        server.Script = (_, _) => status switch
        {
            0 => ScriptedServer.Response.Lost,
            356 => new("<html>Back in five minutes"),
            _ => new($$"""{ "statusCode": {{status}} }"""),
        };
        SaveUnsentWin();

        Assert.Equal(isKept, device.Wait(device.Unsent.Deliver()).IsRejected());
        device.Restart();
        int requestsBefore = server.Requests.Count;
        device.Wait(device.Unsent.Deliver());

        Assert.Equal(isKept, server.Requests.Count > requestsBefore);
    }

    [Theory]
    [InlineData(ProfileStatusCode.UpdateProfile_Unknown, 2, false, 3)]
    [InlineData(ProfileStatusCode.UpdateProfile_ChangeFailed, 100, true, 3)]
    [InlineData(ProfileStatusCode.UpdateProfile_TimedOutBeforeCompletion, 100, true, 3)]
    [InlineData(ProfileStatusCode.UpdateProfile_UnexpectedServerFailure, 100, false, 1)]    // not worth a retry: the change is dropped
    public void A_change_that_the_server_fails_to_apply_is_sent_at_most_three_times(ProfileStatusCode failure, int failureCount, bool isRejected, int expectedRequests)
    {
        server.Script = (_, _) => new($$"""{ "statusCode": {{(int)(server.Requests.Count > failureCount ? ProfileStatusCode.Success : failure)}} }""");
        SaveUnsentWin();

        Assert.Equal(isRejected ? (int)ProfileStatusCode.UpdateProfile_RetryLimitExceeded : null, (device.Wait(device.Unsent.Deliver()).Error as RequestFailedException)?.StatusCode);
        device.Wait(device.Unsent.Deliver());

        // The second delivery had nothing left to send.
        Assert.Equal(expectedRequests, server.Requests.Count);
    }

    [Fact]
    public void A_long_list_of_unsent_changes_is_delivered_even_if_the_server_refuses_one_of_them()
    {
        // The changes have 5,000 characters each, so they need several requests.
        using var realServer = new TestServer(static options => options.LongestRequest = 200_000);
        using var realDevice = new TestDevice(realServer.Address);
        var player = new TestPlayer(realServer.Address);
        player.Start();

        // Each of 60 changes adds a coin, but one removes more coins than the player has, which is refused.
        SaveUnsent(realDevice, player.Id, player.Token, [.. Enumerable.Range(1, 60).Select(static index => CreateChange(index, index == 30 ? -999 : 1))]);
        Assert.True(realDevice.Wait(realDevice.Unsent.Deliver()).IsResolved());

        // The test player returns JSON with ' instead of ".
        Assert.Contains("'totalAmount':59", player.LoadProfile());
    }

    static IMutableDataContainer CreateChange(int index, int coins)
    {
        // JSON is written with ' instead of " for legibility.
        string currency = $"'{(coins < 0 ? "removed" : "added")}Currency':[{{'currencyType':'BasicCurrency','deltaAmount':{coins}}}]";
        string changes = $"{{{currency},'setKeyValues':[{{'notes':'{new string('x', 5000)}'}}]}}";
        return MutableDataContainer.JSONToMutableDataContainer($"{{'modificationIndex':{index},'reason':'Shop','changes':{changes}}}".Replace('\'', '"'))!;
    }

    /// <summary>Stores a win that couldn't be sent, and closes the session.</summary>
    void SaveUnsentWin() => SaveUnsent(device, "ME", "12345678", [new MutableDataContainer()]);

    static void SaveUnsent(TestDevice device, string account, string token, List<IMutableDataContainer> modifications)
    {
        device.Account.StoreNewCredentials(account, "secret");
        device.Credentials.PushNewSession(new() { UserID = account, SessionToken = token });
        device.Unsent.Save(modifications);
        device.Credentials.GetActiveSession()!.Finish();
    }
}
