namespace Vell.Engine;

/// <summary>
/// An event bus for objects that don't know each other. A signal is declared in one context and can be used in all contexts below it.
/// Firing calls the subscribers at once, in the order of subscription; subscriptions that change meanwhile take effect the next time.
/// </summary>
public sealed class SignalBus
{
    readonly Container container;
    readonly Dictionary<Type, Signal> signals = [];
    readonly List<(Signal Signal, Delegate Handler)> subscriptions = [];

    internal SignalBus(Container container) => this.container = container;

    public void Declare<TSignal>() => signals.TryAdd(typeof(TSignal), new Signal<TSignal>());
    public bool IsDeclared<TSignal>() => Find(typeof(TSignal)) != null;

    /// <summary>Subscribes a handler. The subscription ends at the latest with the context that this bus was injected from.</summary>
    public void Subscribe<TSignal>(Action<TSignal> handler)
    {
        var signal = Get<TSignal>();
        signal.Handlers = [.. signal.Handlers, handler];
        subscriptions.Add((signal, handler));
    }

    /// <summary>Unsubscribes a handler. Does nothing if it isn't subscribed.</summary>
    public void Unsubscribe<TSignal>(Action<TSignal> handler)
    {
        if (Find(typeof(TSignal)) is not { } signal) return;
        int index = subscriptions.FindLastIndex(subscription => subscription.Signal == signal && subscription.Handler.Equals(handler));
        if (index >= 0) subscriptions.RemoveAt(index);
        signal.Remove(handler);
    }

    public void Fire<TSignal>(TSignal signal)
    {
        foreach (var handler in Get<TSignal>().Handlers) handler(signal);
    }

    /// <summary>Fires a signal that carries no data.</summary>
    public void Fire<TSignal>() where TSignal : new() => Fire(new TSignal());

    internal void Dispose()
    {
        foreach (var (signal, handler) in subscriptions) signal.Remove(handler);
        subscriptions.Clear();
    }

    Signal? Find(Type type)
    {
        for (var bus = this; bus != null; bus = bus.container.Parent?.Signals)
            if (bus.signals.TryGetValue(type, out var signal)) return signal;
        return null;
    }

    Signal<TSignal> Get<TSignal>() => (Signal<TSignal>?)Find(typeof(TSignal))
        ?? throw new ContainerException(
            $"The signal {typeof(TSignal).Readable()} isn't declared in {container.DescribeSearched()}. Declare it in an installer with Container.Signals.Declare");

    abstract class Signal
    {
        public abstract void Remove(Delegate handler);
    }

    sealed class Signal<TSignal> : Signal
    {
        public Action<TSignal>[] Handlers = [];

        public override void Remove(Delegate handler)
        {
            int index = Array.FindLastIndex(Handlers, other => other.Equals(handler));
            if (index >= 0) Handlers = [.. Handlers[..index], .. Handlers[(index + 1)..]];
        }
    }
}
