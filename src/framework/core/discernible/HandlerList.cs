namespace Kestra.Vantrel.Util;

/// <summary>
/// The handlers of an event that accepts delegates of several compatible types, which a field-like event can't combine. As in such an event,
/// each change creates a new list: subscribing is thread-safe, and raising the event calls the handlers that were subscribed at its start.
/// </summary>
struct HandlerList<THandler> where THandler : Delegate
{
    THandler[]? handlers;

    public readonly ReadOnlySpan<THandler> Handlers => handlers;

    public void Add(THandler? handler)
    {
        if (handler == null) return;
        THandler[]? oldHandlers;
        do oldHandlers = handlers;
        while (Interlocked.CompareExchange(ref handlers, [.. oldHandlers ?? [], handler], oldHandlers) != oldHandlers);
    }

    /// <summary>Removes the latest subscription of the handler.</summary>
    public void Remove(THandler? handler)
    {
        THandler[]? oldHandlers;
        THandler[]? newHandlers;
        do
        {
            oldHandlers = handlers;
            int index = oldHandlers == null ? -1 : Array.LastIndexOf(oldHandlers, handler);
            if (index < 0) return;
            newHandlers = oldHandlers!.Length == 1 ? null : [.. oldHandlers.AsSpan(0, index), .. oldHandlers.AsSpan(index + 1)];
        }
        while (Interlocked.CompareExchange(ref handlers, newHandlers, oldHandlers) != oldHandlers);
    }
}
