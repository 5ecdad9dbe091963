namespace Vell.Game.WorldMap;

/// <summary>Who fought, for the sharing out of experience.</summary>
public sealed class EncounterRewardInfo
{
    public EncounterRewardInfoAlien[] Aliens { get; set; } = [];
}

public sealed class EncounterRewardInfoAlien
{
    public string? InstanceId { get; set; }
    public bool? DidWinBattle { get; set; }
    public int Level { get; set; }
}
