using System.Globalization;
using Vell.Framework.Online;

namespace Vell.Framework.Localization;

/// <summary>Provides texts, durations and dates in the player's language.</summary>
public sealed class LocalizationHelper
{
    const string MenuCategory = nameof(LocalizedTextCategory.menu);
    const string DurationPlaceholder = "[#duration]";
    const double TwoDaysInSeconds = 172800;

    readonly LocalizationService localizationService;
    readonly ITimeService timeService;
    readonly CultureCodeService cultureCodeService;
    readonly string durationForBaseString, durationUntilBaseString, startsInBaseString, startsOnBaseString;

    public LocalizationHelper(LocalizationService localizationService, ITimeService timeService, CultureCodeService cultureCodeService)
    {
        (this.localizationService, this.timeService, this.cultureCodeService) = (localizationService, timeService, cultureCodeService);
        durationForBaseString = GetLocalizedString("time_available_for", MenuCategory);
        durationUntilBaseString = GetLocalizedString("time_available_until", MenuCategory);
        startsInBaseString = GetLocalizedString("time_starts_in", MenuCategory);
        startsOnBaseString = GetLocalizedString("time_starts_on", MenuCategory);
    }

    /// <summary>The key is converted to lower case. A missing text is returned as "~" and its key.</summary>
    public string GetLocalizedString(string key, string? category) =>
        localizationService.GetLocalizedString(key.ToLowerInvariant(), category);

    /// <summary>Formats a duration like "2h 5s". Units with the value 0 are omitted.</summary>
    /// <param name="shorten">Whether durations of up to two days are given in hours, without days.</param>
    public string FormatForText(TimeSpan duration, bool shorten = false)
    {
        double totalSeconds = duration.TotalSeconds;
        bool hasDays = duration.Days >= 1 && (!shorten || totalSeconds > TwoDaysInSeconds);
        int hours = duration.Hours + (shorten && totalSeconds <= TwoDaysInSeconds ? duration.Days * 24 : 0);

        // Days have at least two digits, the other units don't.
        var pieces = new List<string>(4);
        if (hasDays) Add(duration.Days, "00", "time_d");
        if (hours >= 1 && totalSeconds > 3599) Add(hours, "0", "time_h");
        if (duration.Minutes >= 1 && totalSeconds > 59) Add(duration.Minutes, "0", "time_m");
        if (duration.Seconds >= 1) Add(duration.Seconds, "0", "time_s");
        return pieces.Count > 0 ? string.Join(' ', pieces) : "0" + Unit("time_s");

        void Add(int value, string format, string unitKey) => pieces.Add(value.ToString(format, CultureInfo.InvariantCulture) + Unit(unitKey));
    }

    /// <inheritdoc cref="FormatForText(TimeSpan, bool)"/>
    public string FormatForText(float timeInSeconds, bool shorten = false) => FormatForText(TimeSpan.FromSeconds(timeInSeconds), shorten);

    /// <summary>
    /// Says until when something is available: the last day, or a countdown if less than two days are left. An expiry at midnight counts for the day
    /// that ends then.
    /// </summary>
    public string FormatExpiryTime(DateTime expiryTime) => FormatMoment(expiryTime, ticksBefore: 1, durationUntilBaseString, durationForBaseString);

    /// <summary>Says when something begins: the first day, or a countdown if less than two days are left.</summary>
    public string FormatStartTime(DateTime startTime) => FormatMoment(startTime, ticksBefore: 0, startsOnBaseString, startsInBaseString);

    string FormatMoment(DateTime moment, int ticksBefore, string dayText, string countdownText)
    {
        var remaining = moment - timeService.CurrentGlobalUTCDateTime;
        if (remaining < TimeSpan.Zero) remaining = TimeSpan.Zero;
        if (remaining.Days > 1) return dayText.Replace(DurationPlaceholder, moment.AddTicks(-ticksBefore).ToString("M", cultureCodeService.CultureCode));
        return countdownText.Replace(DurationPlaceholder, $"{(int)remaining.TotalHours}:{remaining:mm\\:ss}");
    }

    string Unit(string key) => GetLocalizedString(key, MenuCategory);
}
