namespace Kestra.Vantrel.Util.Lenses;

/// <summary>Runs an action on request. While batches are open, it waits until the last one ends, and then runs only once.</summary>
public class DisposableActionUtility(Action? delegateFunc)
{
    public readonly Action? OnCleanDelegate = delegateFunc;

    bool isDirty;

    /// <summary>The number of open batches.</summary>
    int disposeCount;

    public DisposableActionBatcher CreateDisposable()
    {
        IncrementDisposeCount();
        return new(this);
    }

    /// <summary>Opens a batch that <see cref="DecrementDisposeCount"/> must end.</summary>
    public void IncrementDisposeCount() => disposeCount++;

    /// <summary>Requests the action.</summary>
    public void SetDirty()
    {
        if (disposeCount < 1) OnCleanDelegate?.Invoke();
        else isDirty = true;
    }

    public void DecrementDisposeCount()
    {
        if (disposeCount-- != 1 || !isDirty) return;
        isDirty = false;
        OnCleanDelegate?.Invoke();
    }

    /// <summary>An open batch. Disposing it again has no effect.</summary>
    public sealed class DisposableActionBatcher(DisposableActionUtility parent) : IDisposable
    {
        public DisposableActionUtility? Parent { get; private set; } = parent;
        public bool IsDisposed { get; private set; }

        public void Dispose()
        {
            if (IsDisposed) return;
            IsDisposed = true;
            Parent?.DecrementDisposeCount();
            Parent = null;
        }
    }
}
