/*
 * Checks the in-memory behaviour of data containers: conversion between number types, order of
 * keys, what is shared or copied, and the ordering of DataValue objects. Most tests fill the
 * container field, which xUnit creates anew for each test. Those about sharing change one side
 * afterwards and look at the other, because a getter may return the stored list itself.
 */
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Data;

public class DataContainerTests
{
    readonly MutableDataContainer container = new();

    [Fact]
    public void Numbers_can_be_read_as_any_number_type_and_a_long_is_truncated_to_an_int()
    {
        container.SetValue("minus", -1);
        // This is 4294967297. Its lower 32 bits are 1, which is what GetIntValue returns below.
        container.SetValue("large", (1L << 32) + 1);
        container.SetValue("float", 0.1f);

        Assert.Equal(-1, container.GetLongValue("minus"));
        Assert.Equal(-1, container.GetDoubleValue("minus", 7));
        Assert.Equal(1, container.GetIntValue("large"));
        // A float is widened when it is stored, so the result is the double nearest to 0.1f and
        // not 0.1.
        Assert.Equal((double)0.1f, container.GetDoubleValue("float"));
        Assert.False(container.TryGetBoolValue("minus", out _));
    }

    [Fact]
    public void Setting_a_key_again_replaces_its_type_and_value_in_place()
    {
        container.SetValue("first", "text");
        container.SetValue("second", true);
        // The key keeps its first place although its type changes, and the old text can no longer
        // be read.
        container.SetValue("first", 5L);

        Assert.Equal(["first", "second"], container.GetKeys());
        Assert.Equal(5, container.GetLongValue("first"));
        Assert.Null(container.GetStringValue("first"));
    }

    [Fact]
    public void An_empty_list_without_a_type_can_be_read_only_through_its_DataValue()
    {
        container.SetValue("list", DataValue.EmptyListDataValue());

        Assert.Null(container.GetStringListValue("list"));
        Assert.Empty(container.GetDataValue("list")!.AsStringList!);
    }

    [Fact]
    public void The_read_only_getter_copies_a_list_of_containers_but_the_mutable_getter_does_not()
    {
        container.SetValue("list", new List<IMutableDataContainer> { new MutableDataContainer() });

        // Clears only a copy of the list, so the container still has its element. The same call on
        // the mutable getter's list empties the stored one.
        container.GetDataContainerListValue("list")!.Clear();
        Assert.Single(container.GetMutableDataContainerListValue("list")!);

        container.GetMutableDataContainerListValue("list")!.Clear();
        Assert.Empty(container.GetDataContainerListValue("list")!);
    }

    [Fact]
    public void A_deep_copy_of_a_container_shares_no_data_with_it()
    {
        var inner = new MutableDataContainer();
        inner.SetValue("numbers", new List<long> { 1 });
        container.SetValue("inner", inner);
        container.SetValue("list", new List<IMutableDataContainer> { inner });

        var copy = container.MutableDeepCopy();
        string copiedContent = copy.ToString()!;
        // Changes the original after the copy's text was taken. The container sees the change,
        // because it holds inner itself, but the copy must not.
        inner.GetLongListValue("numbers")!.Add(2);

        Assert.Equal(copiedContent, copy.ToString());
        Assert.Equal([1, 2], container.GetDataContainerValue("inner")!.GetLongListValue("numbers")!);
    }

    [Fact]
    public void SetAllValuesFrom_shares_the_values_of_the_other_container_but_not_its_keys()
    {
        var source = new MutableDataContainer();
        source.SetValue("list", new List<string> { "a" });
        source.SetValue("number", 1);
        container.SetValue("own", true);

        container.SetAllValuesFrom(source);
        // Replaces the value under the source's key, which the container does not notice. The list
        // changed on the next line is the same object in both, so the added "b" appears there too.
        source.SetValue("number", 2);
        source.GetStringListValue("list")!.Add("b");

        Assert.Equal(["own", "list", "number"], container.GetKeys());
        Assert.Equal(1, container.GetIntValue("number"));
        Assert.Equal(["a", "b"], container.GetStringListValue("list")!);
    }

    public static TheoryData<DataValue, DataValue, int> Comparisons => new()
    {
        { new("a"), new("a"), 0 },
        { new("coop"), new("co-op"), 1 },             // by character codes, not as in a dictionary
        { new(5L), new(5.0), -1 },
        { new(0.0), new(-0.0), 1 },                   // doubles are compared by their bits
        { new(double.NaN), new(double.NaN), 0 },
        { new([1L, 9]), new([1L, 2, 3]), -1 },        // the shorter list comes first
        { new(["a", "c"]), new(["a", "b"]), 1 },
        { DataValue.EmptyListDataValue(), DataValue.EmptyListDataValue(), 0 },
        { new(EmptyContainer), new(EmptyContainer), 1 }, // containers are never equal
    };

    /// <summary>
    /// Both sides of the last comparison wrap this one object, so even a container compared with
    /// itself gives 1.
    /// </summary>
    static readonly MutableDataContainer EmptyContainer = new();

    /// <summary>
    /// Only the sign is compared, since CompareTo may return any positive or negative number.
    /// </summary>
    [Theory, MemberData(nameof(Comparisons))]
    public void Data_values_are_compared_by_type_and_then_by_content(DataValue left, DataValue right, int sign) =>
        Assert.Equal(sign, Math.Sign(left.CompareTo(right)));
}
