/*
 * Pairs a battle with its outcome, as the value that the battle's completion promise delivers.
 */
namespace Vell.Game.WorldMap;

public enum EncounterOutcome
{
    withdrew,
    win,
    loss,
    tie,
}

public sealed class EncounterResult(EncounterOutcome outcome, IEncounterInstance encounterInstance)
{
    public EncounterOutcome Outcome => outcome;
    public IEncounterInstance EncounterInstance => encounterInstance;
}
