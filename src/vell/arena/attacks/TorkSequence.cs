using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Matched tiles that wait to become an attack.</summary>
/// <param name="extraInfo">One of the tiles. Null for attacks that don't come from tiles, which can't be dodged.</param>
public readonly record struct TorkSequence(TorkSequenceType torkSequenceType, int tiles, Guid id, ITileDataInfo? extraInfo)
{
    public TorkSequence(TorkSequenceType torkSequenceType, int tiles, ITileDataInfo? extraInfo)
        : this(torkSequenceType, tiles, Guid.NewGuid(), extraInfo) { }
}

/// <summary>Sorts attacks by the configured order of their types. Types that aren't configured come last.</summary>
public sealed class TorkSequenceComparer(GameConstantsScriptable gameConstants) : IComparer<TorkSequence>
{
    public int Compare(TorkSequence x, TorkSequence y) => Rank(x.torkSequenceType).CompareTo(Rank(y.torkSequenceType));

    int Rank(TorkSequenceType type)
    {
        var order = gameConstants.TorkSequenceOrder;
        int index = order.IndexOf(type);
        return index >= 0 ? index : (int)type + order.Count;
    }
}
