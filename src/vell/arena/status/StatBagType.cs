namespace Vell.Arena;

/// <summary>Selects whose stats or status icons are used, relative to a team.</summary>
public enum StatBagType
{
    CurrentTork,
    CurrentTeam,
    EntireEncounter,
    OpposingTork,
    OpposingTeam,
}
