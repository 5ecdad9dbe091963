namespace Vell.Game.WorldMap;

/// <summary>The settings of a quick bout.</summary>
public struct QuickPlayEncounterConfig
{
    public int MaxOpponents;
    public float Difficulty;
    public FixedRewards? Reward;

    /// <summary>The first one provides the aliens.</summary>
    public List<ICombatInstanceTemplate> ChosenCharacters;
    public float ExpMultiplier;
    public string EncounterSlotID;
    public IEncounterScripting? CustomScripting;
    public IEncounterEnvironment? Environment;
    public string OpponentID;
}
