/*
 * Checks the order in which signals are delivered between a parent container and its child, and
 * when subscriptions end. Both tests write each delivery to the received list, so comparing the
 * list checks the order as well as the receivers. A signal has to be declared before it is used,
 * and a child's bus also finds the declarations of its parent.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Containers;

public sealed class SignalBusTests
{
    readonly List<string> received = [];

    [Fact]
    public void Signals_from_a_child_context_reach_all_subscribers_immediately_and_in_order()
    {
        var parentContext = new Container();
        SignalBus parent = parentContext.Signals, child = new Container(parentContext).Signals;
        parent.Declare<Restart>();
        // Kept in a variable because Unsubscribe below needs the same delegate that was
        // subscribed.
        Action<Restart> secondHandler = restart => received.Add($"second {restart.Number}");
        parent.Subscribe<Restart>(restart =>
        {
            received.Add($"first {restart.Number}");
            // Runs a second time for signal 2, when the handler is already gone, so a repeated
            // Unsubscribe must do no harm.
            parent.Unsubscribe(secondHandler);
            // Signal 2 is delivered before this call returns, which puts "first 2" ahead of
            // "second 1". The condition keeps signal 2 from firing itself again without end.
            if (restart.Number == 1) child.Fire(new Restart(2));
        });
        child.Subscribe(secondHandler);

        child.Fire(new Restart(1));
        // The second handler was unsubscribed while signal 1 was being delivered: it still receives that one, but not signal 2.
        Assert.Equal(["first 1", "first 2", "second 1"], received);
        Assert.Contains("isn't declared in 'Container' or its parents (Container)", Assert.Throws<ContainerException>(() => child.Fire<Other>()).Message);
    }

    [Fact]
    public void Signal_subscriptions_end_with_the_context_that_made_them()
    {
        using var test = new TestWorld();
        test.Scene.Container.Signals.Declare<Other>();
        var child = new Container(test.Scene.Container);
        child.Signals.Subscribe<Other>(_ => received.Add("child"));
        test.Scene.Container.Signals.Subscribe<Other>(_ => received.Add("parent"));

        child.Dispose();
        test.Scene.Container.Signals.Fire<Other>();
        Assert.Equal(["parent"], received);
    }

    readonly record struct Restart(int Number);
    readonly record struct Other;
}
