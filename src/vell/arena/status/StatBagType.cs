namespace Vell.Arena;

/// <summary>Whose stats or status icons, seen from a team.</summary>
public enum StatBagType
{
    CurrentTork,
    CurrentTeam,
    EntireEncounter,
    OpposingTork,
    OpposingTeam,
}
