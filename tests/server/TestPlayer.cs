using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Server.Tests;

/// <summary>
/// Speaks to a server like a game, but one request at a time and without ever trying again. JSON has ' for " here, so that it can be read.
/// </summary>
sealed class TestPlayer(TestServer server)
{
    readonly MessageEncrypterDecrypter encrypter = new(MessageEncrypterDecrypter.OpenKeyBase);

    public string Id { get; set; } = "";
    public string Secret { get; set; } = "";
    public string Token { get; private set; } = "";
    public int NextIndex { get; set; }

    /// <summary>The answer's data; null when there is none.</summary>
    public (int Status, IDataContainer? Data) Start(string version = "1.2")
    {
        var request = new MutableDataContainer();
        request.SetValue("appVersion", version);
        if (Id != "") request.SetValue("userID", Id);
        if (Secret != "") request.SetValue("secretKey", Secret);
        var (status, data) = Send("startsession", request, Id);
        if (data == null) return (status, null);
        (Id, Secret) = (data.GetStringValue("userID", Id), data.GetStringValue("secretKey", Secret));
        (Token, NextIndex) = (data.GetStringValue("sessionToken", ""), data.GetIntValue("nextModIndex"));
        return (status, data);
    }

    /// <summary>The profile as a new session gets it.</summary>
    public string LoadProfile()
    {
        var other = new TestPlayer(server) { Id = Id, Secret = Secret };
        return other.Start().Data!.GetDataContainerValue("profile")!.ToJSON()!.Replace('"', '\'');
    }

    /// <summary>Sends one modification and answers with what the server did about it; empty when it did nothing.</summary>
    public (int Status, string Changes) Modify(string changes, string reason = "BattleWin")
    {
        var (status, data) = Send($"[{{'modificationIndex':{NextIndex},'reason':'{reason}','changes':{changes}}}]");
        var applied = data?.GetDataContainerListValue("modifications") ?? [];
        if (applied.Count == 0) return (status, "");
        NextIndex++;
        return (status, applied[0].GetDataContainerValue("changes")!.ToJSON()!.Replace('"', '\''));
    }

    public (int Status, IDataContainer? Data) Send(string modifications) => Ask("updateprofile", $"{{'modifications':{modifications}}}", Token);

    /// <param name="key">What the envelope's key is made from.</param>
    public (int Status, IDataContainer? Data) Ask(string operation, string data, string key)
    {
        var request = new MutableDataContainer();
        request.SetValue("userID", Id);
        request.SetValue("bytes", encrypter.GenerateEncryptedMessage(key, $"{{'sessionToken':'{Token}','data':{data}}}".Replace('\'', '"')));
        return Send(operation, request, key);
    }

    (int, IDataContainer?) Send(string operation, IDataContainer request, string key)
    {
        using var client = new HttpClient();
        var response = client.PostAsync(new Uri(server.Address.Address, $"api1/{operation}/"), new StringContent(request.ToJSON()!)).Result.EnsureSuccessStatusCode();
        var answer = MutableDataContainer.JSONToMutableDataContainer(response.Content.ReadAsStringAsync().Result)!;
        int status = answer.GetIntValue("statusCode");
        if (!answer.TryGetStringValue("bytes", out string? bytes)) return (status, null);
        Assert.True(encrypter.TryDecryptMessage(key, bytes, out string? json));
        return (status, MutableDataContainer.JSONToMutableDataContainer(json));
    }
}
