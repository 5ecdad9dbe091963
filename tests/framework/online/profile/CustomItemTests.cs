using Vantrel.Online.CustomItems;
using Vell.Engine.Testing;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Online;

/// <summary>A custom item is a record that a feature of the game keeps in the player's profile. It is identified by its type and ID.</summary>
public sealed class CustomItemTests : ICustomItemStoreChangeListener, IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly List<string> changes = [];

    /// <summary>The second item is ignored, because it has neither a type nor an ID.</summary>
    readonly MutableCustomItemStore store = new([Read("""{ "type": "A", "instanceID": "1", "n": 5, "m": 5, "o": 5 }"""), Read("""{ "n": 5 }""")]);

    public CustomItemTests() => store.GetItemStore("A").AddChangeListener(this);

    public void Dispose() => test.Dispose();

    [Fact]
    public void Custom_items_are_updated_key_by_key_and_listeners_are_notified()
    {
        var setParameters = Read("""{ "n": 1, "m": 1 }""");
        var increments = Read("""{ "n": 2 }""");
        var totals = Read("""{ "n": 7 }""");
        List<string> removedParameters = ["m"];
        store.UpdateExistingItem("A", "1", setParameters, increments, totals, removedParameters);
        // The server calculates the totals, so the increments aren't added here.
        Assert.Equal("""{"n":7,"o":5}""", store.GetItem("A", "1")!.Parameters.ToJSON());
        store.CreateNewItem("A", "1", Read("""{ "p": 1 }"""));
        store.CreateNewItem("B", "1", Read("{}"));
        store.RemoveItem("A", "1");
        Assert.Equal(["""updated 1, before {"n":5,"m":5,"o":5}""", "created 1", "removed 1"], changes);
        Assert.Equal(0, store.GetItemStore("A").Count);
    }

    [Fact]
    public void Changing_a_missing_custom_item_logs_an_error_and_notifies_no_listener()
    {
        var setParameters = Read("""{ "n": 1 }""");
        Assert.Null(store.UpdateExistingItem("A", "2", setParameters, dcIncrementedParamsDeltas: null, dcIncrementedParamsResults: null, removedParameters: null));
        store.RemoveItem("A", "2");
        Assert.Empty(changes);
        Assert.Equal(2, test.Entries.Count(entry => entry.Type == LogType.Error));
    }

    void ICustomItemStoreChangeListener.ItemCreated(ICustomItem item) => changes.Add("created " + item.InstanceID);
    void ICustomItemStoreChangeListener.ItemRemoved(ICustomItem item) => changes.Add("removed " + item.InstanceID);

    void ICustomItemStoreChangeListener.ItemUpdated(CustomItemUpdate update) =>
        changes.Add($"updated {update.UpdatedItem.InstanceID}, before {update.OldParameters.ToJSON()}");

    static MutableDataContainer Read(string json) => MutableDataContainer.JSONToMutableDataContainer(json)!;
}
