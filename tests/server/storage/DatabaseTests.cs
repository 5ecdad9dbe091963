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
    public void A_game_begins_anew_when_its_players_are_damaged_and_loses_no_file(int place)
    {
        Restart(options =>
        {
            options.SetsDamagedAside = true;
            Damage(place);
        });
        Assert.Equal(403, player.Start().Status);
        Assert.Equal(100, new TestPlayer(server.Address) { Address = player.Address }.Start().Status);
        Assert.Single(Directory.GetFiles(server.Folder, "players.db.damaged-*"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(8192)]
    public void A_server_for_many_does_not_begin_anew(int place)
    {
        Restart(_ => Damage(place));
        Assert.Equal(301, player.Start().Status);
        Assert.Contains("is damaged", Assert.Throws<InvalidOperationException>(() => Database.Open(server.Folder)).Message);
    }

    [Theory]
    [InlineData("players.db")]
    [InlineData("bundles")]
    public async Task A_game_that_begins_anew_finds_its_server_open_once_nothing_is_in_the_way(string name)
    {
        string file = Path.Combine(server.Folder, name), aside = file + "-aside";
        Restart(_ =>
        {
            Directory.Move(file, aside);
            File.WriteAllText(file, "rubbish, and enough of it to be looked at");
        });
        Assert.Equal(301, player.Start().Status);
        File.Delete(file);
        Directory.Move(aside, file);
        var time = new Uri(player.Address, ServerTime.Path);
        using var client = new HttpClient();
        using var late = await client.GetAsync(time);
        Assert.Equal(301, player.Start().Status);

        using var answer = await client.PostAsync(time, null);
        Assert.Equal(100, player.Start().Status);
    }

    [Fact]
    public void A_newer_database_is_left_alone_and_the_player_told_to_update()
    {
        Restart(_ =>
        {
            using var database = Database.Open(server.Folder);
            database.Run("PRAGMA user_version = 99");
        });
        Assert.Equal(357, player.Start().Status);
    }

    [Fact]
    public void What_cannot_be_written_now_can_be_sent_again()
    {
        const string Coin = "{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}";
        using (var other = Database.Open(server.Folder))
            other.RunInTransaction(() => Assert.Equal((302, ""), player.Modify(Coin)));
        Assert.Equal(100, player.Modify(Coin).Status);
        Assert.Contains("'totalAmount':1}", player.LoadProfile());
    }

    void Damage(int place)
    {
        using var file = File.OpenWrite(DataFile);
        file.Position = place;
        file.Write(new byte[2000]);
    }

    void Restart(Action<ServerOptions> prepare)
    {
        beforeNextStart = prepare;
        server.Restart();
        player.Address = server.Address.Address;
    }
}
