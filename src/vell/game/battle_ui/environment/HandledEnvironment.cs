namespace Vell.Game.BattleUi;

/// <summary>A battlefield that stands in the scene, and what it was made from.</summary>
public readonly record struct HandledEnvironment(IEncounterEnvironment environmentBase, CombatEnvironmentFacade environmentFacade);
