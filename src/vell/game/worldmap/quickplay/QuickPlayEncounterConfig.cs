namespace Vell.Game.WorldMap;

/// <summary>The settings of a quick battle.</summary>
public struct QuickPlayEncounterConfig
{
    public int MaxOpponents;
    public float Difficulty;
    public FixedRewards? Reward;

    /// <summary>The opponent's heroes. The aliens of the first one fight.</summary>
    public List<ICombatInstanceTemplate> ChosenCharacters;
    public float ExpMultiplier;
    public string EncounterSlotID;
    public IEncounterScripting? CustomScripting;
    public IEncounterEnvironment? Environment;
    public string OpponentID;
}
