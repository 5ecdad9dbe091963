namespace Vell.Engine;

/// <summary>A load that is over at the start of the next frame.</summary>
public sealed class ResourceRequest<T> : EngineOperation where T : class
{
    /// <summary>Null while it loads, and when there is none at the path.</summary>
    public T? Asset { get; internal set; }
}
