/*
 * Checks the rules by which a server accepts, repeats and refuses numbered modifications. Each
 * test gets its own server and a player whose session has started, so indexes begin at 1 and coins
 * at 0. Modify sends one change under the player's next index, while Send takes a whole JSON list,
 * whose entries Modification writes with an index that the test chooses. The status tells how the
 * request ended, and LoadProfile shows what was really applied.
 */
namespace Vell.Server.Tests.Changes;

public sealed class ProfileUpdatesTests : IDisposable
{
    const string AddCoin = "{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}";
    const string SpendTooMuch = "{'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-99}]}";

    // Stores responses of up to 2000 bytes in total, for modifications that are repeated.
    readonly TestServer server = new(options => (options.ForDevelopers, options.LargestAnswers) = (false, 2000));
    readonly TestPlayer player;

    public ProfileUpdatesTests()
    {
        player = new(server.Address);
        player.Start();
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_repeated_modification_gets_the_same_response_even_after_a_server_restart()
    {
        var firstResponse = player.Modify(AddCoin);
        player.Modify(AddCoin);
        server.Restart();

        player.Address = server.Address.Url;
        // Repeats the first modification.
        player.NextIndex = 1;
        // If the coin were added again, the response would report a total of 3 instead of 1 and
        // the profile would hold 3 coins, not 2.
        Assert.Equal(firstResponse, player.Modify(AddCoin));
        Assert.Contains("'totalAmount':2", player.LoadProfile());
    }

    [Fact]
    public void A_batch_is_applied_up_to_its_first_failure_and_nothing_is_applied_out_of_order()
    {
        string modifications = $"[{Modification(1, AddCoin)},{Modification(2, AddCoin)},{Modification(3, SpendTooMuch)},{Modification(4, AddCoin)}]";
        var (status, response) = player.Send(modifications);
        Assert.Equal(Status.IllegalChange, status);
        Assert.Equal(3, response!.GetIntValue("failed"));
        // Modifications 1 and 2 stay applied although the third fails, and the fourth isn't
        // applied.
        Assert.Equal(2, response.GetDataContainerListValue("modifications")!.Count);

        // The server still expects the third modification.
        (status, response) = player.Send($"[{Modification(4, AddCoin)}]");
        Assert.Equal(Status.Success, status);
        // A skipped index doesn't count as a failure: the status is Success, but the index comes
        // back as "unexpected" and the coin isn't added.
        Assert.Equal(4, response!.GetIntValue("unexpected"));
        Assert.False(response.ContainsKey("failed"));
        Assert.Contains("'totalAmount':2", player.LoadProfile());
    }

    [Fact]
    public void Only_the_latest_modifications_can_be_repeated()
    {
        // The responses take more than the 2000 bytes that are stored.
        for (int i = 0; i < 32; i++) player.Modify(AddCoin);
        // 32 responses exceed 2000 bytes if they average more than 62.5 bytes. The oldest are
        // dropped first, so index 1 is gone while index 31, the last but one, can still be
        // repeated.
        Assert.Equal(Status.InvalidSession, player.Send($"[{Modification(1, AddCoin)}]").Status);
        Assert.Equal(Status.Success, player.Send($"[{Modification(31, AddCoin)}]").Status);
    }

    [Theory]
    [InlineData("[]", Status.NoModifications)]
    [InlineData("[{'reason':'BattleWin','changes':{}}]", Status.MissingIndex)]
    [InlineData("[{'modificationIndex':1,'reason':'Greed','changes':{}}]", Status.InvalidReason)]
    [InlineData("[{'modificationIndex':1,'reason':'BattleWin'}]", Status.MalformedChange)]
    // Only servers for developers accept this reason.
    [InlineData("[{'modificationIndex':1,'reason':'Debug','changes':{}}]", Status.IllegalChange)]
    public void An_incomplete_or_invalid_modification_is_refused(string modifications, int expectedStatus) =>
        Assert.Equal(expectedStatus, player.Send(modifications).Status);

    [Fact]
    public void The_first_device_that_changes_the_profile_ends_the_sessions_of_the_others()
    {
        var tablet = new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret };
        tablet.Start();
        Assert.Equal(Status.Success, player.Modify(AddCoin).Status);
        // The tablet's session began later, but what counts is which device changes the profile
        // first.
        Assert.Equal(Status.InvalidSession, tablet.Modify(AddCoin).Status);
        Assert.Equal(Status.Success, player.Modify(AddCoin).Status);
    }

    static string Modification(int index, string changes) => $"{{'modificationIndex':{index},'reason':'BattleWin','changes':{changes}}}";
}
