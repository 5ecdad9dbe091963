using Vell.Game.Services;

namespace Vell.Game.WorldMap;

public sealed class EncounterScriptingScriptable : Asset, IEncounterScripting
{
    /// <summary>A battle takes only the forbidden tags from it; what else shall fall on its board is up to its logic.</summary>
    [Authored] public ExtraTileSettingsScriptable? ExtraTileSettings { get; init; }
    [Authored] public IReadOnlyList<SceneObject> CombatLogic { get; init; } = [];
    [Authored] internal MusicTrackScriptable? musicOverride;
    [Authored] public IReadOnlyList<AlienTemplateSerializable> GuestTorks { get; init; } = [];
    [Authored] public bool GuestTorksCanBeInventoryTorks { get; init; }
    [Authored] public bool GuestAliensOnly { get; init; }

    public IMusicTrackData? MusicOverride => musicOverride;
}
