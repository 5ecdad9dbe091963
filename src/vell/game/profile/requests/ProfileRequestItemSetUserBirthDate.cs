/*
 * Sets the player's birth date. The entry is a single container under setBirthDate, not part of a
 * list, so a later item in the same request replaces an earlier one.
 */
using Vantrel.DateAndTime;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemSetUserBirthDate(DateTime birthDate) : IGameProfileModRequestItem
{
    public DateTime BirthDate => birthDate;

    public bool IsValid => birthDate != default;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = new MutableDataContainer();
        entry.SetValue("date", DateTimeParser.UTCDateTimeToISO8601DateString(birthDate));
        rootContainer.SetValue("setBirthDate", entry);
    }
}
