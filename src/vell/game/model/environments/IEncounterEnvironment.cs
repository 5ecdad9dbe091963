/*
 * Describes one battlefield by a weakly referenced template, a list of music tracks, an icon and
 * two string ids.
 */
using Vell.Game.Services;

namespace Vell.Game.Model;

/// <summary>A battlefield with its music.</summary>
public interface IEncounterEnvironment
{
    WeakAssetReference EnvironmentTemplateWeakReference { get; }
    List<IMusicTrackData> BackgroundMusicWeakReferences { get; }
    string BaseID { get; }
    string LocalizedNameID { get; }
    IWeakAssetReference EnvironmentIcon { get; }
}
