namespace Vell.Game.Battle;

/// <summary>Marks the object below which fighters and projectiles stand.</summary>
public sealed class VellCharacterContainer : Component;
