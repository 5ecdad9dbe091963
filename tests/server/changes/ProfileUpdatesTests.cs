namespace Vell.Server.Tests.Changes;

public sealed class ProfileUpdatesTests : IDisposable
{
    const string Coin = "{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}";
    const string TooDear = "{'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-99}]}";

    readonly TestServer server = new(options => (options.ForDevelopers, options.LargestAnswers) = (false, 2000));
    readonly TestPlayer player;

    public ProfileUpdatesTests()
    {
        player = new(server.Address);
        player.Start();
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_repeated_modification_gets_the_same_answer_even_after_a_server_restart()
    {
        var first = player.Modify(Coin);
        player.Modify(Coin);
        server.Restart();

        (player.Address, player.NextIndex) = (server.Address.Url, 1);
        Assert.Equal(first, player.Modify(Coin));
        Assert.Contains("'totalAmount':2", player.LoadProfile());
    }

    [Fact]
    public void A_batch_is_applied_up_to_its_first_failure_and_nothing_is_applied_out_of_order()
    {
        string batch = $"[{Modification(1, Coin)},{Modification(2, Coin)},{Modification(3, TooDear)},{Modification(4, Coin)}]";
        var (status, answer) = player.Send(batch);
        Assert.Equal((508, 3, 2), (status, answer!.GetIntValue("failed"), answer.GetDataContainerListValue("modifications")!.Count));

        (status, answer) = player.Send($"[{Modification(4, Coin)}]");
        Assert.Equal((100, 4, false), (status, answer!.GetIntValue("unexpected"), answer.ContainsKey("failed")));
        Assert.Contains("'totalAmount':2", player.LoadProfile());
    }

    [Fact]
    public void Only_the_latest_modifications_can_be_repeated()
    {
        for (int i = 0; i < 32; i++) player.Modify(Coin);
        Assert.Equal(352, player.Send($"[{Modification(1, Coin)}]").Status);
        Assert.Equal(100, player.Send($"[{Modification(31, Coin)}]").Status);
    }

    [Theory]
    [InlineData("[]", 501)]
    [InlineData("[{'reason':'BattleWin','changes':{}}]", 502)]
    [InlineData("[{'modificationIndex':1,'reason':'Greed','changes':{}}]", 503)]
    [InlineData("[{'modificationIndex':1,'reason':'BattleWin'}]", 505)]
    [InlineData("[{'modificationIndex':1,'reason':'Debug','changes':{}}]", 508)]
    public void An_incomplete_or_invalid_modification_is_refused(string modifications, int status) => Assert.Equal(status, player.Send(modifications).Status);

    [Fact]
    public void The_first_device_that_changes_the_profile_ends_the_sessions_of_the_others()
    {
        var tablet = new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret };
        tablet.Start();
        Assert.Equal(100, player.Modify(Coin).Status);
        Assert.Equal(352, tablet.Modify(Coin).Status);
        Assert.Equal(100, player.Modify(Coin).Status);
    }

    static string Modification(int index, string changes) => $"{{'modificationIndex':{index},'reason':'BattleWin','changes':{changes}}}";
}
