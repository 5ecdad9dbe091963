namespace Vell.Game.Battle;

/// <summary>A fighter's name, and the index of the human figure that transforms into it.</summary>
public readonly record struct VellCharacterInfo(string Name, int IntroIndex);
