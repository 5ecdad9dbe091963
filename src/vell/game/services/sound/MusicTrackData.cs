namespace Vell.Game.Services;

/// <summary>A piece of music put together by code.</summary>
public sealed class MusicTrackData(WeakAssetReference introClip, WeakAssetReference loopClip) : IMusicTrackData
{
    public WeakAssetReference IntroClip { get; } = introClip;
    public WeakAssetReference LoopClip { get; } = loopClip;
}
