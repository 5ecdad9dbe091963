using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

/// <summary>The outcome of a battle at a node of the star map.</summary>
public class ProfileItemMapNodeEncounterResult : ProfileItemMapNode
{
    public EncounterOutcome Outcome { get; set; } = EncounterOutcome.loss;
}
