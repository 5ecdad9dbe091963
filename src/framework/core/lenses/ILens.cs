namespace Kestra.Vantrel.Util.Lenses;

/// <summary>A handle for a temporary change to shared state, such as a pause. The change lasts until the owner finishes the lens.</summary>
public interface ILens : IDisposable
{
    bool IsFinished { get; }
    void Finish();
}

/// <summary>A lens that carries a value.</summary>
public interface ILens<out T> : ILens
{
    T Data { get; }
}

public interface IMutableLens<T> : ILens<T>
{
    void SetData(T data);
}

public interface IDestructibleLens : ILens
{
    /// <summary>Runs the callback when the lens finishes, or at once when it already has.</summary>
    void Always(Action callback);
}

public interface IDestructibleLens<out T> : ILens<T>, IDestructibleLens;

/// <summary>Implemented by the lenses of a <see cref="LensManager{TLens, TData}"/>.</summary>
public interface IMutableDestructibleLens<T> : IMutableLens<T>, IDestructibleLens<T>;
