/*
 * Runs a chain of promises from the constructor: collect what has to be downloaded, get consent if
 * needed, then load the bundles. The outcome of the chain settles the injected downloadResult,
 * which is how other code learns of success or failure. Meanwhile each change of the collector's
 * progress is written to the log.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Game.Online;

namespace Vell.App;

/// <summary>Downloads and loads the live content as soon as it is created. The player has to agree to a large download over a mobile network.</summary>
public sealed class LiveOpsResolver
{
    const float MaxMegabytesWithoutConsent = 2;

    readonly AssetBundlePayloadCollector collector;

    public LiveOpsResolver(
        AssetBundlePayloadCollector payloadCollector, OnlineGameModal.Factory modalFactory, LocalizationHelper localizationHelper, Deferred<LiveOpsDownloadResult> downloadResult)
    {
        collector = payloadCollector;
        collector.PayloadProgress.OnValueChanged += ReportChange;
        // Registered before the chain is attached, so that the progress handler is removed whether
        // the download succeeds or fails.
        downloadResult.Always(() => collector.PayloadProgress.OnValueChanged -= ReportChange);
        // Each step waits for the one before it, so no bundle is loaded while the consent window
        // is open. An error in a step skips the later ones and rejects downloadResult.
        downloadResult.ResolveOrRejectWith(collector.CollectDownloadInfo()
            .Then(info => ConfirmLargeDownload(info, modalFactory, localizationHelper))
            .Then(collector.LoadBundles));
    }

    static IPromise ConfirmLargeDownload(LiveOpsDownloadInfo info, OnlineGameModal.Factory modalFactory, LocalizationHelper localizationHelper)
    {
        var uncached = info.ItemsToDownload.FindAll(static item => !item.DidFindInCache);
        var cached = info.ItemsToDownload.FindAll(static item => item.DidFindInCache);
        // Only items missing from the cache count towards the limit. With 3145728 uncached bytes
        // this gives 3, however much is cached.
        float megabytes = LiveOpsStartUpInformation.ToMegabytes(uncached.Sum(static item => item.SizeBytes));
        string size = uncached.Count == 0 ? "0.00 MB" : $"{NamesOf(uncached)}: {megabytes} MB";
        string cacheReport = cached.Count == 0 ? "did not discover any bundles in cache" : $"discovered the following bundles in cache: {NamesOf(cached)}";
        Snitch.Log($"Total calculated download size for bundles: {size} ({cacheReport})");

        // Both conditions must hold: 3 MB over a mobile network asks first, while exactly 2 MB, or
        // 3 MB over another network, continues at once with a resolved promise.
        return megabytes > MaxMegabytesWithoutConsent && World.Current.Device.UsesMobileNetwork
            ? RequestDownloadContentModal(modalFactory, localizationHelper, megabytes)
            : new Deferred().Resolve();
    }

    /// <summary>Asks the player to agree to the download. The game can't run without the content, so the window has no button to refuse.</summary>
    static Deferred RequestDownloadContentModal(OnlineGameModal.Factory modalFactory, LocalizationHelper localizationHelper, float uncachedSizeInMegabytes)
    {
        // Stays pending until the player confirms, which holds back the loading. The message shows
        // whole megabytes, cut off rather than rounded: 2.7 becomes "2 MB".
        var consent = new Deferred();
        modalFactory.Create(new()
        {
            title = Text("panel_download_asset_title"),
            message = Text("panel_download_asset_information").Replace("[#amount]", $"{(int)uncachedSizeInMegabytes} MB"),
            confirm = Text("panel_download_asset_confirm"),
            showBanner = true,
            actionConfirm = () => consent.Resolve(),
        });
        return consent;

        string Text(string key) => localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.online));
    }

    static string NamesOf(List<LiveOpsDownloadItem> items) => string.Join(", ", items.Select(static item => item.Name));

    void ReportChange()
    {
        // Without a current value there is nothing to log yet.
        if (!collector.PayloadProgress.TryGetCurrentValue(out var progress)) return;
        Snitch.Log($"Download Progress: {LiveOpsStartUpInformation.ToMegabytes(progress.BytesDownloaded)} MB / {LiveOpsStartUpInformation.ToMegabytes(progress.TotalBytes)} MB");
    }
}
