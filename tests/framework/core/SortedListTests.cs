/*
 * Checks two lists that keep their elements sorted, one by a separate key and one by the elements'
 * own comparison. Both must leave equal entries in the order in which they were added.
 */
using Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class SortedListTests
{
    [Fact]
    public void Elements_are_sorted_by_key_and_equal_keys_keep_their_order_of_addition()
    {
        // The namespace is spelled out because the .NET collections have a type of the same name.
        var list = new Vantrel.Util.SortedList<string, int>();
        list.AddRange([(5, "a"), (3, "b"), (5, "c"), (1, "d"), (5, "a")]);
        Assert.Equal(["d", "b", "a", "c", "a"], list);
        Assert.True(list.ContainsSortKey(3));
        Assert.False(list.ContainsSortKey(4));

        // Removes the first "a". Indices outside of the list are ignored, and so are the keys of elements to remove.
        list.Remove("a");
        list.RemoveAt(-1);
        list.RemoveAt(list.Count);
        // "b" was added with key 3, yet it is removed despite the 99 given here.
        list.RemoveRange([(99, "b")]);

        Assert.Equal(["d", "c", "a"], list);
        var pairs = list.GetPairEnumerator();
        for (int i = 0; pairs.MoveNext(); i++) Assert.Equal(list[i], pairs.Current.Element);
    }

    [Fact]
    public void Comparable_elements_are_sorted_without_a_key()
    {
        var list = new SortedComparableList<Version>();
        var first = new Version(2, 0);
        list.AddRange([first, new(1, 0), new(2, 0), new(0, 1)]);

        Assert.Equal([new(0, 1), new(1, 0), new(2, 0), new(2, 0)], list);
        // The two versions 2.0 are equal, so only the reference can show that the earlier one
        // comes first.
        Assert.Same(first, list[2]);
    }
}
