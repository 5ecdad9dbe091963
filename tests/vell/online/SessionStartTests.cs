using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Tests.Online;

/// <summary>Tests how the game handles valid and invalid answers of the server to the start of a session.</summary>
public sealed class SessionStartTests : IDisposable
{
    const string KeyBase = "0123456789ABCDEF";
    const string Versions = """ "latestAppVersion": "2.0", "appVersionUpdate": "NONE" """;
    const string Session = """ "sessionToken": "12345678", "nextModIndex": 1 """;

    readonly ScriptedServer server = new();
    readonly TestDevice device;

    public SessionStartTests() => device = new(new(server.Address, KeyBase));

    public void Dispose()
    {
        device.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "profile": {}, "userID": "NEW", "secretKey": "s" }""", "UpToDate")]
    [InlineData($$"""{ "latestAppVersion": "2.0", "appVersionUpdate": "Available", {{Session}}, "profile": {}, "userID": "NEW", "secretKey": "s" }""", "UpdateAvailable")]
    [InlineData("""{ "latestAppVersion": "2.0", "appVersionUpdate": "Required" }""", "UpdateRequired")]
    [InlineData("""{ "latestAppVersion": "2.0" }""", "Failed to receive latestAppVersion, or app update state!")]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "profile": {} }""", "No user credentials provided from server!")]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "userID": "NEW", "secretKey": "s" }""", "Failed to receive sessionToken, nextModIndex or profile data!")]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "profile": { "currencies": 1 }, "userID": "NEW", "secretKey": "s" }""", "Failed to parse some items from the profile data!")]
    public void A_session_needs_a_complete_answer_or_else_the_error_says_what_is_missing(string answer, string expected)
    {
        device.Test.ExpectsErrors = true;
        Answer(100, answer);

        var start = device.Wait(device.Sessions.StartNewSession());

        Assert.Equal(expected, start.Error?.Message ?? $"{start.Result.UpdateState}");
        Assert.DoesNotContain(device.Test.Entries, entry => entry.Text.Contains("12345678"));
    }

    [Fact]
    public void A_failed_session_start_can_be_repeated_until_it_succeeds_but_not_afterwards()
    {
        device.Test.ExpectsErrors = true;
        device.Account.StoreNewCredentials("ME", "secret");
        Answer(403);
        Assert.IsType<SessionInitInvalidCredentialsException>(device.Wait(device.Sessions.StartNewSession()).Error);
        Answer(404);
        Assert.IsType<InvalidDataException>(device.Wait(device.Sessions.StartNewSession()).Error);

        Answer(100, $$"""{ {{Versions}}, {{Session}}, "profile": {} }""", "ME");
        Assert.Equal("ME", device.Wait(device.Sessions.StartNewSession()).Result.UserID);
        Assert.IsType<SessionInitExistingSessionException>(device.Sessions.StartNewSession().Error);
    }

    [Fact]
    public void Without_a_connection_the_session_start_gives_up_after_five_requests()
    {
        server.Script = (_, _) => ScriptedServer.Response.Lost;

        var start = device.Wait(device.Sessions.StartNewSession());

        Assert.True(start.IsPending());
        Assert.Equal((5, (int?)SystemStatusCode.TransmissionFailure_SocketException), (server.Requests.Count, device.LastFailure));
    }

    void Answer(int status, string? data = null, string? user = null)
    {
        string bytes = data == null ? "" : $$""", "bytes": "{{new MessageEncrypterDecrypter(KeyBase).GenerateEncryptedMessage(user, data)}}" """;
        server.Script = (_, _) => new($$"""{ "statusCode": {{status}} {{bytes}} }""");
    }
}
