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
    public void A_win_is_kept_for_the_next_start_until_the_server_has_decided(int status, bool isKept)
    {
        server.Script = (_, _) => status switch
        {
            0 => ScriptedServer.Answer.Lost,
            356 => new("<html>Back in five minutes"),
            _ => new($$"""{ "statusCode": {{status}} }"""),
        };
        Win();

        Assert.Equal(isKept, device.Wait(device.Unsent.Deliver()).IsRejected());
        device.Restart();
        int before = server.Requests.Count;
        device.Wait(device.Unsent.Deliver());

        Assert.Equal(isKept, server.Requests.Count > before);
    }

    [Theory]
    [InlineData(500, 2, null, 3)]
    [InlineData(506, 100, 509, 3)]
    [InlineData(510, 100, 509, 3)]
    [InlineData(511, 100, null, 1)]
    public void What_the_server_fails_to_apply_is_tried_again_and_bars_no_start_for_ever(int status, int failures, int? error, int tries)
    {
        server.Script = (_, _) => new($$"""{ "statusCode": {{(server.Requests.Count > failures ? 100 : status)}} }""");
        Win();

        Assert.Equal(error, (device.Wait(device.Unsent.Deliver()).Error as RequestFailedException)?.StatusCode);
        device.Wait(device.Unsent.Deliver());

        Assert.Equal(tries, server.Requests.Count);
    }

    [Fact]
    public void Neither_its_length_nor_a_refusal_in_its_middle_costs_the_rest_of_a_list()
    {
        using var real = new TestServer(static options => options.LongestRequest = 200_000);
        using var played = new TestDevice(real.Address);
        var player = new TestPlayer(real.Address);
        player.Start();

        Keep(played, player.Id, player.Token, [.. Enumerable.Range(1, 60).Select(static index => Change(index, index == 30 ? -999 : 1))]);
        Assert.True(played.Wait(played.Unsent.Deliver()).IsResolved());

        Assert.Contains("'totalAmount':59", player.LoadProfile());
    }

    static IMutableDataContainer Change(int index, int coins)
    {
        string currency = $"'{(coins < 0 ? "removed" : "added")}Currency':[{{'currencyType':'BasicCurrency','deltaAmount':{coins}}}]";
        string changes = $"{{{currency},'setKeyValues':[{{'notes':'{new string('x', 5000)}'}}]}}";
        return MutableDataContainer.JSONToMutableDataContainer($"{{'modificationIndex':{index},'reason':'Shop','changes':{changes}}}".Replace('\'', '"'))!;
    }

    /// <summary>Without a network, and then the game is closed.</summary>
    void Win() => Keep(device, "ME", "12345678", [new MutableDataContainer()]);

    static void Keep(TestDevice device, string account, string token, List<IMutableDataContainer> modifications)
    {
        device.Account.StoreNewCredentials(account, "secret");
        device.Credentials.PushNewSession(new() { UserID = account, SessionToken = token });
        device.Unsent.Save(modifications);
        device.Credentials.GetActiveSession()!.Finish();
    }
}
