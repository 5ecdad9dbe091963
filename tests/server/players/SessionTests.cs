/*
 * Tests two rare situations of sessions: a reused session number and a huge jump of the clock. The
 * first test works directly on Sessions and the database, because it must delete rows between two
 * starts. The second goes through a whole server.
 */
using Vell.Engine.Testing;
using Vell.Server.Players;
using Vell.Server.Storage;

namespace Vell.Server.Tests.Players;

public class SessionTests
{
    [Fact]
    public void A_delayed_request_of_an_ended_session_is_not_mistaken_for_one_of_the_next_session()
    {
        using var folder = new DeviceFolder();
        using var database = Database.Open(folder.Path);
        database.RunInTransaction(() => database.Run("INSERT INTO account (id, salt, hash, rounds) VALUES ('ann', '', '', 1)"));
        var sessions = new Sessions(database, TimeProvider.System);
        sessions.Start("ann", now: default);
        var endedSession = sessions.Of("ann")[0];
        database.RunInTransaction(() => database.Run("DELETE FROM session"));
        sessions.Start("ann", now: default);
        var nextSession = sessions.Of("ann")[0];

        // The database reuses the numbers of deleted sessions.
        Assert.Equal(endedSession.Number, nextSession.Number);
        database.RunInTransaction(() =>
        {
            // Both sessions have the same number, so the number alone can't decide which of them
            // is meant.
            Assert.Null(sessions.NextModificationIndexOf(endedSession));
            Assert.Equal(1, sessions.NextModificationIndexOf(nextSession));
        });
    }

    [Fact]
    public void A_player_can_start_a_new_session_after_the_servers_clock_was_corrected_by_decades()
    {
        using var server = new TestServer();
        var player = new TestPlayer(server.Address);
        player.Start();
        // The server adds these seconds to the time that the player has played. They exceed the range of an int.
        server.Clock.Advance(TimeSpan.FromDays(70 * 365));
        // 25,550 days are 2,207,520,000 seconds, more than the 2,147,483,647 that an int holds.
        // The modification adds them to the total, and the next start has to read it.
        Assert.Equal(Status.Success, player.Modify("{}").Status);
        Assert.Equal(Status.Success, player.Start().Status);
    }
}
