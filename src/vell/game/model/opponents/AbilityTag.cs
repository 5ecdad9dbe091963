namespace Vell.Game.Model;

public enum AbilityTag
{
    Primary = 0,
    Secondary = 1,
    Attack = 20,
    Melee = 40,
    Range = 41,
    Buff = 42,
    Debuff = 43,
    Heal = 100,
    None = 200,
    Any = 201,
}
