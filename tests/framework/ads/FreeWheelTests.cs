/*
 * Tests the FreeWheel ad server through a fake plugin, which records requests and shows in Calls
 * and lets a test send the plugin's messages. The messages carry no placement, so the server's
 * state is common to its placements, and a test must raise them in the order of a real show.
 */
using Kestra.Vantrel.WaterfallAds;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Ads;

public class FreeWheelTests
{
    [Fact]
    public void All_placements_share_one_request_and_a_display_resolves_when_the_show_has_ended()
    {
        using var test = new TestWorld();
        var plugin = new Plugin();
        var server = new FreeWheelAdServer(plugin, new());
        var preload = server.PreloadInterstitialAd("win", timeout: 5);
        // Another placement and another type of advertisement still get the very same promise
        // while the request is running.
        Assert.Same(preload, server.PreloadRewardedVideoAd("shop", timeout: 5));
        plugin.RaiseMessage(FreeWheelMessages.kRequestFailed);
        Assert.True(preload.IsRejected());

        // The failed request is over, so this starts a second one, which is left pending on
        // purpose until the show ends.
        var nextPreload = server.PreloadInterstitialAd("win", timeout: 5);
        var display = server.DisplayInterstitialAd("win");
        // Only kShowEnded counts: it is the last message of every show, even of a failed one.
        plugin.RaiseMessage(FreeWheelMessages.kShowCompleted);
        Assert.True(display.IsPending());
        plugin.RaiseMessage(FreeWheelMessages.kShowEnded);
        Assert.True(display.IsResolved());
        // The end of a show also cancels a request that is still pending.
        Assert.True(nextPreload.IsRejected());
        // Three preloads led to only two requests, because the first two shared one. The show was
        // started although the second request was still pending.
        Assert.Equal(["request", "request", "show"], plugin.Calls);
    }

    sealed class Plugin : IFreeWheelPlugin
    {
        public List<string> Calls { get; } = [];
        public event Action<string>? Message;

        public void RaiseMessage(string message) => Message?.Invoke(message);
        public void SetServerInfo(string serverURL, int networkID, string profile, string siteSection, string videoAssetID, int width, int height) { }
        public void AddKVP(string key, string value) { }
        public void RemoveKVP(string key) { }
        public void ClearKVP() { }
        public void RequestAds() => Calls.Add("request");
        public void ShowAds() => Calls.Add("show");
        /// <summary>
        /// Always ready, so a display goes ahead without a message that the request has succeeded.
        /// </summary>
        public bool IsReadyToPlayAds() => true;
    }
}
