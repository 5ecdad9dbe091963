/*
 * Reports the outcome of an encounter at a map node, as an entry in the request's
 * mapEncounterResults list. The constructor fills the inherited map, zone, node and outcome, and
 * the serializer turns the outcome and the expiry into text.
 */
using Vantrel.DateAndTime;
using Vantrel.Online;
using Vell.Framework.Data;
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

public sealed class ProfileRequestItemMapNodeEncounterResult : ProfileItemMapNodeEncounterResult, IGameProfileModRequestItem
{
    /// <summary>
    /// Written as the expiry when SaveDataExpiry is null, so the entry has an expiry field either
    /// way.
    /// </summary>
    public const string kNoExpiry = "NOEXPIRY";

    public ProfileRequestItemMapNodeEncounterResult(
        string mapID, string zoneID, string nodeID, EncounterOutcome outcome, DateTime? saveDataExpiry)
    {
        (MapID, ZoneID, NodeID, Outcome) = (mapID, zoneID, nodeID, outcome);
        SaveDataExpiry = saveDataExpiry;
    }

    /// <summary>When the server deletes the player's progress in this galaxy. Null if it never does.</summary>
    public DateTime? SaveDataExpiry { get; }

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = ProfileRequestItemHelper.CreateNewContainerInObjList("mapEncounterResults", rootContainer);
        entry.SetValue("mapID", MapID);
        entry.SetValue("zoneID", ZoneID);
        entry.SetValue("nodeID", NodeID);
        entry.SetValue("outcome", MapProgressNames.GetName(Outcome));
        entry.SetValue("expiry", SaveDataExpiry is { } expiry ? DateTimeParser.UTCDateTimeToISO8601DateString(expiry) : kNoExpiry);
    }
}
