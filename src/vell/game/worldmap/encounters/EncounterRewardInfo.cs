namespace Vell.Game.WorldMap;

/// <summary>The aliens that fought, for distributing the experience.</summary>
public sealed class EncounterRewardInfo
{
    public EncounterRewardInfoAlien[] Aliens { get; set; } = [];
}

public sealed class EncounterRewardInfoAlien
{
    public string? InstanceId { get; set; }

    /// <summary>Null if neither side has won.</summary>
    public bool? DidWinBattle { get; set; }
    public int Level { get; set; }
}
