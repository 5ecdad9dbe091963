using Vell.Framework.Data;
using Vell.Framework.Online;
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
    [InlineData(0, true)]
    [InlineData(200, true)]
    [InlineData(300, true)]
    [InlineData(301, true)]
    [InlineData(302, true)]
    [InlineData(303, true)]
    [InlineData(356, true)]
    [InlineData(357, true)]
    [InlineData(358, true)]
    [InlineData(100, false)]
    [InlineData(350, false)]
    [InlineData(352, false)]
    [InlineData(508, false)]
    public void A_win_is_kept_for_the_next_start_until_the_server_has_accepted_or_refused_it(int status, bool isKept)
    {
        server.Script = (_, _) => status switch
        {
            0 => ScriptedServer.Response.Lost,
            356 => new("<html>Back in five minutes"),
            _ => new($$"""{ "statusCode": {{status}} }"""),
        };
        Win();

        Assert.Equal(isKept, device.Wait(device.Unsent.Deliver()).IsRejected());
        device.Restart();
        int requestsBefore = server.Requests.Count;
        device.Wait(device.Unsent.Deliver());

        Assert.Equal(isKept, server.Requests.Count > requestsBefore);
    }

    [Theory]
    [InlineData(500, 2, null, 3)]
    [InlineData(506, 100, 509, 3)]
    [InlineData(510, 100, 509, 3)]
    [InlineData(511, 100, null, 1)]
    public void A_change_that_the_server_fails_to_apply_is_sent_at_most_three_times(int status, int failures, int? error, int tries)
    {
        server.Script = (_, _) => new($$"""{ "statusCode": {{(server.Requests.Count > failures ? 100 : status)}} }""");
        Win();

        Assert.Equal(error, (device.Wait(device.Unsent.Deliver()).Error as RequestFailedException)?.StatusCode);
        device.Wait(device.Unsent.Deliver());

        Assert.Equal(tries, server.Requests.Count);
    }

    [Fact]
    public void A_long_list_of_unsent_changes_is_delivered_even_if_the_server_refuses_one_of_them()
    {
        using var realServer = new TestServer(static options => options.LongestRequest = 200_000);
        using var realDevice = new TestDevice(realServer.Address);
        var player = new TestPlayer(realServer.Address);
        player.Start();

        Keep(realDevice, player.Id, player.Token, [.. Enumerable.Range(1, 60).Select(static index => Change(index, index == 30 ? -999 : 1))]);
        Assert.True(realDevice.Wait(realDevice.Unsent.Deliver()).IsResolved());

        Assert.Contains("'totalAmount':59", player.LoadProfile());
    }

    static IMutableDataContainer Change(int index, int coins)
    {
        string currency = $"'{(coins < 0 ? "removed" : "added")}Currency':[{{'currencyType':'BasicCurrency','deltaAmount':{coins}}}]";
        string changes = $"{{{currency},'setKeyValues':[{{'notes':'{new string('x', 5000)}'}}]}}";
        return MutableDataContainer.JSONToMutableDataContainer($"{{'modificationIndex':{index},'reason':'Shop','changes':{changes}}}".Replace('\'', '"'))!;
    }

    /// <summary>Stores a win that couldn't be sent, and closes the session.</summary>
    void Win() => Keep(device, "ME", "12345678", [new MutableDataContainer()]);

    static void Keep(TestDevice device, string account, string token, List<IMutableDataContainer> modifications)
    {
        device.Account.StoreNewCredentials(account, "secret");
        device.Credentials.PushNewSession(new() { UserID = account, SessionToken = token });
        device.Unsent.Save(modifications);
        device.Credentials.GetActiveSession()!.Finish();
    }
}
