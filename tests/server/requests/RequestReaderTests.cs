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
    public async Task Requests_with_invalid_JSON_too_much_data_or_too_many_values_are_refused(string operation, int status, string body, int times = 1)
    {
        using var client = new HttpClient();
        var content = new StringContent(body.Replace('\'', '"').Replace("{}*", string.Join(',', Enumerable.Repeat("{}", times))));
        using var answer = await client.PostAsync(new Uri(server.Address.Url, $"api1/{operation}/"), content);
        Assert.Equal(status, (int)answer.StatusCode);
    }

    [Fact]
    public void A_large_batch_of_modifications_is_accepted_even_while_other_clients_send_slowly()
    {
        var player = new TestPlayer(server.Address);
        player.Start();
        TcpClient[] slowClients = [.. Enumerable.Range(0, 10).Select(_ => Send("Content-Length: 900000\r\n\r\n" + new string(' ', 200_000)))];

        string change = "{'modificationIndex':2,'reason':'BattleWin','changes':{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}}";
        // The first modification is missing, so none is applied: that would take too long here.
        var (status, answer) = player.Send($"[{string.Join(',', Enumerable.Repeat(change, 5000))}]");
        Assert.Equal((100, 2), (status, answer!.GetIntValue("unexpected")));

        foreach (var client in slowClients) client.Dispose();
    }

    [Fact]
    public void A_request_with_a_malformed_length_is_answered_with_status_400()
    {
        using var client = Send("Transfer-Encoding: chunked\r\n\r\nfffffffffffffffff\r\n{}\r\n0\r\n\r\n");
        Assert.StartsWith("HTTP/1.1 400", new StreamReader(client.GetStream()).ReadLine());
    }

    TcpClient Send(string lengthAndBody)
    {
        var client = new TcpClient(server.Address.Url.Host, server.Address.Url.Port);
        client.GetStream().Write(Encoding.ASCII.GetBytes($"POST /api1/updateprofile/ HTTP/1.1\r\nHost: vell\r\n{lengthAndBody}"));
        return client;
    }
}
