using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Matched tiles that wait to become an attack.</summary>
/// <param name="extraInfo">A tile behind them. What comes from no tile can't be dodged.</param>
public readonly record struct TorkSequence(TorkSequenceType torkSequenceType, int tiles, Guid id, ITileDataInfo? extraInfo)
{
    public TorkSequence(TorkSequenceType torkSequenceType, int tiles, ITileDataInfo? extraInfo)
        : this(torkSequenceType, tiles, Guid.NewGuid(), extraInfo) { }
}

/// <summary>The configured types first, in their order there.</summary>
public sealed class TorkSequenceComparer(GameConstantsScriptable gameConstants) : IComparer<TorkSequence>
{
    public int Compare(TorkSequence x, TorkSequence y) => Rank(x.torkSequenceType).CompareTo(Rank(y.torkSequenceType));

    int Rank(TorkSequenceType type)
    {
        var order = gameConstants.TorkSequenceOrder;
        int place = order.IndexOf(type);
        return place >= 0 ? place : (int)type + order.Count;
    }
}
