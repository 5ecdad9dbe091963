namespace Vell.Game.Model;

public enum CharacterStatType
{
    Smart,
    Speed,
    Strength,
    Health,
}
