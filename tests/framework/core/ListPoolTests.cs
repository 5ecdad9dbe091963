using Kestra.Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class ListPoolTests
{
    /// <summary>A type of its own, because other tests may use the pools of other types at the same time.</summary>
    sealed class Item;

    [Fact]
    public void A_list_pool_returns_a_recent_list_with_enough_capacity_or_else_enlarges_one()
    {
        VantrelListPool<Item>.Clear();
        foreach (int capacity in new[] { 4, 200, 8 }) VantrelListPool<Item>.Release(new(capacity));
        Assert.Equal(200, VantrelListPool<Item>.Claim(100).Capacity);

        // Only the last 8 lists are searched. If none is large enough, the oldest of these is enlarged: the second of 9.
        VantrelListPool<Item>.Clear();
        var lists = Enumerable.Range(0, 9).Select(_ => new List<Item>(4)).ToArray();
        foreach (var list in lists) VantrelListPool<Item>.Release(list);
        Assert.Same(lists[1], VantrelListPool<Item>.Claim(100));
        Assert.Equal(100, lists[1].Capacity);
        Assert.Equal(8, VantrelListPool<Item>.GetSize());

        // The last list has taken the place of the enlarged one, so the one before it comes next.
        Assert.Same(lists[7], VantrelListPool<Item>.Claim());
    }
}
