namespace Vell.Game.Battle;

/// <summary>Marks the object below which the battle's environment stands.</summary>
public sealed class VellBackgroundContainer : Component;
