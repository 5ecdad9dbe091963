namespace Vell.Game.WorldMap;

/// <summary>A bout outside the map that is drawn anew every day.</summary>
public sealed class QuickPlayEncounterScriptable : Asset
{
    public int minDifficulty;

    /// <summary>One more than the highest that is drawn, unless it equals the lowest.</summary>
    public int maxDifficulty;
    public string productionID = "";
    public WorldMapNodeUrl unlockedAfter;
    public CombatCharacterInstancePoolScriptable? characterPool;
    public CombatEnvironmentPoolScriptable? environmentPool;
    public List<QuickPlayFixedRewards> firstTimeRewards = [];
    public List<QuickPlayFixedRewards> continuousRewards = [];
    public List<EncounterScriptingScriptable> customScripting = [];

    public int MaxOpponents => 1;
}

public sealed class QuickPlayFixedRewards : IWeighted
{
    public int weight = 1;
    public FixedRewards FixedRewards = new();

    public int Weight => weight;
}
