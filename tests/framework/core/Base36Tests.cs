/*
 * Checks the conversion of numbers to base 36 text and back, its error cases, and the character
 * set of random IDs.
 */
using Kestra.Vantrel.Util;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class Base36Tests
{
    [Theory]
    [InlineData(0, "")]
    [InlineData(35, "Z")]
    [InlineData(36, "10")]
    [InlineData(1295, "ZZ")]
    [InlineData(long.MaxValue, "1Y2P0IJ32E8E7")]
    public void Numbers_survive_encoding_and_decoding_in_base_36(long number, string text)
    {
        Assert.Equal(text, Bases.Encode(number, Bases.Base36Characters));
        // The encoder writes capitals, but decoding has to accept lower case as well.
        Assert.Equal(number, Bases.Decode(text.ToLowerInvariant(), Bases.Base36Characters));
    }

    [Fact]
    public void Encoding_a_negative_number_or_decoding_invalid_text_throws()
    {
        // The exception may append the parameter name to its message, so only the start is
        // compared.
        Assert.StartsWith("input cannot be negative", Assert.Throws<ArgumentOutOfRangeException>(() => Bases.Encode(-1, "01")).Message);
        Assert.Throws<FormatException>(() => Bases.Decode("1-2", Bases.Base36Characters));
        // Fourteen Z digits make 36^14 - 1, about 6.1e21, while a long ends near 9.2e18.
        Assert.Throws<OverflowException>(() => Bases.Decode("ZZZZZZZZZZZZZZ", Bases.Base36Characters));
    }

    [Fact]
    public void Random_IDs_use_all_base_36_characters()
    {
        // The IDs take their random numbers from the current world.
        using var test = new TestWorld();
        string id = IdGeneration.GenerateRandomAlphaNumericId(2000);
        // Sorting the distinct characters gives the character set only because that set is in
        // ascending order itself.
        Assert.Equal(Bases.Base36Characters, string.Concat(id.Distinct().Order()));
    }
}
