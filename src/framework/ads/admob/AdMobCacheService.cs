namespace Kestra.Vantrel.Ads;

/// <summary>Stores the time until the next advertisement.</summary>
public interface IAdMobPlacementCache
{
    /// <summary>Null if no time has been stored yet.</summary>
    AdMobPlacementCacheInfo? CachedAd { get; }
    void CacheAd(AdMobPlacementCacheInfo info);
}

/// <param name="TimeUntilAd">In minutes.</param>
public readonly record struct AdMobPlacementCacheInfo(float TimeUntilAd);

/// <summary>Keeps the time in memory only, so it is lost when the game closes.</summary>
public sealed class GeneralAdMobPlacementCache : IAdMobPlacementCache
{
    public AdMobPlacementCacheInfo? CachedAd { get; private set; }

    public void CacheAd(AdMobPlacementCacheInfo info) => CachedAd = info;
}

/// <summary>Counts down to the next advertisement, in minutes.</summary>
public sealed class AdMobCacheService : Component
{
    [Authored] public float MaxMinutesBetweenCacheUpdates = 20;

    [Inject] readonly IAdMobPlacementCache placementCache = null!;

    float remainingMinutes, timeStampInMinutes;

    public bool HasCachedAd => placementCache.CachedAd != null;
    public float MinutesRemaining => Math.Max(0, remainingMinutes - (Now - timeStampInMinutes));

    float Now => World.Time.UnscaledNow / 60;

    public void ExtendDelay(float minutes)
    {
        if (minutes <= 0) return;
        UpdateCache(minutes);
        World.Log.Write($"Extending Ad Delay by '{minutes}' minutes (is now {MinutesRemaining})");
    }

    public void ReduceDelay(float minutes)
    {
        if (minutes <= 0) return;
        UpdateCache(-minutes);
        World.Log.Write($"Reducing Ad Delay by '{minutes}' minutes (is now {MinutesRemaining})");
    }

    protected override void Created()
    {
        timeStampInMinutes = Now;
        remainingMinutes = placementCache.CachedAd?.TimeUntilAd ?? 0;
    }

    protected override void Frame()
    {
        if (MaxMinutesBetweenCacheUpdates > 0 && Now - timeStampInMinutes > MaxMinutesBetweenCacheUpdates) UpdateCache(0);
    }

    void UpdateCache(float increment)
    {
        (remainingMinutes, timeStampInMinutes) = (Math.Max(0, MinutesRemaining + increment), Now);
        placementCache.CacheAd(new(remainingMinutes));
    }
}
