/*
 * Replaces the energy of a character in the inventory with the amount from the server and the time
 * at which it was reported.
 */
using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemSetCharacterEnergy(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int TotalEnergy { get; private set; }
    public DateTime ReportTime { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // A date that can't be parsed fails the whole item, because the amount is only passed on
        // together with its time.
        if (!container.TryGetStringValue("instanceID", out string? instanceID) || !container.TryGetIntValue("totalEnergy", out int totalEnergy)
            || !DateTimeParser.TryParseISO8601DateStringUTC(container.GetStringValue("date"), out var reportTime)) return false;
        (InstanceID, TotalEnergy, ReportTime) = (instanceID, totalEnergy, reportTime);
        return true;
    }

    public void ApplyLocalChanges() => inventory.SetCharacterEnergy(InstanceID!, new(ReportTime, TotalEnergy));
}
