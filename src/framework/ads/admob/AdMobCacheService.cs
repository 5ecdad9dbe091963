namespace Kestra.Vantrel.Ads;

/// <summary>Stores the time until the next advertisement.</summary>
public interface IAdMobPlacementCache
{
    /// <summary>The stored time. Null if there is none yet.</summary>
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

/// <summary>Counts down to the next advertisement, in minutes. It caches this time, not the advertisements.</summary>
public sealed class AdMobCacheService : Component
{
    /// <summary>How often the time is stored while nothing changes it. 0 for never.</summary>
    [Authored] public float MaxMinutesBetweenCacheUpdates = 20;

    [Inject] readonly IAdMobPlacementCache placementCache = null!;

    /// <summary>The minutes that remained at <see cref="timeStampInMinutes"/>.</summary>
    float remainingMinutes;
    float timeStampInMinutes;

    /// <summary>Whether a remaining time has been stored.</summary>
    public bool HasCachedAd => placementCache.CachedAd != null;
    public float MinutesRemaining => Math.Max(0, remainingMinutes - (NowInMinutes - timeStampInMinutes));

    float NowInMinutes => World.Time.UnscaledNow / 60;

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
        timeStampInMinutes = NowInMinutes;
        remainingMinutes = placementCache.CachedAd?.TimeUntilAd ?? 0;
    }

    protected override void Frame()
    {
        if (MaxMinutesBetweenCacheUpdates > 0 && NowInMinutes - timeStampInMinutes > MaxMinutesBetweenCacheUpdates) UpdateCache(increment: 0);
    }

    void UpdateCache(float increment)
    {
        (remainingMinutes, timeStampInMinutes) = (Math.Max(0, MinutesRemaining + increment), NowInMinutes);
        placementCache.CacheAd(new(remainingMinutes));
    }
}
