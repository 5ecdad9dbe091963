/*
 * Records the origin of a battle, so that later code can tell the modes apart and knows which
 * scene to load next. The interface is read-only, while the classes keep most values settable.
 * Each class adds the ids that its own mode needs.
 */
namespace Vell.Game.WorldMap;

/// <summary>Where a battle was started, and which scenes may follow it.</summary>
public interface IEncounterSource
{
    GameMode GameMode { get; }
    SceneSetting? SceneToAdvanceTo { get; }
    SceneSetting? SceneToAbortTo { get; }
}

/// <summary>
/// The mode is fixed here; only the scenes vary. EncounterFactoryDefault uses it with the menu for
/// both.
/// </summary>
public sealed class EncounterSourceAdHoc(SceneSetting? sceneToAdvanceTo, SceneSetting? sceneToAbortTo) : IEncounterSource
{
    public GameMode GameMode => GameMode.AdHoc;
    public SceneSetting? SceneToAdvanceTo { get; set; } = sceneToAdvanceTo;
    public SceneSetting? SceneToAbortTo { get; set; } = sceneToAbortTo;
}

/// <summary>
/// Keeps the slot and the opponent's id, which identify the quick battle, since it has no zone or
/// node.
/// </summary>
public sealed class EncounterSourceQuickPlay(
    SceneSetting? sceneToAdvanceTo, SceneSetting? sceneToAbortTo, string quickplayEncounterSlot, string quickplayOpponentBaseID)
    : IEncounterSource
{
    public GameMode GameMode => GameMode.QuickPlay;
    public SceneSetting? SceneToAdvanceTo { get; set; } = sceneToAdvanceTo;
    public SceneSetting? SceneToAbortTo { get; set; } = sceneToAbortTo;
    public string QuickplayEncounterSlot { get; set; } = quickplayEncounterSlot;
    public string QuickplayOpponentBaseID { get; set; } = quickplayOpponentBaseID;
}

/// <param name="mapId">The galaxy's ID.</param>
public sealed class WorldMapEncounterSource(
    GameMode gameMode, string mapId, string zoneId, string nodeId, SceneSetting? sceneToAdvanceTo, SceneSetting? sceneToAbortTo)
    : IEncounterSource
{
    /// <summary>
    /// Passed in rather than fixed, because battles of different galaxies share this class and
    /// differ only in mode.
    /// </summary>
    public GameMode GameMode { get; set; } = gameMode;
    public string MapId { get; set; } = mapId;
    public string ZoneId { get; set; } = zoneId;
    public string NodeId { get; set; } = nodeId;
    public SceneSetting? SceneToAdvanceTo { get; set; } = sceneToAdvanceTo;
    public SceneSetting? SceneToAbortTo { get; set; } = sceneToAbortTo;
}
