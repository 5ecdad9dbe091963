using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Profile;

/// <summary>The values of the account's age tag.</summary>
public enum UserTagAge
{
    young,
    old,
}

/// <summary>The player's age, as far as the server knows it. All dates are in UTC, including the player's birthday.</summary>
public sealed class AgeGateProfileInterface(PlayerSessionInitResult session, ITimeService timeService, IVellUserTags userTags)
{
    const int kFallbackAgeThreshold = 13;

    /// <summary>Null until the player has answered.</summary>
    public DateTime? BirthDate { get; private set; } = session.ProfileItems.GetFirst<ProfileRetrievalItemUserBirthDate>()?.BirthDate;

    public bool UserHasAnsweredAgeGate => BirthDate != null;

    /// <summary>In years without a 29 February, players born on that day celebrate on the 28th.</summary>
    public bool IsBirthdayToday => BirthDate is { } birth && birth.AddYears(Now.Year - birth.Year).Date == Now.Date;

    /// <summary>0 if the age is unknown.</summary>
    public int AgeInYears => BirthDate is not { } birth ? 0 : Now.Year - birth.Year - (GetMonthAndDay(Now).CompareTo(GetMonthAndDay(birth)) < 0 ? 1 : 0);

    /// <summary>The account's age tag takes precedence over the birth date.</summary>
    public bool UserIsOlderThanGatedAge => userTags.TryGetEnumTagValue(nameof(VellUserTag.age), out string? age)
        ? age.Equals(nameof(UserTagAge.old), StringComparison.OrdinalIgnoreCase)
        : AgeInYears >= kFallbackAgeThreshold;

    DateTime Now => timeService.CurrentGlobalUTCDateTime;

    /// <summary>Adds the birth date to the request. It takes effect once the server has accepted it.</summary>
    /// <param name="birthDate">The day that the player picked, without a time zone.</param>
    public void SetUserBirthDate(GameProfileModificationRequest request, DateTime birthDate)
    {
        request.AddItem(new ProfileRequestItemSetUserBirthDate(birthDate));
        request.ResponsePromise.Done(response =>
        {
            if (response.Items.TryGetFirst<ProfileResponseItemSetUserBirthDate>(out var item)) BirthDate = item.BirthDate;
        });
    }

    static (int, int) GetMonthAndDay(DateTime date) => (date.Month, date.Day);
}
