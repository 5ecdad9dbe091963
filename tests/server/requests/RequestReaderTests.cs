using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vell.Server.Tests.Requests;

public sealed class RequestReaderTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("startsession", HttpStatusCode.BadRequest, "{'appVersion")]
    // "{}*" stands for as many "{}" as given. Requests without a session may have 8000 bytes.
    [InlineData("startsession", HttpStatusCode.RequestEntityTooLarge, "{'appVersion':'1.2','a':[{}*]}", 3000)]
    [InlineData("assetbundleschedule", HttpStatusCode.RequestEntityTooLarge, "{'a':[{}*]}", 3000)]
    // Up to 50,000 values are allowed. The last request contains just one, which is a long text.
    [InlineData("updateprofile", HttpStatusCode.BadRequest, "{'a':[{}*]}", 300_000)]
    [InlineData("updateprofile", HttpStatusCode.OK, "{'a':'{}*'}", 300_000)]
    public async Task Requests_with_invalid_JSON_too_much_data_or_too_many_values_are_refused(
        string operation, HttpStatusCode expectedStatus, string body, int repetitions = 1)
    {
        using var client = new HttpClient();
        var content = new StringContent(body.Replace('\'', '"').Replace("{}*", string.Join(',', Enumerable.Repeat("{}", repetitions))));
        using var response = await client.PostAsync(new Uri(server.Address.Url, $"api1/{operation}/"), content);
        Assert.Equal(expectedStatus, response.StatusCode);
    }

    [Fact]
    public void A_large_batch_of_modifications_is_accepted_even_while_other_clients_send_slowly()
    {
        var player = new TestPlayer(server.Address);
        player.Start();
        // These clients never send the rest of their requests.
        TcpClient[] slowClients = [.. Enumerable.Range(0, 10).Select(_ => Send("Content-Length: 900000\r\n\r\n" + new string(' ', 200_000)))];

        string change = "{'modificationIndex':2,'reason':'BattleWin','changes':{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1}]}}";
        // The first modification is missing, so none is applied: that would take too long here.
        var (status, response) = player.Send($"[{string.Join(',', Enumerable.Repeat(change, 5000))}]");
        Assert.Equal(Status.Success, status);
        Assert.Equal(2, response!.GetIntValue("unexpected"));

        foreach (var client in slowClients) client.Dispose();
    }

    [Fact]
    public void The_response_to_a_request_with_a_malformed_length_has_status_400()
    {
        using var client = Send("Transfer-Encoding: chunked\r\n\r\nfffffffffffffffff\r\n{}\r\n0\r\n\r\n");
        Assert.StartsWith("HTTP/1.1 400", new StreamReader(client.GetStream()).ReadLine());
    }

    /// <summary>Sends a request and keeps the connection open, whether the request is complete or not.</summary>
    TcpClient Send(string lengthAndBody)
    {
        var client = new TcpClient(server.Address.Url.Host, server.Address.Url.Port);
        client.GetStream().Write(Encoding.ASCII.GetBytes($"POST /api1/updateprofile/ HTTP/1.1\r\nHost: vell\r\n{lengthAndBody}"));
        return client;
    }
}
