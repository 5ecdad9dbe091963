namespace Vell.Engine;

/// <summary>A load that is over at the start of the next frame.</summary>
public abstract class ResourceRequest : EngineOperation
{
    /// <summary>Null while it loads, and when there is none at the path.</summary>
    public abstract object? Found { get; }

    /// <summary>Everything that was asked for; empty while it loads.</summary>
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
        catch (Exception slip)
        {
            error = slip;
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
