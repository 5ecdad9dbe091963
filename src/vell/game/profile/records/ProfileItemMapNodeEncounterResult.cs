using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

/// <summary>How a bout at a node of the star map ended.</summary>
public class ProfileItemMapNodeEncounterResult : ProfileItemMapNode
{
    public EncounterOutcome Outcome { get; set; } = EncounterOutcome.loss;
}
