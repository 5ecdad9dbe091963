/*
 * Sets a hero's energy to a total instead of changing it by a delta, in an entry of the request's
 * setCharacterEnergy list. The report time is sent with the total, so the entry says when the
 * amount applied.
 */
using Vantrel.DateAndTime;
using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Not used by the game.</summary>
public sealed class ProfileRequestItemSetCharacterEnergy(string instanceID, int totalEnergy, DateTime reportTime)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public int TotalEnergy => totalEnergy;

    /// <summary>When the hero had this energy, in UTC.</summary>
    public DateTime ReportTime => reportTime;

    /// <summary>
    /// Unlike a delta, a total of 0 is valid.
    /// </summary>
    public override bool IsValid => base.IsValid && totalEnergy >= 0;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = ProfileRequestItemHelper.CreateNewContainerInObjList("setCharacterEnergy", rootContainer);
        entry.SetValue("instanceID", InstanceID!);
        entry.SetValue("totalEnergy", totalEnergy);
        entry.SetValue("date", DateTimeParser.UTCDateTimeToISO8601DateString(reportTime));
    }
}
