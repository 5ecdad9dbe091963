namespace Kestra.Vantrel.Util.Lenses;

/// <summary>An influence on shared state that is in force until its holder finishes it.</summary>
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

/// <summary>What managers of lenses with a value hand out.</summary>
public interface IMutableDestructibleLens<T> : IMutableLens<T>, IDestructibleLens<T>;
