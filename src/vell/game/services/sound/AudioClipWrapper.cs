namespace Vell.Game.Services;

/// <summary>A clip with the volume it is played at.</summary>
public sealed class AudioClipWrapper
{
    public AudioClip? audioClip;
    public float vol = 1;
}
