/*
 * Describes a battlefield by its scenery template, icon, music and name key, and is found by its
 * BaseID in VellScriptableDatabase.
 */
using Vell.Game.Services;

namespace Vell.Game.Model;

public sealed class EnvironmentScriptable : Asset, IEncounterEnvironment
{
    [Authored] public string BaseID { get; init; } = "";

    /// <summary>The prefix of the environment's text keys.</summary>
    [Authored] internal string localizedID = "";
    [Authored] internal WeakAssetReference environmentTemplate = new();
    [Authored] internal List<MusicTrackScriptable> backgroundMusics = [];
    [Authored] internal WeakAssetReference environmentIcon = new();

    public WeakAssetReference EnvironmentTemplateWeakReference => environmentTemplate;
    /// <summary>
    /// Builds a new list on each read, so changing it leaves the asset as it was.
    /// </summary>
    public List<IMusicTrackData> BackgroundMusicWeakReferences => [.. backgroundMusics];
    /// <summary>
    /// A prefix of "cave" gives the key "cave_name".
    /// </summary>
    public string LocalizedNameID => localizedID + "_name";
    public IWeakAssetReference EnvironmentIcon => environmentIcon;
}
