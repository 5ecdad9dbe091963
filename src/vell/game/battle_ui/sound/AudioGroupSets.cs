namespace Vell.Game.BattleUi;

/// <summary>A group of sounds, one of which is chosen at random.</summary>
public sealed class AudioGroupSets
{
    [Authored] public AudioGroupID? groupID;
    [Authored] public List<AudioClip> possibleAudioClips = [];
}
