/*
 * Turns the byte counts of a download into the percentage and message that a loading screen
 * observes. Each change of the payload progress runs Update, which writes both values.
 */
using Kestra.Vantrel.Util;

namespace Vell.App;

/// <summary>The progress of the live content's download, as the loading screen shows it.</summary>
public sealed class LiveOpsStartUpInformation : ILoadingInformation
{
    readonly IDiscernible<PayloadProgress> payloadProgress;
    readonly DiscernibleStruct<float> loadingPercentage = new(0);
    readonly DiscernibleClass<string> loadingMessage = new("");

    public LiveOpsStartUpInformation(IDiscernible<PayloadProgress> payloadProgress)
    {
        this.payloadProgress = payloadProgress;
        payloadProgress.OnValueChanged += Update;
        // Takes over a value that was there before the subscription, which would otherwise show
        // only after the next change.
        Update();
    }

    public IDiscernibleValue<float> LoadingPercentage => loadingPercentage;
    public IDiscernibleValue<string> LoadingMessage => loadingMessage;
    public float MinLoadPercentageDisplay { get; set; }
    public float MaxLoadPercentageDisplay { get; set; } = 1;

    /// <summary>0 until the size is known.</summary>
    public float TotalMB => payloadProgress.TryGetCurrentValue(out var progress) ? ToMegabytes(progress.TotalBytes) : 0;

    public static float ToMegabytes(float bytes) => bytes / 1024 / 1024;

    void Update()
    {
        if (!payloadProgress.TryGetCurrentValue(out var progress)) return;
        // A total of zero counts as complete with no message, which also avoids dividing by zero.
        // Otherwise, 5242880 of 20971520 bytes give .25 and "5 MB / 20 MB".
        bool hasNothingToDownload = progress.TotalBytes == 0;
        loadingPercentage.UpdateValue(hasNothingToDownload ? 1 : (float)progress.BytesDownloaded / progress.TotalBytes);
        loadingMessage.UpdateValue(hasNothingToDownload ? "" : $"{(int)ToMegabytes(progress.BytesDownloaded)} MB / {(int)ToMegabytes(progress.TotalBytes)} MB");
    }
}
