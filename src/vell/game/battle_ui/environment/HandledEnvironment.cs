namespace Vell.Game.BattleUi;

/// <summary>
/// A battlefield in the scene, and the environment that it was created from. It only holds data: a <see cref="HandledEnvironmentLens"/> shows and
/// destroys a battlefield. Not used by the game.
/// </summary>
public readonly record struct HandledEnvironment(IEncounterEnvironment environmentBase, CombatEnvironmentFacade environmentFacade);
