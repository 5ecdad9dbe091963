/*
 * Works out which challenges are on offer at a given moment. The constructor loads the content
 * once, and At only reads it. Rotating challenges come from the lists that the rotation names for
 * that moment, live ones from bundles with their own schedule.
 */
using Vell.Engine;
using Vell.Framework.AssetBundles;
using Vell.Game.LiveEvents;

namespace Vell.Server.Rules;

/// <summary>The challenges that are available at a given time, the same as in the game. Read-only and thread-safe.</summary>
public sealed class ChallengeOffers
{
    readonly ChallengeRotation rotation;
    /// <summary>
    /// Keyed by asset path, with which At finds the list of a period.
    /// </summary>
    readonly Dictionary<string, TimedChallengeListScriptable> lists;
    readonly List<(string Bundle, AssetBundleConfig Config, TimedChallengeScriptable Challenge)> liveChallenges = [];

    /// <inheritdoc cref="GameRules(World)"/>
    public ChallengeOffers(World world)
    {
        var catalogue = world.Resources.Load<AllChallengesScriptable>("ScriptableObjects/Challenges/RotatingChallenges");
        rotation = new(catalogue);
        var assets = new AssetRetrievalService();
        // A list may occur more than once in the catalogue, and ToDictionary would throw on a
        // repeated path.
        lists = new[] { catalogue.DailyChallengeList, catalogue.WeeklyChallengeList, catalogue.MonthlyChallengeList }.SelectMany(static list => list)
            .DistinctBy(static list => list.AbsoluteAssetPath)
            .ToDictionary(static list => list.AbsoluteAssetPath, list => assets.LoadAssetFromWeakReference<TimedChallengeListScriptable>(list)!);

        foreach (var bundle in new ContentAssetBundleCollector(world.Resources).GetAllAssetBundleLocations())
            foreach (var challenge in world.Resources.LoadAll<TimedChallengeScriptable>(bundle.FolderPath))
                liveChallenges.Add((bundle.AssetBundleName, world.Resources.Load<AssetBundleConfig>(bundle.ConfigPath), challenge));
    }

    /// <summary>
    /// Runs only while the caller enumerates the result, and again for each enumeration.
    /// </summary>
    public IEnumerable<ChallengeOffer> At(DateTime now)
    {
        foreach (var period in rotation.At(now))
            foreach (var challenge in lists[period.List.AbsoluteAssetPath].TimedChallengeList)
                yield return new(period.Type, challenge, challenge.BaseID, period.Expiry);
        foreach (var (bundle, config, challenge) in liveChallenges)
        {
            var schedule = new LiveOpsAssetBundleMeta(config);
            // Challenge "a" in bundle "b" gets the ID "a_b", so its progress is separate from that
            // in another bundle. If the schedule has no next end, the expiry is counted from now
            // and thus moves on with each call.
            if (schedule.IsAvailableAtTime(now))
                yield return new(ChallengeType.Live, challenge, $"{challenge.BaseID}_{bundle}", schedule.GetNextUnavailableTimeUTC(now) ?? now + ChallengeRotation.DefaultLiveDuration);
        }
    }
}

/// <param name="Id">The ID under which the progress is stored.</param>
public sealed record ChallengeOffer(ChallengeType Type, TimedChallengeScriptable Challenge, string Id, DateTime Expiry);
