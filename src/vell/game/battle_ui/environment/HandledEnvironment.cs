namespace Vell.Game.BattleUi;

/// <summary>A battlefield in the scene, and the environment that it was created from.</summary>
public readonly record struct HandledEnvironment(IEncounterEnvironment environmentBase, CombatEnvironmentFacade environmentFacade);
