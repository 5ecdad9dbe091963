using Vell.Server.Requests;
using Vell.Server.Storage;

namespace Vell.Server.Tests.Storage;

public sealed class DatabaseTests : IDisposable
{
    readonly TestServer server;
    readonly TestPlayer player;
    Action<ServerOptions>? beforeNextStart;

    public DatabaseTests()
    {
        server = new(options => beforeNextStart?.Invoke(options));
        player = new(server.Address);
        player.Start();
    }

    string DataFile => Path.Combine(server.Folder, "players.db");

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(8192)]
    public void The_server_in_a_game_replaces_a_corrupt_database_and_keeps_the_corrupt_file(int position)
    {
        Restart(options =>
        {
            options.SetsDamagedAside = true;
            Damage(position);
        });
        Assert.Equal(403, player.Start().Status);
        Assert.Equal(100, new TestPlayer(server.Address) { Address = player.Address }.Start().Status);
        Assert.Single(Directory.GetFiles(server.Folder, "players.db.damaged-*"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(8192)]
    public void A_server_for_many_players_does_not_replace_a_corrupt_database(int position)
    {
        Restart(_ => Damage(position));
        Assert.Equal(301, player.Start().Status);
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
            Directory.Move(file, movedFile);
            File.WriteAllText(file, "rubbish, and enough of it to be looked at");
        });
        Assert.Equal(301, player.Start().Status);
        File.Delete(file);
        Directory.Move(movedFile, file);
        var timeAddress = new Uri(player.Address, ServerTime.Path);
        using var client = new HttpClient();
        using var timeResponse = await client.GetAsync(timeAddress);
        Assert.Equal(301, player.Start().Status);

        using var answer = await client.PostAsync(timeAddress, null);
        Assert.Equal(100, player.Start().Status);
    }

    [Fact]
    public void Other_users_of_the_machine_cannot_read_the_database() =>
        Assert.All(Directory.GetFiles(server.Folder, "players.db*"), static file =>
            Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite)));

    [Fact]
    public void With_a_database_of_a_newer_version_the_player_is_told_to_update_the_game()
    {
        Restart(_ =>
        {
            using var database = Database.Open(server.Folder);
            database.Run("PRAGMA user_version = 99");
        });
        Assert.Equal(357, player.Start().Status);
    }

    [Fact]
    public void A_modification_that_fails_because_the_database_is_locked_can_be_sent_again()
    {
        const string Coin = "{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}";
        using (var other = Database.Open(server.Folder))
            other.RunInTransaction(() => Assert.Equal((302, ""), player.Modify(Coin)));
        Assert.Equal(100, player.Modify(Coin).Status);
        Assert.Contains("'totalAmount':1}", player.LoadProfile());
    }

    void Damage(int position)
    {
        using var file = File.OpenWrite(DataFile);
        file.Position = position;
        file.Write(new byte[2000]);
    }

    void Restart(Action<ServerOptions> prepare)
    {
        beforeNextStart = prepare;
        server.Restart();
        player.Address = server.Address.Url;
    }
}
