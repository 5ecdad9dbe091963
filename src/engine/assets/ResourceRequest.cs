namespace Vell.Engine;

/// <summary>A load that is over at the start of the next frame.</summary>
public abstract class ResourceRequest : EngineOperation
{
    /// <summary>Null while it loads, and when there is none at the path.</summary>
    public abstract object? Found { get; }
}

/// <inheritdoc/>
public sealed class ResourceRequest<T> : ResourceRequest where T : class
{
    /// <inheritdoc cref="ResourceRequest.Found"/>
    public T? Asset { get; internal set; }
    public override object? Found => Asset;
}
