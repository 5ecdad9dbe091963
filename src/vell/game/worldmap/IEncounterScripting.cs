using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>What an encounter adds to the ordinary course of a battle.</summary>
public interface IEncounterScripting
{
    IMusicTrackData? MusicOverride { get; }
    ExtraTileSettingsScriptable? ExtraTileSettings { get; }

    /// <summary>Templates that the battle copies into its scene.</summary>
    IReadOnlyList<SceneObject> CombatLogic { get; }

    /// <summary>Aliens lent to the player.</summary>
    IReadOnlyList<AlienTemplateSerializable> GuestTorks { get; }
    bool GuestTorksCanBeInventoryTorks { get; }
}
