using Vell.Engine.Testing;
using Vell.Server.Players;
using Vell.Server.Storage;

namespace Vell.Server.Tests.Players;

public class SessionTests
{
    [Fact]
    public void A_request_that_waited_beyond_the_end_of_its_session_is_not_taken_for_one_of_the_next()
    {
        using var folder = new DeviceFolder();
        using var database = Database.Open(folder.Path);
        database.RunInTransaction(() => database.Run("INSERT INTO account (id, salt, hash, rounds) VALUES ('ann', '', '', 1)"));
        var sessions = new Sessions(database, TimeProvider.System);
        sessions.Start("ann", default);
        var ended = sessions.Of("ann")[0];
        database.RunInTransaction(() => database.Run("DELETE FROM session"));
        sessions.Start("ann", default);
        var next = sessions.Of("ann")[0];

        Assert.Equal(ended.Number, next.Number);
        Assert.Equal((null, 1), database.RunInTransaction(() => (sessions.NextIndexOf(ended), sessions.NextIndexOf(next))));
    }

    [Fact]
    public void Who_plays_while_a_wrong_clock_is_set_right_can_start_again()
    {
        using var server = new TestServer();
        var player = new TestPlayer(server.Address);
        player.Start();
        server.Clock.Advance(TimeSpan.FromDays(70 * 365));
        Assert.Equal(100, player.Modify("{}").Status);
        Assert.Equal(100, player.Start().Status);
    }
}
