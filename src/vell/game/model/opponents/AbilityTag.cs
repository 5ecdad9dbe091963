namespace Vell.Game.Model;

/// <summary>Tags by which the computer picks its next ability.</summary>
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

    /// <summary>Not the tag of an ability: a list that contains it matches no ability.</summary>
    None = 200,

    /// <summary>Not the tag of an ability: a list that contains it matches the alien's first ability.</summary>
    Any = 201,
}
