using Vell.Framework.Data;

namespace Vell.Game.LiveEvents;

/// <summary>Determines which challenge lists are offered at a given time, and until when. The game and its server use the same calendar, in UTC.</summary>
public sealed class ChallengeRotation(AllChallengesScriptable catalogue)
{
    /// <summary>How long live challenges without an end are still offered. Counted anew whenever the game or its server looks up the offers.</summary>
    public static readonly TimeSpan DefaultLiveDuration = TimeSpan.FromDays(90);

    readonly DateTime startDate = catalogue.startDate.ToDateTime();

    /// <summary>Returns the daily, the weekly and the monthly list.</summary>
    public IEnumerable<ChallengePeriod> At(DateTime now)
    {
        // If the clock was set back to before the start date, the first lists are used.
        int days = Math.Max(0, (now - startDate).Days), weeks = days / 7;
        int months = Math.Max(0, 12 * (now.Year - startDate.Year) + now.Month - startDate.Month);
        ChallengePeriod?[] all =
        [
            Choose(ChallengeType.Daily, catalogue.DailyChallengeList, days, startDate.AddDays(days + 1)),
            Choose(ChallengeType.Weekly, catalogue.WeeklyChallengeList, weeks, startDate.AddDays(7 * weeks + 7)),
            Choose(ChallengeType.Monthly, catalogue.MonthlyChallengeList, months, new DateTime(now.Year, now.Month, 1).AddMonths(1)),
        ];
        return all.OfType<ChallengePeriod>();
    }

    /// <summary>Returns when stored progress expires. Progress without an expiry date counts as long expired.</summary>
    public static DateTime GetExpiry(IDataContainer progress) => ReadDate(progress, nameof(TimedChallengeServiceKeys.Expiry));

    /// <summary>Reads a date that is stored as ticks, with its kind in the upper two bits. The kind is ignored, as all dates are UTC.</summary>
    public static DateTime ReadDate(IDataContainer progress, string key)
    {
        const long TicksMask = 0x3FFF_FFFF_FFFF_FFFF;
        return new(Math.Min(progress.GetLongValue(key) & TicksMask, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }

    static ChallengePeriod? Choose(ChallengeType type, List<WeakAssetReference> lists, int turn, DateTime expiry) =>
        lists.Count == 0 ? null : new(type, lists[turn % lists.Count], expiry);
}

public sealed record ChallengePeriod(ChallengeType Type, WeakAssetReference List, DateTime Expiry);
