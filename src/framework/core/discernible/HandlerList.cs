namespace Kestra.Vantrel.Util;

/// <summary>
/// The handlers of an event that takes delegates of several compatible types, which a field-like event cannot combine.
/// As there, the list is replaced as a whole: adding and removing is safe from any thread, and a raise walks the list it began with.
/// </summary>
struct HandlerList<THandler> where THandler : Delegate
{
    THandler[]? handlers;

    public readonly ReadOnlySpan<THandler> Handlers => handlers;

    public void Add(THandler? handler)
    {
        if (handler == null) return;
        THandler[]? old;
        do old = handlers;
        while (Interlocked.CompareExchange(ref handlers, [.. old ?? [], handler], old) != old);
    }

    /// <summary>Removes the latest subscription of the handler.</summary>
    public void Remove(THandler? handler)
    {
        THandler[]? old;
        THandler[]? changed;
        do
        {
            old = handlers;
            int index = old == null ? -1 : Array.LastIndexOf(old, handler);
            if (index < 0) return;
            changed = old!.Length == 1 ? null : [.. old.AsSpan(0, index), .. old.AsSpan(index + 1)];
        }
        while (Interlocked.CompareExchange(ref handlers, changed, old) != old);
    }
}
