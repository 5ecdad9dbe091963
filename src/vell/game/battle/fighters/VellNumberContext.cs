namespace Vell.Game.Battle;

/// <summary>The position from which the numbers of a fighter rise, in the parent object of all effects.</summary>
public readonly record struct VellNumberContext(Transform? EffectsParent, Vector3 LocalPositionInParent);
