using Vell.Game.Services;

namespace Vell.Game.WorldMap;

public sealed class EncounterScriptingScriptable : Asset, IEncounterScripting
{
    /// <summary>
    /// The battle itself only reads which tags its tiles must not have. Which extra tiles appear on its board is up to its <see cref="CombatLogic"/>.
    /// </summary>
    [Authored] public ExtraTileSettingsScriptable? ExtraTileSettings { get; init; }
    [Authored] public IReadOnlyList<SceneObject> CombatLogic { get; init; } = [];
    [Authored] internal MusicTrackScriptable? musicOverride;
    [Authored] public IReadOnlyList<AlienTemplateSerializable> GuestTorks { get; init; } = [];
    [Authored] public bool GuestTorksCanBeInventoryTorks { get; init; }

    /// <summary>Whether the player fights with the lent aliens alone.</summary>
    [Authored] public bool GuestAliensOnly { get; init; }

    public IMusicTrackData? MusicOverride => musicOverride;
}
