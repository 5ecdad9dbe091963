namespace Vell.Game.Battle;

/// <summary>Marks the parent object of the battle's environment.</summary>
public sealed class VellBackgroundContainer : Component;
