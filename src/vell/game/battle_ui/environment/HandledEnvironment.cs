namespace Vell.Game.BattleUi;

/// <summary>
/// A battlefield in the scene, and the environment that it was created from. It only holds data: a <see cref="HandledEnvironmentLens"/> shows and
/// destroys a battlefield.
/// </summary>
public readonly record struct HandledEnvironment(IEncounterEnvironment environmentBase, CombatEnvironmentFacade environmentFacade);
