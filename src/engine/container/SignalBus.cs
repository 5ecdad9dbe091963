namespace Vell.Engine;

/// <summary>
/// Messages between objects that don't know each other. A signal is declared in one context and reached from all below it. Firing calls
/// the subscribers at once, in their order; who comes or goes meanwhile counts from the next time.
/// </summary>
public sealed class SignalBus
{
    readonly SignalBus? parent;
    readonly Dictionary<Type, Signal> declared = [];
    readonly List<(Signal Signal, Delegate Handler)> subscriptions = [];

    internal SignalBus(SignalBus? parent) => this.parent = parent;

    public void Declare<TSignal>() => declared.TryAdd(typeof(TSignal), new Signal<TSignal>());
    public bool IsDeclared<TSignal>() => Find(typeof(TSignal)) != null;

    /// <summary>Ends with the context that this bus was injected from, at the latest.</summary>
    public void Subscribe<TSignal>(Action<TSignal> handler)
    {
        var signal = Get<TSignal>();
        signal.Handlers = [.. signal.Handlers, handler];
        subscriptions.Add((signal, handler));
    }

    /// <summary>Does nothing for a handler that isn't subscribed.</summary>
    public void Unsubscribe<TSignal>(Action<TSignal> handler)
    {
        if (Find(typeof(TSignal)) is not { } signal) return;
        int at = subscriptions.FindLastIndex(subscription => subscription.Signal == signal && subscription.Handler.Equals(handler));
        if (at >= 0) subscriptions.RemoveAt(at);
        signal.Remove(handler);
    }

    public void Fire<TSignal>(TSignal signal)
    {
        foreach (var handler in Get<TSignal>().Handlers) handler(signal);
    }

    /// <summary>Fires a signal that says all by its class.</summary>
    public void Fire<TSignal>() where TSignal : new() => Fire(new TSignal());

    internal void Dispose()
    {
        foreach (var (signal, handler) in subscriptions) signal.Remove(handler);
        subscriptions.Clear();
    }

    Signal? Find(Type type)
    {
        for (var at = this; at != null; at = at.parent)
            if (at.declared.TryGetValue(type, out var signal)) return signal;
        return null;
    }

    Signal<TSignal> Get<TSignal>() => (Signal<TSignal>?)Find(typeof(TSignal))
        ?? throw new ContainerException($"The signal {typeof(TSignal).Readable()} is declared neither in this context nor above it");

    abstract class Signal
    {
        public abstract void Remove(Delegate handler);
    }

    sealed class Signal<TSignal> : Signal
    {
        public Action<TSignal>[] Handlers = [];

        public override void Remove(Delegate handler)
        {
            int at = Array.FindLastIndex(Handlers, other => other.Equals(handler));
            if (at >= 0) Handlers = [.. Handlers[..at], .. Handlers[(at + 1)..]];
        }
    }
}
