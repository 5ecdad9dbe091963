using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.Tests.Online;

/// <summary>Tests how the game handles valid and invalid responses of the server to the start of a session.</summary>
public sealed class SessionStartTests : IDisposable
{
    const string KeyBase = "0123456789ABCDEF";

    // Parts of a valid response.
    const string Versions = """ "latestAppVersion": "2.0", "appVersionUpdate": "NONE" """;
    const string Session = $$""" "sessionToken": "{{SessionToken}}", "nextModIndex": 1 """, SessionToken = "12345678";

    readonly ScriptedServer server = new();
    readonly TestDevice device;

    public SessionStartTests() => device = new(new(server.Address, KeyBase));

    public void Dispose()
    {
        device.Dispose();
        server.Dispose();
    }

    /// <param name="response">The data in the server's response.</param>
    /// <param name="expected">The state of updates if the session starts, otherwise the message of the error.</param>
    [Theory]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "profile": {}, "userID": "NEW", "secretKey": "s" }""", "UpToDate")]
    [InlineData($$"""{ "latestAppVersion": "2.0", "appVersionUpdate": "Available", {{Session}}, "profile": {}, "userID": "NEW", "secretKey": "s" }""", "UpdateAvailable")]
    [InlineData("""{ "latestAppVersion": "2.0", "appVersionUpdate": "Required" }""", "UpdateRequired")]
    [InlineData("""{ "latestAppVersion": "2.0" }""", "Failed to receive latestAppVersion, or app update state!")]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "profile": {} }""", "No user credentials provided from server!")]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "userID": "NEW", "secretKey": "s" }""", "Failed to receive sessionToken, nextModIndex, latest app version, app update state or profile data!")]
    [InlineData($$"""{ {{Versions}}, {{Session}}, "profile": { "currencies": 1 }, "userID": "NEW", "secretKey": "s" }""", "Failed to parse some items from the profile data!")]
    public void A_session_needs_a_complete_response_or_else_the_error_says_what_is_missing(string response, string expected)
    {
        device.Test.ExpectsErrors = true;
        SetResponse(ProfileStatusCode.Success, response);

        var start = device.Wait(device.Sessions.StartNewSession());

        Assert.Equal(expected, start.Error?.Message ?? $"{start.Result.UpdateState}");
        // Whoever knows the token can use the session, so it must not be in the log.
        Assert.DoesNotContain(device.Test.Entries, entry => entry.Text.Contains(SessionToken));
    }

    [Fact]
    public void A_failed_session_start_can_be_repeated_until_it_succeeds_but_not_afterwards()
    {
        device.Test.ExpectsErrors = true;
        device.Account.StoreNewCredentials("ME", "secret");
        SetResponse(ProfileStatusCode.StartPlayerSession_InvalidCredentials);
        Assert.IsType<SessionInitInvalidCredentialsException>(device.Wait(device.Sessions.StartNewSession()).Error);
        SetResponse(ProfileStatusCode.StartPlayerSession_FailedRetrieveProfile);
        Assert.IsType<InvalidDataException>(device.Wait(device.Sessions.StartNewSession()).Error);

        SetResponse(ProfileStatusCode.Success, $$"""{ {{Versions}}, {{Session}}, "profile": {} }""", "ME");
        Assert.Equal("ME", device.Wait(device.Sessions.StartNewSession()).Result.UserID);
        Assert.IsType<SessionInitExistingSessionException>(device.Sessions.StartNewSession().Error);
    }

    [Fact]
    public void Without_a_connection_the_session_start_gives_up_after_five_requests()
    {
        server.Script = (_, _) => ScriptedServer.Response.Lost;

        var start = device.Wait(device.Sessions.StartNewSession());

        // The start never ends, because the game restarts after such an error.
        Assert.True(start.IsPending());
        Assert.Equal(5, server.Requests.Count);
        Assert.Equal((int)SystemStatusCode.TransmissionFailure_SocketException, device.LastFailure);
    }

    /// <param name="data">Null for a response with nothing but its status.</param>
    /// <param name="user">The account that the device has stored, which determines the key of the response. Null if there is none.</param>
    void SetResponse(ProfileStatusCode status, string? data = null, string? user = null)
    {
        string bytes = data == null ? "" : $$""", "bytes": "{{new MessageEncrypterDecrypter(KeyBase).GenerateEncryptedMessage(user, data)}}" """;
        server.Script = (_, _) => new($$"""{ "statusCode": {{(int)status}} {{bytes}} }""");
    }
}
