using System.Net.Sockets;
using System.Text;

namespace Vell.Server.Tests.Requests;

public sealed class RequestReaderTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("startsession", 400, "{'appVersion")]
    [InlineData("startsession", 413, "{'appVersion':'1.2','a':[{}*]}", 3000)]
    [InlineData("assetbundleschedule", 413, "{'a':[{}*]}", 3000)]
    [InlineData("updateprofile", 400, "{'a':[{}*]}", 300_000)]
    [InlineData("updateprofile", 200, "{'a':'{}*'}", 300_000)]
    public async Task Strangers_cannot_fill_the_memory(string operation, int status, string body, int times = 1)
    {
        using var client = new HttpClient();
        var content = new StringContent(body.Replace('\'', '"').Replace("{}*", string.Join(',', Enumerable.Repeat("{}", times))));
        using var answer = await client.PostAsync(new Uri(server.Address.Address, $"api1/{operation}/"), content);
        Assert.Equal(status, (int)answer.StatusCode);
    }

    [Fact]
    public void Hours_of_waiting_changes_pass_also_beside_slow_senders()
    {
        var player = new TestPlayer(server.Address);
        player.Start();
        TcpClient[] slow = [.. Enumerable.Range(0, 10).Select(_ => Send("Content-Length: 900000\r\n\r\n" + new string(' ', 200_000)))];

        string change = "{'modificationIndex':2,'reason':'BattleWin','changes':{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}}";
        // None is applied, which would take long: the first one is missing.
        var (status, answer) = player.Send($"[{string.Join(',', Enumerable.Repeat(change, 5000))}]");
        Assert.Equal((100, 2), (status, answer!.GetIntValue("unexpected")));

        foreach (var sender in slow) sender.Dispose();
    }

    [Fact]
    public void A_malformed_length_is_the_senders_fault()
    {
        using var sender = Send("Transfer-Encoding: chunked\r\n\r\nfffffffffffffffff\r\n{}\r\n0\r\n\r\n");
        Assert.StartsWith("HTTP/1.1 400", new StreamReader(sender.GetStream()).ReadLine());
    }

    TcpClient Send(string lengthAndBody)
    {
        var client = new TcpClient(server.Address.Address.Host, server.Address.Address.Port);
        client.GetStream().Write(Encoding.ASCII.GetBytes($"POST /api1/updateprofile/ HTTP/1.1\r\nHost: vell\r\n{lengthAndBody}"));
        return client;
    }
}
