namespace Vell.Game.Battle;

/// <summary>Where a team faces. The values differ from those of a battle's sides.</summary>
public enum Direction
{
    Left,
    Right,
}
