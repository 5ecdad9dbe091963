namespace Vell.Game.BattleUi;

/// <summary>Sounds that stand in for each other.</summary>
public sealed class AudioGroupSets
{
    [Authored] public AudioGroupID? groupID;
    [Authored] public List<AudioClip> possibleAudioClips = [];
}
