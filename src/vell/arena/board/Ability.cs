namespace Vell.Arena;

public interface IAbility
{
    TemplateObjectResource AbilityLogic { get; }
}

/// <summary>An ability whose template says which tiles it brings to the board, and for what.</summary>
public sealed class Ability : Asset, IAbility
{
    [Authored] public TemplateObjectResource AbilityLogic { get; init; } = new();

    public List<IBoardAbility> GetBoardAbilities() =>
        AbilityLogic.LoadResource()?.GetAllInChildren<IBoardAbility>(includeInactive: true) ?? [];
}
