using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Reports that something has happened. This runs all responders, segment creators and filters on the same object, in component order.</summary>
public class BaseDispatcher : VantrelInitializableBehaviour
{
    [Inject] protected readonly ActionResponseEmitter emitter = null!;

    /// <summary>Raised before the responses start.</summary>
    public event Action? OnDispatch;

    public void Dispatch() => Dispatch(payload: null);

    public void Dispatch(IVantrelWrapper? payload)
    {
        Initialize();
        OnDispatch?.Invoke();
        emitter.EmitResponse(payload);
    }
}

/// <summary>Not used by the game.</summary>
public static class BaseDispatcherExtensions
{
    /// <summary>Calls Dispatch on all dispatchers that haven't been destroyed.</summary>
    public static void Dispatch(this IReadOnlyList<BaseDispatcher?>? dispatchers, IVantrelWrapper? payload)
    {
        for (int i = 0; i < dispatchers?.Count; i++)
            if (dispatchers[i] is { IsDestroyed: false } dispatcher) dispatcher.Dispatch(payload);
    }
}
