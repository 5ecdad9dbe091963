using Vell.Framework.Data;

namespace Vell.Framework.Tests.Data;

public class DataContainerJsonTests
{
    [Theory]
    [InlineData("""{"a":1,"b":1.5,"c":"x","d":true,"e":null}""", """{"a":1,"b":1.5,"c":"x","d":true}""")]
    [InlineData("""{"l":[1,2.5,3]}""", """{"l":[1,3]}""")]                        // the first element decides
    [InlineData("""{"l":[2.5,1]}""", """{"l":[2.5]}""")]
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
