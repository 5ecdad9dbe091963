namespace Vell.Arena;

/// <summary>Maps the colour of tiles to the type of attack that they make.</summary>
public static class TileColorToTorkSequenceTypeMapper
{
    public static TorkSequenceType Map(TileColor color) => color switch
    {
        TileColor.blue => TorkSequenceType.BaseBurst,
        TileColor.green => TorkSequenceType.BaseStability,
        TileColor.yellow => TorkSequenceType.BaseStamina,
        _ => TorkSequenceType.TorkBalanced,
    };
}
