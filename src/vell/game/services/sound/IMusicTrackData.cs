namespace Vell.Game.Services;

/// <summary>A piece of music: an intro that plays once, and a loop. Either may be missing.</summary>
public interface IMusicTrackData
{
    WeakAssetReference IntroClip { get; }
    WeakAssetReference LoopClip { get; }
}
