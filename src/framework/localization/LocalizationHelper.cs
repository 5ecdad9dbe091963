using System.Globalization;
using Vell.Framework.Online;

namespace Vell.Framework.Localization;

/// <summary>Where screens ask for texts, durations and dates in the player's language.</summary>
public sealed class LocalizationHelper
{
    const string MenuCategory = nameof(LocalizedTextCategory.menu);
    const string Duration = "[#duration]";
    const double TwoDays = 172800;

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

    /// <summary>The key may be written in upper or lower case. A missing text shows as "~" and its key.</summary>
    public string GetLocalizedString(string key, string? category) =>
        localizationService.GetLocalizedString(key.ToLowerInvariant(), category);

    /// <summary>Like "2h 5s": what is 0 is left out.</summary>
    /// <param name="shorten">Up to two days are given in hours.</param>
    public string FormatForText(TimeSpan t, bool shorten = false)
    {
        double total = t.TotalSeconds;
        bool hasDays = t.Days >= 1 && (!shorten || total > TwoDays);
        int hours = t.Hours + (shorten && total <= TwoDays ? t.Days * 24 : 0);

        var pieces = new List<string>(4);
        if (hasDays) Add(t.Days, "00", "time_d");
        if (hours >= 1 && total > 3599) Add(hours, "0", "time_h");
        if (t.Minutes >= 1 && total > 59) Add(t.Minutes, "0", "time_m");
        if (t.Seconds >= 1) Add(t.Seconds, "0", "time_s");
        return pieces.Count > 0 ? string.Join(' ', pieces) : "0" + Unit("time_s");

        void Add(int value, string digits, string unit) => pieces.Add(value.ToString(digits, CultureInfo.InvariantCulture) + Unit(unit));
    }

    /// <inheritdoc cref="FormatForText(TimeSpan, bool)"/>
    public string FormatForText(float timeInSeconds, bool shorten = false) => FormatForText(TimeSpan.FromSeconds(timeInSeconds), shorten);

    /// <summary>Until when something is available: its last day, or a countdown once less than two days are left.</summary>
    public string FormatExpiryTime(DateTime expiryTime) => FormatMoment(expiryTime, ticksBefore: 1, durationUntilBaseString, durationForBaseString);

    /// <summary>When something begins: its first day, or a countdown once less than two days are left.</summary>
    public string FormatStartTime(DateTime startTime) => FormatMoment(startTime, ticksBefore: 0, startsOnBaseString, startsInBaseString);

    string FormatMoment(DateTime moment, int ticksBefore, string onDay, string countdown)
    {
        var remaining = moment - timeService.CurrentGlobalUTCDateTime;
        if (remaining < TimeSpan.Zero) remaining = TimeSpan.Zero;
        if (remaining.Days > 1) return onDay.Replace(Duration, moment.AddTicks(-ticksBefore).ToString("M", cultureCodeService.CultureCode));
        return countdown.Replace(Duration, $"{(int)remaining.TotalHours}:{remaining:mm\\:ss}");
    }

    string Unit(string key) => GetLocalizedString(key, MenuCategory);
}
