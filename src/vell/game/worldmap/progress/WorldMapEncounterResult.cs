/*
 * Carries a battle's outcome and its node to and from a data container, with the same three keys
 * for reading and writing.
 */
using Vell.Framework.Data;

namespace Vell.Game.WorldMap;

/// <summary>The result of a battle at a node, which is kept until the map has shown it.</summary>
public sealed class WorldMapEncounterResult(string zoneId, string nodeId, EncounterOutcome outcome) : IMutableDataContainerBacked
{
    public const string kKeyOutcome = "outcome";
    public const string kKeyZoneId = "zoneid";
    public const string kKeyNodeId = "nodeid";

    /// <summary>An unreadable outcome counts as a withdrawal.</summary>
    public WorldMapEncounterResult(IDataContainer container)
        : this(container.GetStringValue(kKeyZoneId, ""), container.GetStringValue(kKeyNodeId, ""), ReadOutcome(container)) { }

    public EncounterOutcome Outcome { get; set; } = outcome;
    public string ZoneId { get; set; } = zoneId;
    public string NodeId { get; set; } = nodeId;

    public IMutableDataContainer BackingMutableDataContainer
    {
        // Builds a new container on each read, so a later change to the properties doesn't reach a
        // container returned earlier.
        get
        {
            var container = new MutableDataContainer();
            // Stored by name, so renaming a member of the enum makes older containers unreadable.
            container.SetValue(kKeyOutcome, Outcome.ToString());
            container.SetValue(kKeyZoneId, ZoneId);
            container.SetValue(kKeyNodeId, NodeId);
            return container;
        }
    }

    /// <summary>
    /// TryParse also accepts numbers as text, even those that no member has, so IsDefined is needed
    /// to reject them.
    /// </summary>
    static EncounterOutcome ReadOutcome(IDataContainer container) =>
        Enum.TryParse(container.GetStringValue(kKeyOutcome), out EncounterOutcome outcome) && Enum.IsDefined(outcome) ? outcome : default;
}
