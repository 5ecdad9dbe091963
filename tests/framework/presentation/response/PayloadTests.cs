using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public class PayloadTests
{
    [Fact]
    public void A_payload_resolves_its_first_value_of_the_requested_type_and_throws_if_it_has_none()
    {
        var payload = new BasicActionResponse<string?, int, object>(null, 7, "text");

        Assert.True(payload.TryResolve(out string? text));
        Assert.Equal("text", text);
        Assert.True(payload.TryResolve(out IComparable? comparable));
        Assert.Equal(7, comparable);
        Assert.False(payload.TryResolve(out int _, optional: true, identifier: "named"));
        var error = Assert.Throws<InvalidOperationException>(() => payload.TryResolve(out float _));
        Assert.Equal("Could not resolve object of type 'System.Single'", error.Message);
    }

    [Fact]
    public void Bindings_override_the_wrapped_payload_and_a_derived_payload_can_change_independently()
    {
        var first = new BasicActionResponse<int>(1).CreateCompoundActionResponse(2, 3);
        var second = first.CreateCompoundActionResponse();
        second.ActionBindings!.ClearBinding<int>();
        second.ActionBindings.SetBinding(4, "named");

        Assert.Equal(3, Number(first));
        Assert.Equal(1, Number(second));
        Assert.Equal(4, Number(second, "named"));
        Assert.False(first.TryResolve(out int _, optional: true, "named"));

        static int Number(IVantrelWrapper payload, object? identifier = null) =>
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
