using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Reports that something has happened. This runs all responders, segment creators and filters on the same object, in component order.</summary>
public class BaseDispatcher : VantrelInitializableBehaviour
{
    [VantrelInject] protected readonly ActionResponseEmitter emitter = null!;

    /// <summary>Raised before the responses start.</summary>
    public event Action? OnDispatch;

    public void Dispatch() => Dispatch(null);

    public void Dispatch(IVantrelWrapper? wrapper)
    {
        Initialize();
        OnDispatch?.Invoke();
        emitter.EmitResponse(wrapper, null, false);
    }
}

public static class BaseDispatcherExtensions
{
    /// <summary>Calls Dispatch on all dispatchers that haven't been destroyed.</summary>
    public static void Dispatch(this IReadOnlyList<BaseDispatcher?>? dispatchers, IVantrelWrapper? wrapper)
    {
        for (int i = 0; i < dispatchers?.Count; i++)
            if (dispatchers[i] is { IsDestroyed: false } dispatcher) dispatcher.Dispatch(wrapper);
    }
}
