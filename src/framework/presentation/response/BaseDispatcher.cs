using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>
/// Announces that something happened. What follows is whatever responders, segment creators and filters sit on the same object, in
/// their order there.
/// </summary>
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
    /// <summary>Dispatches all that are still there.</summary>
    public static void Dispatch(this IReadOnlyList<BaseDispatcher?>? dispatchers, IVantrelWrapper? wrapper)
    {
        for (int i = 0; i < dispatchers?.Count; i++)
            if (dispatchers[i] is { IsDestroyed: false } dispatcher) dispatcher.Dispatch(wrapper);
    }
}
