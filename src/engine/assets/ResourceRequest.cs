namespace Vell.Engine;

/// <summary>An asynchronous load, which completes at the start of the next frame.</summary>
public abstract class ResourceRequest : EngineOperation
{
    /// <summary>The loaded object. Null while loading, or if there is none at the path.</summary>
    public abstract object? Found { get; }

    /// <summary>All loaded objects. Empty while loading.</summary>
    public abstract IReadOnlyList<object> FoundObjects { get; }
}

/// <inheritdoc/>
public sealed class ResourceRequest<T> : ResourceRequest where T : class
{
    internal ResourceRequest(Func<IReadOnlyList<T>> load) => World.Current.Post(() =>
    {
        Exception? error = null;
        try
        {
            Assets = load();
        }
        catch (Exception exception)
        {
            error = exception;
        }
        Finish(error);
    });

    /// <inheritdoc cref="ResourceRequest.Found"/>
    public T? Asset => Assets.Count > 0 ? Assets[0] : null;

    /// <inheritdoc cref="ResourceRequest.FoundObjects"/>
    public IReadOnlyList<T> Assets { get; private set; } = [];
    public override object? Found => Asset;
    public override IReadOnlyList<object> FoundObjects => Assets;
}
