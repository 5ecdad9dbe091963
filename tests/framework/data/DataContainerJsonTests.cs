/*
 * Checks how data containers are read from JSON and written back. JSONToMutableDataContainer gives
 * null for text it cannot read, and ToJSON gives null for a container it cannot write, so the
 * tests look for null and not for exceptions. Values of a kind that a container cannot hold are
 * dropped, while the rest is kept.
 */
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Data;

public class DataContainerJsonTests
{
    /// <summary>
    /// Null values are dropped, and so are list elements whose type differs from the first. A list
    /// that begins with null or another list disappears together with its key, as "n" and "m" do.
    /// </summary>
    [Theory]
    [InlineData("""{"a":1,"b":1.5,"c":"x","d":true,"e":null}""", """{"a":1,"b":1.5,"c":"x","d":true}""")]
    [InlineData("""{"l":[1,2.5,"x",3]}""", """{"l":[1,2.5,3]}""")]                // the first element decides the type of the list
    [InlineData("""{"l":["x",2.5,"y"]}""", """{"l":["x","y"]}""")]
    [InlineData("""{"l":[],"n":[null,1],"m":[[1]]}""", """{"l":[]}""")]
    [InlineData("""{"o":{"p":[{"q":1},5,{"r":2}]}}""", """{"o":{"p":[{"q":1},{"r":2}]}}""")]
    [InlineData(""" { "a" : -0.5 , "b" : [ true ] } """, """{"a":-0.5,"b":[true]}""")]
    [InlineData("""{"a":1E+20,"b":1e5}""", """{"a":1E+20,"b":100000}""")]        // large numbers survive a round trip
    [InlineData("""{"a":"\u00e9\n\/\"\\"}""", """{"a":"\u00e9\n/\"\\"}""")]
    [InlineData("""{"a":"\ud83d"}""", """{"a":"\ud83d"}""")]                     // half a surrogate pair, as in a truncated name
    [InlineData("{}", "{}")]
    public void JSON_is_read_and_written_back_without_values_that_a_container_cannot_hold(string json, string expected) =>
        Assert.Equal(expected, MutableDataContainer.JSONToMutableDataContainer(json)?.ToJSON());

    /// <summary>
    /// The cases include a list at the top level, missing and surplus braces, a trailing comma, a
    /// plus sign, a word and an escape that are cut short, and a key without quotes.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[1,2]")]
    [InlineData("{\"a\":1")]
    [InlineData("{\"a\":1}}")]
    [InlineData("{\"a\":1,}")]
    [InlineData("{\"a\":+1}")]
    [InlineData("{\"a\":tru}")]
    [InlineData("{\"a\":\"\\u12")]
    [InlineData("{a:1}")]
    public void Text_that_is_not_a_JSON_object_is_read_as_null(string json) =>
        Assert.Null(MutableDataContainer.JSONToMutableDataContainer(json));

    [Fact]
    public void Whole_numbers_can_be_read_as_any_number_type_after_a_JSON_round_trip()
    {
        var container = new MutableDataContainer();
        container.SetValue("whole", 2.0);
        container.SetValue("list", new List<double> { 1, 2 });

        var copy = MutableDataContainer.JSONToMutableDataContainer(container.ToJSON())!;

        // The fallback of 1 differs from the stored 2, so the result must come from the container.
        Assert.Equal(2f, copy.GetFloatValue("whole", 1));
        Assert.Equal(2, copy.GetIntValue("whole"));
        Assert.Equal(2L, container.GetLongValue("whole"));
        Assert.Equal([1.0, 2.0], copy.GetDoubleListValue("list")!);
    }

    /// <summary>
    /// 2.5 and 1e300 do not fit into a long. The largest long, 2^63 - 1, would be rounded to 2^63
    /// as a double, so that conversion is refused. A bool is not a number at all.
    /// </summary>
    [Theory]
    [InlineData("2.5", false, true)]
    [InlineData("9223372036854775807", true, false)]    // a double can't hold all these digits
    [InlineData("1e300", false, true)]
    [InlineData("true", false, false)]
    public void Numbers_are_converted_to_another_type_only_without_loss(string json, bool fitsLong, bool fitsDouble)
    {
        var container = MutableDataContainer.JSONToMutableDataContainer($"{{\"a\":{json}}}")!;
        Assert.Equal((fitsLong, fitsDouble), (container.TryGetLongValue("a", out _), container.TryGetDoubleValue("a", out _)));
    }

    [Fact]
    public void Endless_nesting_in_JSON_gives_null_instead_of_a_stack_overflow()
    {
        var container = new MutableDataContainer();
        container.SetValue("itself", container);

        // .NET ends the process on a stack overflow and no test could catch it, so both directions
        // have to stop at some depth by themselves.
        Assert.Null(container.ToJSON());
        Assert.Null(MutableDataContainer.JSONToMutableDataContainer("{\"a\":" + new string('[', 1_000_000)));
    }

    [Fact]
    public void A_list_with_a_null_container_cannot_be_written_as_JSON_but_can_be_copied()
    {
        var container = new MutableDataContainer();
        container.SetValue("list", new List<IMutableDataContainer> { null! });

        Assert.Null(container.ToJSON());
        // The copy keeps the null element and does not skip it.
        Assert.Null(Assert.Single(container.DeepCopy().GetDataContainerListValue("list")!));
    }

    [Fact]
    public void TryGetValueAsJSON_returns_a_nested_container_as_a_quoted_string_of_JSON()
    {
        var inner = new MutableDataContainer();
        inner.SetValue("a", 1);
        var container = new MutableDataContainer();
        container.SetValue("inner", inner);
        container.SetValue("number", double.NaN);

        // The nested container comes back as a JSON string, with its inner quotes escaped, and not
        // as a JSON object.
        Assert.True(container.TryGetValueAsJSON("inner", out string? json));
        Assert.Equal("""
            "{\"a\":1}"
            """, json);
        // JSON has no notation for NaN, so null is written. The key stays, unlike a null that is
        // read.
        Assert.Equal("""{"inner":{"a":1},"number":null}""", container.ToJSON());
    }
}
