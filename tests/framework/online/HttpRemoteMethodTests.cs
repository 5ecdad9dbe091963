/*
 * Runs HttpRemoteMethod against a scripted server and checks the response that comes out. Call
 * sends one fixed payload and advances the test world by a frame, after which the response must be
 * there. Errors and refusals arrive inside that response instead of being thrown to the caller, so
 * the tests share this one path.
 */
using Vell.Engine.Testing;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public sealed class HttpRemoteMethodTests : IDisposable
{
    readonly TestWorld test = new();
    readonly ScriptedServer server = new();

    public void Dispose()
    {
        server.Dispose();
        test.Dispose();
    }

    // The server closes the connection after sending the given part of the text. A status of -1 means that there is no complete response.
    [Theory]
    [InlineData("""{ "a": "ü" }""", 200, 1, RemoteMethodError.None, 200, 1)]
    [InlineData("no JSON", 200, 1, RemoteMethodError.None, 200, 0)]
    [InlineData("""{ "a": 1 }""", 502, 1, RemoteMethodError.HttpError, 502, 0)]
    [InlineData("""{ "a": 1 }""", 200, .5f, RemoteMethodError.NetworkSocketError, -1, 0)]
    [InlineData("", 200, 0, RemoteMethodError.NetworkSocketError, -1, 0)]
    public void The_response_to_an_HTTP_request_or_its_error_is_available_in_the_next_frame(
        string text, int status, float sentPart, RemoteMethodError error, int expectedStatus, int memberCount)
    {
        server.Script = (_, _) => new(text, status, sentPart);

        var response = Call(new HttpRemoteMethod($"{server.Address}api1/updateprofile/"));

        // Half of the text isn't a response: the announced 200 is replaced by -1. Text that isn't
        // JSON is no error, it only leaves the container empty.
        Assert.Equal((error, expectedStatus), (response.Error, response.StatusCode));
        Assert.Equal(memberCount, response.ResultContainer.Count);
        // The request is recorded even if the response is cut off. The ü must arrive as an escape
        // sequence.
        Assert.Contains(("updateprofile", """{"b":"\u00fc"}"""), server.Requests);
    }

    [Fact]
    public void Without_a_server_the_network_is_reported_as_unavailable()
    {
        // Dispose runs again after the test, so ScriptedServer has to tolerate a second call.
        server.Dispose();

        Assert.Equal(RemoteMethodError.NetworkUnavailable, Call(new HttpRemoteMethod(server.Address.AbsoluteUri)).Error);
    }

    [Theory]
    [InlineData("http://vell.example/")]
    [InlineData("ftp://localhost/")]
    public void Requests_over_an_insecure_connection_are_refused(string address) =>
        Assert.IsType<InvalidOperationException>(Call(new HttpRemoteMethod(address)).InternalException);

    RemoteMethodResponse Call(HttpRemoteMethod method)
    {
        // The test runner replaces the synchronisation context between the constructor and the test.
        test.World.MakeCurrent();
        var response = method.Invoke(new Dictionary<string, object?> { ["b"] = "ü" }).ResponsePromise;
        // The result is read right after this single step.
        test.Step();
        return response.Result;
    }
}
