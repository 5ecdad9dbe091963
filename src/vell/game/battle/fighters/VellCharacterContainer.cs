namespace Vell.Game.Battle;

/// <summary>Marks the parent object of fighters and projectiles.</summary>
public sealed class VellCharacterContainer : Component;
