/*
 * Checks the binary format of data containers: its exact bytes, the round trip of values and the
 * refusal of damaged data. Tests fill the shared container field, turn it into bytes with Write
 * and read these back with TryRead, which gives false for data it refuses. xUnit creates the class
 * anew for each test, so the container starts empty. Tests that cause errors to be logged create a
 * TestWorld that expects them.
 */
using Vell.Engine.Testing;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Data;

public class DataContainerBinaryTests
{
    readonly DataContainerCustomByteBufferSerializer serializer = new();
    readonly MutableDataContainer container = new();

    [Fact]
    public void The_binary_format_of_a_container_stays_the_same_byte_for_byte()
    {
        // An int is stored as a whole number of 64 bits, hence the 8 bytes of its value. The key
        // "a" takes 2 bytes in UTF-16, 6100. The empty list without a type consists of its type
        // and key alone.
        container.SetValue("a", 1);
        container.SetValue("b", 1.0);
        container.SetValue("c", DataValue.EmptyListDataValue());
        container.SetValue("d", new List<string> { "é" });

        // The number of entries; then for each its type, the length of its key in bytes, the key and the value. Lengths and whole numbers are
        // big-endian, characters and doubles little-endian.
        Assert.Equal(
            "00000004"
            + "05" + "00000002" + "6100" + "0000000000000001"
            + "08" + "00000002" + "6200" + "000000000000F03F"
            + "32" + "00000002" + "6300"
            + "20" + "00000002" + "6400" + "00000001" + "00000002" + "E900",
            Convert.ToHexString(Write()));
    }

    [Fact]
    public void Every_type_of_value_survives_binary_serialisation()
    {
        FillWithEverything();

        Assert.True(TryRead(Write(), out var result));
        Assert.Equal(container.ToString(), result!.ToString());
        // Equal text need not mean equal types, so the types are compared as well, in the order of
        // the keys.
        Assert.Equal(container.GetKeys().Select(key => container.GetDataValue(key)!.DataType),
            result.GetKeys().Select(key => result.GetDataValue(key)!.DataType));
    }

    /// <summary>A truncated save must be refused, so that the game loads a backup instead of starting with half of its data.</summary>
    [Fact]
    public void Binary_data_that_is_truncated_empty_or_too_long_is_refused()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        FillWithEverything();
        byte[] bytes = Write();

        // Tries each possible cut, from no bytes at all to one byte too few. A cut between two
        // entries is noticed too, because the number of entries comes first.
        for (int length = 0; length < bytes.Length; length++) Assert.False(TryRead(bytes[..length], out _), $"{length} bytes");
        Assert.False(TryRead([.. bytes, 0], out _));
    }

    // 7FFFFFFF is a length of more than two billion, FFFFFFFE a negative one.
    [Theory]
    [InlineData("7FFFFFFF")]                                                                   // container
    [InlineData("00000001" + "19" + "00000002" + "6100" + "7FFFFFFF" + "0000000000000001")]    // list of integers
    [InlineData("00000001" + "26" + "00000002" + "6100" + "7FFFFFFF" + "00000000")]            // list of containers
    [InlineData("00000001" + "0C" + "00000002" + "6100" + "7FFFFFFF" + "6100")]                // text
    [InlineData("00000001" + "0C" + "FFFFFFFE")]                                               // key
    public void Binary_data_with_false_lengths_is_refused_without_allocating_much_memory(string bytes)
    {
        const int Megabyte = 1 << 20;
        using var test = new TestWorld { ExpectsErrors = true };
        // Counts only what this thread allocates, so tests that run at the same time do not
        // disturb the measurement. Reserving memory for a claimed length of 7FFFFFFF would far
        // exceed the limit.
        long before = GC.GetAllocatedBytesForCurrentThread();

        Assert.False(TryRead(Convert.FromHexString(bytes), out _));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, Megabyte);
    }

    [Fact]
    public void Values_that_cannot_be_serialised_are_left_out_and_the_rest_is_saved()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        container.SetValue("nothing", (string)null!);
        container.SetValue("holes", new List<string> { "a", null! });
        container.SetValue("kept", "yes");
        // A container inside itself has no end, so it cannot be written out in full.
        container.SetValue("itself", container);

        // Reading succeeds only if the number at the start matches the entries that were really
        // written, so omitted values must not be counted.
        Assert.True(TryRead(Write(), out var result));
        Assert.Equal("yes", result!.GetStringValue("kept"));
        Assert.False(result.ContainsKey("nothing"));
        Assert.False(result.ContainsKey("holes"));
        Assert.Contains(test.Entries, entry => entry.Text.Contains("nothing"));
    }

    [Fact]
    public void A_full_byte_buffer_doubles_its_capacity_and_keeps_its_data()
    {
        var buffer = new MutableByteBuffer(4);
        buffer.Write([1, 2, 3]);
        // 3 + 2 = 5 bytes do not fit into 4, so the capacity becomes 8. GetData still returns just
        // the 5 bytes written.
        buffer.Write([4, 5]);

        Assert.Equal(8, buffer.TotalCapacity);
        Assert.Equal([1, 2, 3, 4, 5], buffer.GetData());
    }

    [Fact]
    public void Reading_a_value_beyond_the_end_of_a_buffer_gives_0_and_does_not_advance()
    {
        var buffer = new MutableByteBuffer([1, 2, 3], deepCopy: false);
        int index = 0;

        // The buffer has 3 bytes: too few for 32 bits, but enough for 16.
        Assert.Equal(0, ByteBufferSerializeHelper.ReadInt32(buffer, ref index));
        // The high byte comes first, so 01 02 gives 0x0102. The failed read before must have left
        // the index at 0, or this one would start in the wrong place.
        Assert.Equal(0x0102, ByteBufferSerializeHelper.ReadInt16(buffer, ref index));
        Assert.Equal(2, index);
    }

    /// <summary>
    /// Covers single values, lists and nested containers, with edge cases such as the smallest
    /// long, empty text, an empty container and a character that takes two UTF-16 units. The entry
    /// after "empty" shows that reading goes on correctly behind a value without bytes of its own.
    /// </summary>
    void FillWithEverything()
    {
        var inner = new MutableDataContainer();
        inner.SetValue("text", "\ud83d\ude00 ünï");
        container.SetValue("bool", true);
        container.SetValue("long", long.MinValue);
        container.SetValue("double", -1.5e-300);
        container.SetValue("text", "");
        container.SetValue("container", inner);
        container.SetValue("bools", new List<bool> { true, false });
        container.SetValue("longs", new List<long> { 1, -1 });
        container.SetValue("doubles", new List<double> { 0.1, 1e300 });
        container.SetValue("texts", new List<string> { "a", "" });
        container.SetValue("containers", new List<IMutableDataContainer> { inner, new MutableDataContainer() });
        container.SetValue("empty", DataValue.EmptyListDataValue());
        container.SetValue("last", 1);
    }

    /// <summary>
    /// The buffer starts with 16 bytes, less than most tests write, so it has to grow on the way.
    /// </summary>
    byte[] Write()
    {
        var buffer = new MutableByteBuffer(16);
        serializer.Serialize(container, buffer);
        return buffer.GetData();
    }

    bool TryRead(byte[] bytes, out MutableDataContainer? result) =>
        serializer.TryDeserialize(new MutableByteBuffer(bytes, deepCopy: false), out result);
}
