namespace Vell.Game.Model;

/// <summary>Arena only: an ability that works while its alien is the active fighter of the team.</summary>
public sealed class AlienPassiveAbility
{
    [Authored] public TemplateObjectResource AbilityLogic { get; init; } = new();
}
