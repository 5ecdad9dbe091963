using Vantrel.Online.CustomItems;
using Vell.Engine.Testing;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Online;

public sealed class CustomItemTests : ICustomItemStoreChangeListener, IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly List<string> changes = [];
    readonly MutableCustomItemStore store = new([Read("""{ "type": "A", "instanceID": "1", "n": 5, "m": 5, "o": 5 }"""), Read("""{ "n": 5 }""")]);

    public CustomItemTests() => store.GetItemStore("A").AddChangeListener(this);

    public void Dispose() => test.Dispose();

    [Fact]
    public void Custom_items_are_updated_key_by_key_and_listeners_are_notified()
    {
        store.UpdateExistingItem("A", "1", Read("""{ "n": 1, "m": 1 }"""), Read("""{ "n": 2 }"""), Read("""{ "n": 7 }"""), ["m"]);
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
        Assert.Null(store.UpdateExistingItem("A", "2", Read("""{ "n": 1 }"""), null, null, null));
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
