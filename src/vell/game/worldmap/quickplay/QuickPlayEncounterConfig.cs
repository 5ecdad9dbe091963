namespace Vell.Game.WorldMap;

/// <summary>What a quick bout is made of.</summary>
public struct QuickPlayEncounterConfig
{
    public int MaxOpponents;
    public float Difficulty;
    public FixedRewards? Reward;

    /// <summary>The first one brings the aliens.</summary>
    public List<ICombatInstanceTemplate> ChosenCharacters;
    public float ExpMultiplier;
    public string EncounterSlotID;
    public IEncounterScripting? CustomScripting;
    public IEncounterEnvironment? Environment;
    public string OpponentID;
}
