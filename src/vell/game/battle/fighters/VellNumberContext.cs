namespace Vell.Game.Battle;

/// <summary>Where numbers about a fighter rise: its place below the object that holds all effects.</summary>
public readonly record struct VellNumberContext(Transform? EffectsParent, Vector3 LocalPositionInParent);
