namespace Vell.Arena;

/// <summary>Which attacks tiles of a colour make.</summary>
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
