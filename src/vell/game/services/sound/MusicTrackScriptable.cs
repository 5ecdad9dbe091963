/*
 * Holds weak references to a music track's intro and loop clips.
 */
namespace Vell.Game.Services;

public sealed class MusicTrackScriptable : Asset, IMusicTrackData
{
    [Authored] public WeakAssetReference IntroClip { get; init; } = new();
    [Authored] public WeakAssetReference LoopClip { get; init; } = new();
}
