namespace Vell.Game.WorldMap;

/// <summary>A bout outside the map, whose opponent and rewards are drawn every day.</summary>
public sealed class QuickPlayEncounterScriptable : Asset
{
    public int minDifficulty;

    /// <summary>One more than the highest value that can be drawn, unless it equals <see cref="minDifficulty"/>.</summary>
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
