/*
 * Follows custom items from a request to the server's response. The first test records four kinds
 * of change and checks their JSON, then shows that the items stay as they are until a response has
 * been handled in a step. The second checks that a bad type or parameter name makes a creation
 * item invalid.
 */
using Vell.Framework.Data;
using Vell.Game.Profile;

namespace Vell.Tests.Profile;

/// <summary>Tests custom items, in which features of the game store data of their own in the player's profile.</summary>
public class CustomItemTests
{
    [Fact]
    public void Custom_items_change_only_after_the_server_has_confirmed_the_request()
    {
        using var profile = new TestProfile("""{ "customItems": [{ "type": "Task", "instanceID": "1", "count": 1, "old": true }] }""");
        var tasks = new GameTypedCustomItemInterfaceFactory(profile.CustomItems).Create("Task");
        var request = TestRequests.Factory.Create(ProfileModificationReason.Challenge);
        // Setting and removing a parameter become two separate entries of the same list, in the
        // order of the calls.
        tasks.SetExistingItemParameter(request, tasks.GetItem("1")!, "count", 2);
        tasks.RemoveExistingItemParameter(request, tasks.GetItem("1")!, "old");
        tasks.CreateNewItem(request, "2", initialParameters: null);
        // Item 1 can still be found here, because the changes above have only been written into
        // the request.
        tasks.RemoveItem(request, tasks.GetItem("1")!);
        var changes = new MutableDataContainer();
        request.SerializeRequestItemsInto(changes);
        Assert.Equal("""{"updatedCustomItem":[{"type":"Task","instanceID":"1","set":{"count":2}},{"type":"Task","instanceID":"1","remove":["old"]}],"createdCustomItem":[{"type":"Task","instanceID":"2"}],"removedCustomItem":[{"type":"Task","instanceID":"1"}]}""",
            changes.ToJSON());
        Assert.Equal(1, tasks.GetItem("1")!.Parameters.GetIntValue("count"));

        // Instead of the request above, an empty change is sent: only the response changes the items.
        profile.Send();
        // The item is taken from "updatedItem" as a whole: "old" disappears although "set" doesn't
        // mention it.
        profile.Respond(changeNumber: 1, """
            { "updatedCustomItem": [{ "type": "Task", "instanceID": "1", "set": { "count": 2 },
                "updatedItem": { "type": "Task", "instanceID": "1", "count": 2 } }],
              "createdCustomItem": [{ "type": "Task", "instanceID": "2", "createdItem": { "type": "Task", "instanceID": "2" } }] }
            """);
        profile.Step();
        Assert.Equal(["""{"type":"Task","instanceID":"1","count":2}""", """{"type":"Task","instanceID":"2"}"""],
            tasks.GetAllItems().Select(item => item.Parameters.ToJSON()));

        profile.Send();
        // A removal needs only type and ID, and item 2 isn't touched by it. The number goes up
        // because this answers the second change sent.
        profile.Respond(changeNumber: 2, """{ "removedCustomItem": [{ "type": "Task", "instanceID": "1" }] }""");
        profile.Step();
        Assert.Null(tasks.GetItem("1"));
    }

    [Theory]
    [InlineData("Task", "userID")]
    [InlineData("Some-Task", "count")]
    public void Custom_items_with_a_reserved_or_invalid_name_are_refused(string type, string parameter)
    {
        // The refusal may report errors, which this world is told to expect.
        using var test = new TestWorld() { ExpectsErrors = true };
        var parameters = new MutableDataContainer();
        parameters.SetValue(parameter, 1);
        // Just one name is bad in each case, since "Task" and "count" are both accepted in the
        // test above.
        Assert.False(new ProfileRequestItemCreateCustomItem(type, "1", parameters).IsValid);
    }
}
