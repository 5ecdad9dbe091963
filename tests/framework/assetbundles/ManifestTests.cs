/*
 * Checks how the manifest of live content is requested and parsed, how failures are reported, and
 * which bundle names are accepted. The nested Server takes the place of the network: the
 * constructor binds it before it creates the provider, so requests end up in Server.Requests and
 * wait until a test calls Respond. After a response, a test steps the world before it reads the
 * promise. The tests of the server time and of the names call the manifest classes directly.
 */
using Vell.Engine.Testing;
using Vell.Framework.AssetBundles;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.AssetBundles;

public sealed class ManifestTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Server server = new();
    readonly RemoteMethodAssetBundleManifestProvider provider;

    public ManifestTests()
    {
        test.World.Container.Install<FlumewayBuildServicesInstaller>();
        test.World.Container.Bind<IRemoteMethod>().ToInstance(server);
        provider = test.World.Container.Instantiator.Create<RemoteMethodAssetBundleManifestProvider>();
    }

    public void Dispose() => test.Dispose();

    /// <summary>
    /// The promise is shared only while its request is running. Once the response has arrived, the
    /// next call sends a new request, which makes 2 in all.
    /// </summary>
    [Fact]
    public void Callers_that_ask_during_a_manifest_request_share_its_response()
    {
        var promise = provider.RetrieveManifest();
        Assert.Same(promise, provider.RetrieveManifest());
        // The desktop program uses the content made for Android.
        Assert.Equal($$"""{"platform":"Android","appVersion":"{{new RuntimeBuildVersion().BuildVersionString}}"}""", Assert.Single(server.Requests));

        // Null payloads must turn into an empty list, since Assert.Empty doesn't accept null.
        server.Respond(new() { ResultString = """{ "minVersion": null, "payloads": null }""" });
        test.Step();
        Assert.Empty(promise.Result.Payloads);
        Assert.NotSame(promise, provider.RetrieveManifest());
        Assert.Equal(2, server.Requests.Count);
    }

    /// <summary>
    /// In the first four cases the transport fails and the text plays no role. In the last two a
    /// response arrives, but it is either no JSON or has a number where the list of payloads
    /// belongs. A timeout counts as unknown, not as a network failure.
    /// </summary>
    [Theory]
    [InlineData(RemoteMethodError.NetworkUnavailable, "", FailureReason.Network)]
    [InlineData(RemoteMethodError.NetworkSocketError, "", FailureReason.Network)]
    [InlineData(RemoteMethodError.HttpError, "", FailureReason.InvalidRequestParameters)]
    [InlineData(RemoteMethodError.TimedOut, "", FailureReason.Unknown)]
    [InlineData(RemoteMethodError.None, "<html>", FailureReason.FailedToParseResponse)]
    [InlineData(RemoteMethodError.None, """{ "payloads": 3 }""", FailureReason.FailedToParseResponse)]
    public void A_failed_manifest_request_reports_its_reason(RemoteMethodError error, string responseText, FailureReason reason)
    {
        var promise = provider.RetrieveManifest();
        server.Respond(new() { Error = error, ResultString = responseText });
        test.Step();
        Assert.Equal(reason, Assert.IsType<AssetBundleManifestRequestException>(promise.Error).Reason);
    }

    /// <summary>
    /// The format with slashes has the month first, so 03/07 is 7 March. With an offset of +02:00,
    /// 14:05:09 becomes 12:05:09 UTC. Unreadable or missing text gives null instead of an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("03/07/2024 14:05:09", 14)]
    [InlineData("2024-03-07T14:05:09Z", 14)]
    [InlineData("2024-03-07T14:05:09+02:00", 12)]
    [InlineData("soon", null)]
    [InlineData(null, null)]
    public void The_server_time_is_read_as_UTC_unless_it_has_an_offset(string? text, int? hour)
    {
        var time = new LiveOpsManifest { CurrentTime = text }.ReadCurrentTime();
        Assert.Equal(hour == null ? null : new DateTime(2024, 3, 7, hour.Value, 5, 9), time);
    }

    /// <summary>
    /// Single slashes between folders are allowed. The name with a line break at its end would slip
    /// through a regular expression that ends in $, which in .NET also matches before a final line
    /// break.
    /// </summary>
    [Theory]
    [InlineData("gifts_localization.es-mx", true)]
    [InlineData("weekends/gifts", true)]
    [InlineData("../gifts", false)]
    [InlineData("a/..", false)]
    [InlineData("/etc", false)]
    [InlineData("a//b", false)]
    [InlineData("a\\b", false)]
    [InlineData("a?b", false)]
    [InlineData("gifts\n", false)]
    [InlineData("", false)]
    public void Bundle_names_that_are_unsafe_in_paths_or_URLs_are_invalid(string name, bool isValid) =>
        Assert.Equal(isValid, AssetBundleManifest.IsValidName(name));

    sealed class Server() : RemoteMethodBase("schedule")
    {
        /// <summary>
        /// Belongs to the latest request. A source accepts only one result, so there must be a new
        /// request before Respond is called again.
        /// </summary>
        TaskCompletionSource<RemoteMethodResponse> pendingResponse = new();

        public List<string> Requests { get; } = [];

        /// <summary>Completes the latest request.</summary>
        public void Respond(RemoteMethodResponse response) => pendingResponse.SetResult(response);

        /// <summary>
        /// Records the payload and returns a task that stays pending until Respond completes it.
        /// </summary>
        protected override Task<RemoteMethodResponse> Send(string payload)
        {
            Requests.Add(payload);
            return (pendingResponse = new()).Task;
        }
    }
}
