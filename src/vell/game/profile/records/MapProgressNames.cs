/*
 * Converts battle outcomes and node states to and from the text the server uses. Private enums
 * hold that text as their member names, so renaming a member changes what is sent and understood.
 * Outcomes are mapped case by case, node states by a numeric cast.
 */
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

/// <summary>The server's names for battle outcomes and node states on the star map.</summary>
public static class MapProgressNames
{
    enum INTERNAL_EncounterOutcome
    {
        WIN,
        LOSS,
        TIE,
    }

    /// <summary>The same values as <see cref="WorldMapNodeState"/>.</summary>
    enum INTERNAL_NodeState
    {
        LOCKED,
        UNVISITED,
        VISITED,
        COMPLETE,
    }

    /// <summary>The server has no name for withdrawals, so they count as losses.</summary>
    public static string GetName(EncounterOutcome outcome) => (outcome switch
    {
        EncounterOutcome.win => INTERNAL_EncounterOutcome.WIN,
        EncounterOutcome.tie => INTERNAL_EncounterOutcome.TIE,
        _ => INTERNAL_EncounterOutcome.LOSS,
    }).ToString();

    /// <summary>
    /// The cast goes by number, so both enums must keep the same values in the same order.
    /// </summary>
    public static string GetName(WorldMapNodeState state) => ((INTERNAL_NodeState)state).ToString();

    public static bool TryRead(string? name, out EncounterOutcome outcome)
    {
        bool isKnown = TryReadMember(name, out INTERNAL_EncounterOutcome member);
        // A name that fails to parse leaves member at WIN, the zero value, so the outcome counts
        // only if the result is true.
        outcome = member switch
        {
            INTERNAL_EncounterOutcome.WIN => EncounterOutcome.win,
            INTERNAL_EncounterOutcome.TIE => EncounterOutcome.tie,
            _ => EncounterOutcome.loss,
        };
        return isKnown;
    }

    public static bool TryRead(string? name, out WorldMapNodeState state)
    {
        bool isKnown = TryReadMember(name, out INTERNAL_NodeState member);
        state = (WorldMapNodeState)member;
        return isKnown;
    }

    /// <summary>
    /// TryParse also accepts numbers as text: "7" parses to an undefined value, which IsDefined
    /// then rejects.
    /// </summary>
    static bool TryReadMember<T>(string? name, out T value) where T : struct, Enum => Enum.TryParse(name, out value) && Enum.IsDefined(value);
}
