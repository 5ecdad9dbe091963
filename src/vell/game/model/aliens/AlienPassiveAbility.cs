namespace Vell.Game.Model;

/// <summary>Works as long as the alien is the one that fights for its team.</summary>
public sealed class AlienPassiveAbility
{
    [Authored] public TemplateObjectResource AbilityLogic { get; init; } = new();
}
