using Vell.Framework.Data;

namespace Vell.Framework.Tests.Data;

public class DataContainerJsonTests
{
    [Theory]
    [InlineData("""{"a":1,"b":1.5,"c":"x","d":true,"e":null}""", """{"a":1,"b":1.5,"c":"x","d":true}""")]
    [InlineData("""{"l":[1,2.5,"x",3]}""", """{"l":[1,2.5,3]}""")]                // the first element decides
    [InlineData("""{"l":["x",2.5,"y"]}""", """{"l":["x","y"]}""")]
    [InlineData("""{"l":[],"n":[null,1],"m":[[1]]}""", """{"l":[]}""")]
    [InlineData("""{"o":{"p":[{"q":1},5,{"r":2}]}}""", """{"o":{"p":[{"q":1},{"r":2}]}}""")]
    [InlineData(""" { "a" : -0.5 , "b" : [ true ] } """, """{"a":-0.5,"b":[true]}""")]
    [InlineData("""{"a":1E+20,"b":1e5}""", """{"a":1E+20,"b":100000}""")]        // large numbers survive the way there and back
    [InlineData("""{"a":"\u00e9\n\/\"\\"}""", """{"a":"\u00e9\n/\"\\"}""")]
    [InlineData("""{"a":"\ud83d"}""", """{"a":"\ud83d"}""")]                     // a name cut within a character
    [InlineData("{}", "{}")]
    public void Json_is_read_and_written(string json, string expected) =>
        Assert.Equal(expected, MutableDataContainer.JSONToMutableDataContainer(json)?.ToJSON());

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
    public void What_is_no_json_object_gives_nothing(string json) =>
        Assert.Null(MutableDataContainer.JSONToMutableDataContainer(json));

    [Fact]
    public void Numbers_stay_readable_as_what_they_were()
    {
        var container = new MutableDataContainer();
        container.SetValue("whole", 2.0);
        container.SetValue("list", new List<double> { 1, 2 });

        var read = MutableDataContainer.JSONToMutableDataContainer(container.ToJSON())!;

        Assert.Equal((2f, 2, 2L), (read.GetFloatValue("whole", 1), read.GetIntValue("whole"), container.GetLongValue("whole")));
        Assert.Equal([1.0, 2.0], read.GetDoubleListValue("list")!);
    }

    [Theory]
    [InlineData("2.5", false, true)]
    [InlineData("9223372036854775807", true, false)]    // no double has all these digits
    [InlineData("1e300", false, true)]
    [InlineData("true", false, false)]
    public void Numbers_are_converted_only_when_nothing_is_lost(string json, bool isLong, bool isDouble)
    {
        var container = MutableDataContainer.JSONToMutableDataContainer($"{{\"a\":{json}}}")!;
        Assert.Equal((isLong, isDouble), (container.TryGetLongValue("a", out _), container.TryGetDoubleValue("a", out _)));
    }

    [Fact]
    public void Endless_nesting_ends_neither_reader_nor_writer()
    {
        var container = new MutableDataContainer();
        container.SetValue("itself", container);

        Assert.Null(container.ToJSON());
        Assert.Null(MutableDataContainer.JSONToMutableDataContainer("{\"a\":" + new string('[', 1_000_000)));
    }

    [Fact]
    public void A_list_with_a_missing_container_has_no_json_but_can_be_copied()
    {
        var container = new MutableDataContainer();
        container.SetValue("list", new List<IMutableDataContainer> { null! });

        Assert.Null(container.ToJSON());
        Assert.Null(Assert.Single(container.DeepCopy().GetDataContainerListValue("list")!));
    }

    [Fact]
    public void A_container_as_a_single_value_is_a_text_that_holds_its_json()
    {
        var inner = new MutableDataContainer();
        inner.SetValue("a", 1);
        var container = new MutableDataContainer();
        container.SetValue("inner", inner);
        container.SetValue("number", double.NaN);

        Assert.True(container.TryGetValueAsJSON("inner", out string? json));
        Assert.Equal("""
            "{\"a\":1}"
            """, json);
        Assert.Equal("""{"inner":{"a":1},"number":null}""", container.ToJSON());
    }
}
