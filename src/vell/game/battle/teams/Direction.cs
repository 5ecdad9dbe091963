namespace Vell.Game.Battle;

/// <summary>Where a team looks. The numbers are not those of the sides of a battle.</summary>
public enum Direction
{
    Left,
    Right,
}
