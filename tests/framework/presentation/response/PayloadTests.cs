using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>The types of payloads have names that end in ActionResponse. A compound one adds bindings to another payload.</summary>
public class PayloadTests
{
    [Fact]
    public void A_payload_resolves_its_first_value_of_the_requested_type_and_throws_if_it_has_none()
    {
        var payload = new BasicActionResponse<string?, int, object>(null, 7, "text");

        // Null is no value.
        Assert.True(payload.TryResolve(out string? text));
        Assert.Equal("text", text);
        Assert.True(payload.TryResolve(out IComparable? comparable));
        Assert.Equal(7, comparable);
        // The values have no identifiers. A missing value only throws if it isn't optional.
        Assert.False(payload.TryResolve(out int _, optional: true, identifier: "named"));
        var error = Assert.Throws<InvalidOperationException>(() => payload.TryResolve(out float _));
        Assert.Equal("Could not resolve object of type 'System.Single'", error.Message);
    }

    [Fact]
    public void Bindings_override_the_wrapped_payload_and_a_derived_payload_can_change_independently()
    {
        // The payload contains 1. It is overridden by a binding of 2, and that by one of 3.
        var original = new BasicActionResponse<int>(1).CreateCompoundActionResponse(2, 3);
        var derived = original.CreateCompoundActionResponse();
        derived.ActionBindings!.ClearBinding<int>();
        derived.ActionBindings.SetBinding(4, "named");

        Assert.Equal(3, ResolveNumber(original));
        Assert.Equal(1, ResolveNumber(derived));
        Assert.Equal(4, ResolveNumber(derived, "named"));
        Assert.False(original.TryResolve(out int _, optional: true, "named"));

        static int ResolveNumber(IVantrelWrapper payload, object? identifier = null) =>
            payload.TryResolve(out int number, identifier: identifier) ? number : -1;
    }

    [Fact]
    public void The_blackboard_returns_stored_values_and_throws_for_a_wrong_type_or_an_unknown_ID()
    {
        var board = new BlackBoard();
        board.Store("n", "7");

        Assert.Equal("7", board.Retrieve<string>("n"));
        Assert.Equal("7", board.Retrieve<object>("n"));
        Assert.Equal(
            "Blackboard: Value is not a subclass of System.Int32", Assert.Throws<InvalidCastException>(() => board.Retrieve<int>("n")).Message);
        Assert.Equal(
            "Blackboard: Tried to get nonexistant value of id: x",
            Assert.Throws<KeyNotFoundException>(() => board.Retrieve<string>("x")).Message);
    }
}
