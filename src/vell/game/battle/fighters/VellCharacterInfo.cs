namespace Vell.Game.Battle;

/// <summary>A fighter's name, and which of the human figures turns into it.</summary>
public readonly record struct VellCharacterInfo(string Name, int IntroIndex);
