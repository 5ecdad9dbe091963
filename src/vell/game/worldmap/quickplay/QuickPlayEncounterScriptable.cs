namespace Vell.Game.WorldMap;

/// <summary>A battle outside the map, whose opponent and rewards are drawn at random every day.</summary>
public sealed class QuickPlayEncounterScriptable : Asset
{
    public int minDifficulty;

    /// <summary>One more than the highest value that can be drawn, unless it equals <see cref="minDifficulty"/>.</summary>
    public int maxDifficulty;

    /// <summary>The id of this slot in analytics.</summary>
    public string productionID = "";
    public WorldMapNodeUrl unlockedAfter;
    public CombatCharacterInstancePoolScriptable? characterPool;
    public CombatEnvironmentPoolScriptable? environmentPool;

    /// <summary>One of these is drawn each day for the first win.</summary>
    public List<QuickPlayFixedRewards> firstTimeRewards = [];

    /// <summary>One of these is drawn each day for all later wins.</summary>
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
