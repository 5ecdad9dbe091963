using Vell.Framework.Data;

namespace Vell.Game.LiveEvents;

/// <summary>Which lists are offered at a time, and until when. The game and its server go by the same calendar, in UTC.</summary>
public sealed class ChallengeRotation(AllChallengesScriptable catalogue)
{
    /// <summary>Live challenges without an end are offered for so long again whenever one looks.</summary>
    public static readonly TimeSpan DefaultLiveDuration = TimeSpan.FromDays(90);

    readonly DateTime startDate = catalogue.startDate.ToDateTime();

    /// <summary>The daily, the weekly and the monthly list.</summary>
    public IEnumerable<ChallengePeriod> At(DateTime now)
    {
        // A clock that was set back finds the first lists.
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

    /// <summary>When stored progress ends. What names no end has long ended.</summary>
    public static DateTime GetExpiry(IDataContainer stored) => ReadDate(stored, nameof(TimedChallengeServiceKeys.Expiry));

    /// <summary>Dates are stored as their ticks, with the kind in the upper two bits, which says nothing here: all are UTC.</summary>
    public static DateTime ReadDate(IDataContainer stored, string key)
    {
        const long TicksMask = 0x3FFF_FFFF_FFFF_FFFF;
        return new(Math.Min(stored.GetLongValue(key) & TicksMask, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }

    static ChallengePeriod? Choose(ChallengeType type, List<WeakAssetReference> lists, int turn, DateTime expiry) =>
        lists.Count == 0 ? null : new(type, lists[turn % lists.Count], expiry);
}

public sealed record ChallengePeriod(ChallengeType Type, WeakAssetReference List, DateTime Expiry);
