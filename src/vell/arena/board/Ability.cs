namespace Vell.Arena;

// Not used by the game: all types in this file.

public interface IAbility
{
    TemplateObjectResource AbilityLogic { get; }
}

/// <summary>An ability whose template defines the tiles that it puts on the board, and what they cost.</summary>
public sealed class Ability : Asset, IAbility
{
    [Authored] public TemplateObjectResource AbilityLogic { get; init; } = new();

    public List<IBoardAbility> GetBoardAbilities() =>
        AbilityLogic.LoadResource()?.GetAllInChildren<IBoardAbility>(includeInactive: true) ?? [];
}
