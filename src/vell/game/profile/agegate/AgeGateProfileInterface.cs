using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Profile;

/// <summary>What the account's age mark may say.</summary>
public enum UserTagAge
{
    young,
    old,
}

/// <summary>How old the player is, as far as the server has been told. All dates are UTC, also the player's birthday.</summary>
public sealed class AgeGateProfileInterface(PlayerSessionInitResult session, ITimeService timeService, IVellUserTags userTags)
{
    const int kFallbackAgeThreshold = 13;

    /// <summary>Null until the player has answered.</summary>
    public DateTime? BirthDate { get; private set; } = session.ProfileItems.GetFirst<ProfileRetrievalItemUserBirthDate>()?.BirthDate;

    public bool UserHasAnsweredAgeGate => BirthDate != null;

    /// <summary>Who was born on the 29th of February celebrates on the 28th in years that have no such day.</summary>
    public bool IsBirthdayToday => BirthDate is { } birth && birth.AddYears(Now.Year - birth.Year).Date == Now.Date;

    /// <summary>0 when it is unknown.</summary>
    public int AgeInYears => BirthDate is not { } birth ? 0 : Now.Year - birth.Year - (GetMonthAndDay(Now).CompareTo(GetMonthAndDay(birth)) < 0 ? 1 : 0);

    /// <summary>A mark of the account counts more than the birth date.</summary>
    public bool UserIsOlderThanGatedAge => userTags.TryGetEnumTagValue(nameof(VellUserTag.age), out string? age)
        ? age.Equals(nameof(UserTagAge.old), StringComparison.OrdinalIgnoreCase)
        : AgeInYears >= kFallbackAgeThreshold;

    DateTime Now => timeService.CurrentGlobalUTCDateTime;

    /// <summary>Adds it to the request; it counts when the server has agreed.</summary>
    /// <param name="birthDate">The day as the player picked it, in no time zone.</param>
    public void SetUserBirthDate(GameProfileModificationRequest request, DateTime birthDate)
    {
        request.AddItem(new ProfileRequestItemSetUserBirthDate(birthDate));
        request.ResponsePromise.Done(response =>
        {
            if (response.Items.TryGetFirst<ProfileResponseItemSetUserBirthDate>(out var set)) BirthDate = set.BirthDate;
        });
    }

    static (int, int) GetMonthAndDay(DateTime date) => (date.Month, date.Day);
}
