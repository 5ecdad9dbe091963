using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Server.Testing;

/// <summary>
/// Talks to a server like the game, but sends one request at a time and never retries. JSON is written with ' instead of " for legibility.
/// Each status is a <see cref="Vell.Game.Profile.ProfileStatusCode"/> or a <see cref="SystemStatusCode"/>; 100 means success.
/// </summary>
public sealed class TestPlayer(ServerAddress server)
{
    // All awaits use ConfigureAwait(false), because the caller's thread may be blocked until the result is there.
    static readonly HttpClient client = new();

    readonly MessageEncrypterDecrypter encrypter = new(server.KeyBase);

    /// <summary>Must be set again after a server restart, which changes the address.</summary>
    public Uri Address { get; set; } = server.Url;

    public string Id { get; set; } = "";
    public string Secret { get; set; } = "";
    public string Token { get; private set; } = "";

    /// <summary>The number of the next modification. A lower one repeats an earlier modification.</summary>
    public int NextIndex { get; set; }

    /// <summary>The time that a tester has chosen, as "MM/dd/yyyy HH:mm:ss". Null for the server's time.</summary>
    public string? ChosenTime { get; init; }

    /// <summary>Starts a session and returns the response, whose data may be null. The first session creates an account.</summary>
    public (int Status, IDataContainer? Data) Start(string version = "1.2") => StartAsync(version).Result;

    /// <inheritdoc cref="Start"/>
    public async Task<(int Status, IDataContainer? Data)> StartAsync(string version = "1.2")
    {
        var request = new MutableDataContainer();
        request.SetValue("appVersion", version);
        if (Id != "") request.SetValue("userID", Id);
        if (Secret != "") request.SetValue("secretKey", Secret);
        var (status, data) = await Post("startsession", request, Id).ConfigureAwait(false);
        if (data == null) return (status, null);
        (Id, Secret) = (data.GetStringValue("userID", Id), data.GetStringValue("secretKey", Secret));
        (Token, NextIndex) = (data.GetStringValue("sessionToken", ""), data.GetIntValue("nextModIndex"));
        return (status, data);
    }

    /// <summary>Returns the profile that a new session receives.</summary>
    public string LoadProfile()
    {
        var other = new TestPlayer(server) { Address = Address, Id = Id, Secret = Secret, ChosenTime = ChosenTime };
        return other.Start().Data!.GetDataContainerValue("profile")!.ToJSON()!.Replace('"', '\'');
    }

    /// <summary>Sends one modification and returns the changes that the server made, or an empty text if it made none.</summary>
    public (int Status, string Changes) Modify(string changes, string reason = "BattleWin") => ModifyAsync(changes, reason).Result;

    public async Task<(int Status, string Changes)> ModifyAsync(string changes, string reason = "BattleWin")
    {
        var (status, data) = await AskAsync("updateprofile", Batch($"[{{'modificationIndex':{NextIndex},'reason':'{reason}','changes':{changes}}}]"), Token).ConfigureAwait(false);
        var applied = data?.GetDataContainerListValue("modifications") ?? [];
        if (applied.Count == 0) return (status, "");
        NextIndex++;
        return (status, applied[0].GetDataContainerValue("changes")!.ToJSON()!.Replace('"', '\''));
    }

    /// <summary>Sends a list of modifications in one request.</summary>
    public (int Status, IDataContainer? Data) Send(string modifications) => Ask("updateprofile", Batch(modifications), Token);

    /// <summary>Sends a request of the current session.</summary>
    /// <param name="key">The credential from which the encryption key is derived: the player's ID for analytics, otherwise the session's token.</param>
    public (int Status, IDataContainer? Data) Ask(string operation, string data, string key) => AskAsync(operation, data, key).Result;

    static string Batch(string modifications) => $"{{'modifications':{modifications}}}";

    Task<(int Status, IDataContainer? Data)> AskAsync(string operation, string data, string key)
    {
        var request = new MutableDataContainer();
        request.SetValue("userID", Id);
        request.SetValue("bytes", encrypter.GenerateEncryptedMessage(key, $"{{'sessionToken':'{Token}','data':{data}}}".Replace('\'', '"')));
        return Post(operation, request, key);
    }

    async Task<(int Status, IDataContainer? Data)> Post(string operation, MutableDataContainer request, string key)
    {
        if (ChosenTime != null) request.SetValue("currentTimeOverride", ChosenTime);
        using var body = new StringContent(request.ToJSON()!);
        using var httpResponse = await client.PostAsync(new Uri(Address, $"api1/{operation}/"), body).ConfigureAwait(false);
        var response = MutableDataContainer.JSONToMutableDataContainer(await httpResponse.EnsureSuccessStatusCode().Content.ReadAsStringAsync().ConfigureAwait(false))!;
        int status = response.GetIntValue("statusCode");
        if (!response.TryGetStringValue("bytes", out string? bytes)) return (status, null);
        if (!encrypter.TryDecryptMessage(key, bytes, out string? json)) throw new InvalidOperationException("The answer has another key");
        return (status, MutableDataContainer.JSONToMutableDataContainer(json));
    }
}
