using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>Additions to the usual course of a battle, which an encounter specifies.</summary>
public interface IEncounterScripting
{
    IMusicTrackData? MusicOverride { get; }
    ExtraTileSettingsScriptable? ExtraTileSettings { get; }

    /// <summary>Templates that the battle copies into its scene.</summary>
    IReadOnlyList<SceneObject> CombatLogic { get; }

    /// <summary>Aliens lent to the player.</summary>
    IReadOnlyList<AlienTemplateSerializable> GuestTorks { get; }

    /// <summary>Whether the player's own alien, with all its progress, replaces a lent one of the same kind, star tier and archetype.</summary>
    bool GuestTorksCanBeInventoryTorks { get; }
}
