namespace Vell.Game.Services;

/// <summary>A piece of music: what opens it once, and what repeats. Either may be missing.</summary>
public interface IMusicTrackData
{
    WeakAssetReference IntroClip { get; }
    WeakAssetReference LoopClip { get; }
}
