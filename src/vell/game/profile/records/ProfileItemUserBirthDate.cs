/*
 * Reads the player's birth date from the "date" value of a response.
 */
using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public abstract class ProfileItemUserBirthDate : IProfileResponseDataContainerItem
{
    /// <summary>In UTC.</summary>
    public DateTime BirthDate { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        bool isDate = DateTimeParser.TryParseISO8601DateStringUTC(container.GetStringValue("date"), out var date);
        // Assigned even if parsing failed, so the date counts only after a true result.
        BirthDate = date;
        return isDate;
    }
}
