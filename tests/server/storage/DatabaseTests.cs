/*
 * Tests what the server does when its files are corrupt, locked, too new or readable by others.
 * Most tests pass Restart a callback, which the server runs before it opens its files, so the
 * callback can damage or replace them while they are closed. Then a player's requests show whether
 * the server works, and what it has kept. The option SetsDamagedAside separates the server in a
 * game, which replaces a corrupt database, from one for many players, which reports it.
 */
using Vell.Server.Requests;
using Vell.Server.Storage;

namespace Vell.Server.Tests.Storage;

public sealed class DatabaseTests : IDisposable
{
    /// <summary>Positions in the database's file, whose pages have 4096 bytes.</summary>
    const int FileHeader = 0, ThirdPage = 8192;

    /// <summary>
    /// Adds exactly one coin, so the total amount in the profile tells how many modifications were
    /// applied.
    /// </summary>
    const string AddCoin = "{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}";

    readonly TestServer server;
    readonly TestPlayer player;

    /// <summary>Called when the server starts. It may also change the files.</summary>
    Action<ServerOptions>? beforeNextStart;

    public DatabaseTests()
    {
        // Reads the field at each start instead of once. At this first start it is still null, so
        // nothing is changed.
        server = new(options => beforeNextStart?.Invoke(options));
        player = new(server.Address);
        player.Start();
    }

    string DataFile => Path.Combine(server.Folder, "players.db");

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(FileHeader)]
    [InlineData(ThirdPage)]
    public void The_server_in_a_game_starts_with_a_new_database_if_the_old_one_and_its_copy_are_corrupt(int position)
    {
        // The copy is made after the damage, so neither file can be used. Both are then set aside,
        // which gives the two damaged files counted below.
        Restart(options =>
        {
            options.SetsDamagedAside = true;
            Corrupt(position);
            File.Copy(DataFile, DataFile + ".copy");
        });
        // The new database doesn't know the old account.
        Assert.Equal(Status.InvalidCredentials, player.Start().Status);
        Assert.Equal(Status.Success, new TestPlayer(server.Address).Start().Status);
        Assert.Equal(2, Directory.GetFiles(server.Folder, "players.db.damaged-*").Length);
    }

    /// <param name="length">To how many bytes the file is truncated.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(ThirdPage)]
    public void The_server_in_a_game_restores_a_corrupt_database_as_it_was_when_the_game_was_closed(int length)
    {
        // The option must already be set in this run, so that there is a copy when the database is
        // truncated. Each restart has to set it again, because its callback replaces the previous
        // one.
        Restart(static options => options.SetsDamagedAside = true);
        player.Start();
        player.Modify(AddCoin);
        Restart(options =>
        {
            options.SetsDamagedAside = true;
            using var file = File.OpenWrite(DataFile);
            file.SetLength(length);
        });
        // Sent in the earlier session, like the changes that a game stores when it is closed.
        Assert.Equal(Status.Success, player.Modify(AddCoin).Status);
        // One coin is from before the damage and one from after it. A total of 1 would mean that
        // the restored copy was out of date.
        Assert.Contains("'totalAmount':2}", player.LoadProfile());
    }

    [Theory]
    [InlineData(FileHeader)]
    [InlineData(ThirdPage)]
    public void A_server_for_many_players_does_not_replace_a_corrupt_database(int position)
    {
        Restart(_ => Corrupt(position));
        Assert.Equal(Status.ServerDown, player.Start().Status);
        // Opening the folder directly shows that the corrupt file is still in its place.
        Assert.Contains("is damaged", Assert.Throws<InvalidOperationException>(() => Database.Open(server.Folder)).Message);
    }

    [Theory]
    [InlineData("players.db")]
    [InlineData("bundles")]
    public async Task A_server_that_could_not_open_its_files_tries_again_when_the_game_restarts(string name)
    {
        string file = Path.Combine(server.Folder, name), movedFile = file + "-aside";
        Restart(_ =>
        {
            // Directory.Move moves files, too.
            Directory.Move(file, movedFile);
            File.WriteAllText(file, "rubbish, and enough of it to be looked at");
        });
        Assert.Equal(Status.ServerDown, player.Start().Status);
        File.Delete(file);
        Directory.Move(movedFile, file);
        // Each start of the game begins with a POST request for the time. A GET request isn't one of those.
        var timeAddress = new Uri(player.Address, ServerTime.Path);
        using var client = new HttpClient();
        using var getResponse = await client.GetAsync(timeAddress);
        // The right files are back, but the server stays down until a POST request makes it try
        // again.
        Assert.Equal(Status.ServerDown, player.Start().Status);

        using var postResponse = await client.PostAsync(timeAddress, content: null);
        Assert.Equal(Status.Success, player.Start().Status);
    }

    [Fact]
    public void Other_users_of_the_machine_cannot_read_the_database_and_its_copy()
    {
        Restart(static options => options.SetsDamagedAside = true);
        player.Start();
        string[] files = Directory.GetFiles(server.Folder, "players.db*");
        // Without this check, the next one would also pass if there were no copy.
        Assert.Contains(DataFile + ".copy", files);
        Assert.All(files, static file => Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite)));
    }

    [Fact]
    public void With_a_database_of_a_newer_version_the_player_is_told_to_update_the_game()
    {
        Restart(_ =>
        {
            // Closed at the end of the callback, before the server opens the same file.
            using var database = Database.Open(server.Folder);
            // The version of the tables.
            database.Run("PRAGMA user_version = 99");
        });
        Assert.Equal(Status.UpdateRequired, player.Start().Status);
    }

    [Fact]
    public void A_modification_that_fails_because_the_database_is_locked_can_be_sent_again()
    {
        // The transaction holds its lock while the callback runs, so the modification must be sent
        // from inside it. The lock is gone before the second attempt.
        using (var other = Database.Open(server.Folder))
            other.RunInTransaction(() => Assert.Equal((Status.ServerBusy, ""), player.Modify(AddCoin)));
        Assert.Equal(Status.Success, player.Modify(AddCoin).Status);
        // A total of 1 shows that the refused attempt left nothing behind.
        Assert.Contains("'totalAmount':1}", player.LoadProfile());
    }

    /// <summary>
    /// Overwrites 2000 bytes with zeros and leaves the rest. From position 8192, that is bytes 8192
    /// to 10191, all within the third page, while the file's header stays intact.
    /// </summary>
    void Corrupt(int position)
    {
        using var file = File.OpenWrite(DataFile);
        file.Position = position;
        file.Write(new byte[2000]);
    }

    /// <param name="prepare">Called before the server opens its files.</param>
    void Restart(Action<ServerOptions> prepare)
    {
        // Must be set before the restart, which calls it.
        beforeNextStart = prepare;
        server.Restart();
        player.Address = server.Address.Url;
    }
}
