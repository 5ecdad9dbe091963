namespace Kestra.Vantrel.Util.Lenses;

/// <summary>A lens with a value that its owner can change. The code that creates the lens may set the two delegates.</summary>
public class MutableLens<T> : Lens, IMutableDestructibleLens<T>
{
    public delegate void UpdateCallback(T oldValue, MutableLens<T> lens);

    /// <summary>Called after the data changed.</summary>
    public UpdateCallback? UpdateDelegate;

    /// <summary>Called by every <see cref="Finish"/>, even if the lens is already finished, but not by <see cref="Lens.Dispose()"/>.</summary>
    public Action<MutableLens<T>>? FinishDelegate;

    public T Data { get; private set; } = default!;

    public void SetData(T data)
    {
        if (EqualityComparer<T>.Default.Equals(Data, data)) return;
        var oldValue = Data;
        Data = data;
        UpdateDelegate?.Invoke(oldValue, this);
    }

    public override void Finish()
    {
        base.Finish();
        FinishDelegate?.Invoke(this);
    }
}
