namespace Vell.Game.Model;

/// <summary>The stats of heroes. The order is that of <see cref="AlienStatType"/>, so that values can be cast from one type to the other.</summary>
public enum CharacterStatType
{
    Smart,
    Speed,
    Strength,
    Health,
}
