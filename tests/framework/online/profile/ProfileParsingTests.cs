/*
 * Checks how the items of a profile response are parsed, first with an OrderedParser alone and
 * then through a modification request. A registry assigns a parser to each key; the parser creates
 * items and lets them read their value with TryParseFrom, and an item that returns false makes its
 * key fail. The item classes below turn key and value into a text such as "text:d", so one string
 * shows the origin, content and order of the items.
 */
using Vell.Engine.Testing;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public sealed class ProfileParsingTests : IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    /// <summary>
    /// Only supplies the instantiator with which the parsers create their items.
    /// </summary>
    readonly Container container = new();
    readonly OrderedParser<Item> parser;

    public ProfileParsingTests()
    {
        var instantiator = container.Instantiator;
        var registry = new OrderedParserRegistry<Item>();
        registry.RegisterParser("texts", new ProfileResponseArrayOfStringItemsParser<TextItem>(instantiator));
        registry.RegisterParser("objects", new ProfileResponseArrayOfObjectItemsParser<ObjectItem>(instantiator));
        registry.RegisterParser("text", new ProfileResponseStringItemParser<TextItem>(instantiator));
        registry.RegisterParser("list", new ProfileResponseStringListItemParser<ListItem>(instantiator));
        registry.RegisterParser("object", new ProfileResponseObjectItemParser<ObjectItem>(instantiator));
        parser = new(registry);
    }

    public void Dispose()
    {
        container.Dispose();
        test.Dispose();
    }

    // The parsed items are listed by their class: first texts, then objects and lists, because the parsers are registered in this order.
    [Theory]
    [InlineData("""{"object":{"id":"o"},"list":["b","c"],"text":"d","unknown":1,"texts":["e","f"],"objects":[{"id":"g"}]}""",
        "texts:e texts:f text:d objects:g object:o list:b,c", "")]
    [InlineData("""{"texts":["a","b","","c"],"text":"d"}""", "texts:a texts:b text:d", "texts")]
    [InlineData("""{"texts":[],"objects":[],"list":[]}""", "list:", "")]
    [InlineData("""{"texts":"a","objects":{"id":"g"},"text":["a"],"list":"b","object":[{"id":"g"}]}""", "", "texts objects text list object")]
    [InlineData("""{"objects":[{"id":"g"},{}],"object":{}}""", "objects:g", "objects object")]
    public void Profile_items_are_parsed_in_the_order_in_which_their_parsers_were_registered(string json, string items, string failedKeys)
    {
        // An array is read up to its first invalid item: of "a", "b", "" and "c", the first two
        // are kept, "c" is dropped and the key "texts" is reported as failed. Other keys are still
        // parsed. A value of the wrong kind, such as a string for an array, gives no item at all.
        var result = parser.ParseResponseContainer(Read(json));
        var collection = new ProfileItemCollection<Item>();
        // The collection groups the items by class. The parser for "text" runs after the one for
        // "objects", yet "text:d" is listed before "objects:g", because it joins the other
        // TextItems.
        foreach (var parsed in result.OrderedParsedItems) collection.AddItems(parsed.Items);

        Assert.Equal(items, string.Join(" ", collection.EnumerateAll().Select(item => item.Text)));
        Assert.Equal(failedKeys, string.Join(" ", result.OrderedFailedItems.Select(failed => failed.Key)));
    }

    [Fact]
    public void A_request_can_parse_a_valid_response_after_an_invalid_one()
    {
        var registry = new StandardProfileResponseParserRegistry<Item>();
        registry.RegisterParser("text", new ProfileResponseStringItemParser<TextItem>(container.Instantiator));
        var request = new StandardProfileModificationRequest<IProfileModRequestItem, Item>("Test", new StandardProfileResponseItemsParser<Item>(registry));

        // There is no parser for the key "unknown". That is an error here, while the parser above ignores such keys.
        Assert.False(request.TryParseResponseItems(Read("""{"text":"a","unknown":"b"}"""), out int numErrors));
        Assert.Equal(1, numErrors);
        // The failed attempt must leave the promise pending, since the second attempt resolves it.
        Assert.True(request.ResponsePromise.IsPending());

        Assert.True(request.TryParseResponseItems(Read("""{"text":"a"}"""), out _));
        // The first response also contained a valid "text". A single item here shows that nothing
        // of the failed attempt was kept.
        Assert.Equal("text:a", Assert.Single(request.ResponseItems.EnumerateAll()).Text);
        Assert.True(request.ResponsePromise.IsResolved());
    }

    static MutableDataContainer Read(string json) => MutableDataContainer.JSONToMutableDataContainer(json)!;

    /// <summary>
    /// The common base class lets one registry and one collection hold the different kinds of
    /// items.
    /// </summary>
    abstract class Item : IProfileResponseItem
    {
        public string Text { get; private set; } = "";

        /// <summary>Returns false, which makes the item invalid, if there is no text.</summary>
        protected bool SetText(string key, string? text)
        {
            // The text is set even for an invalid item. That doesn't show in the results, because
            // such an item isn't added to them.
            Text = $"{key}:{text}";
            return text != null;
        }
    }

    sealed class TextItem : Item, IProfileResponseStringItem
    {
        /// <summary>
        /// An empty string is turned into null to make the item invalid.
        /// </summary>
        public bool TryParseFrom(string sourceKey, string sItem) => SetText(sourceKey, sItem.Length > 0 ? sItem : null);
    }

    sealed class ListItem : Item, IProfileResponseStringListItem
    {
        /// <summary>
        /// Joining an empty list gives an empty text, not null. An empty list is therefore a valid
        /// item, listed as "list:", while an empty array of items gives none.
        /// </summary>
        public bool TryParseFrom(string sourceKey, List<string> sItems) => SetText(sourceKey, string.Join(",", sItems));
    }

    sealed class ObjectItem : Item, IProfileResponseDataContainerItem
    {
        /// <summary>
        /// An object without an ID has no text and is invalid, as in the last row of the test data.
        /// </summary>
        public bool TryParseFrom(string sourceKey, IDataContainer dcItem) => SetText(sourceKey, dcItem.GetStringValue("id"));
    }
}
