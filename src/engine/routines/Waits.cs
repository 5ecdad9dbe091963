namespace Vell.Engine;

/// <summary>Something that a coroutine can yield. <see cref="KeepWaiting"/> is checked at once and then once per frame, until it is false.</summary>
public interface IWait
{
    bool KeepWaiting { get; }
}

/// <summary>A wait for seconds of game time, which stands still while the time scale is 0.</summary>
public readonly record struct WaitSeconds(float Seconds);

/// <summary>A wait for seconds of real time, whatever the time scale.</summary>
public readonly record struct WaitRealSeconds(float Seconds);

/// <summary>A wait until this frame has been drawn.</summary>
public sealed class WaitForEndOfFrame
{
    public static readonly WaitForEndOfFrame Instance = new();
}

/// <summary>A wait until the next fixed step is over.</summary>
public sealed class WaitForFixedStep
{
    public static readonly WaitForFixedStep Instance = new();
}

/// <summary>A wait until the test returns true.</summary>
public sealed class WaitUntil(Func<bool> test) : IWait
{
    public bool KeepWaiting => !test();
}

/// <summary>
/// An engine operation that isn't complete at once, such as loading. Coroutines can yield it. Scenes are loaded and unloaded at the end of
/// a frame, so that coroutines continue in the next one.
/// </summary>
public class EngineOperation : IWait
{
    public bool IsDone { get; private set; }

    /// <summary>Between 0 and 0.9 while loading, and 1 when everything is in place.</summary>
    public float Progress { get; internal set; }
    public Exception? Error { get; private set; }
    public event Action? OnDone;

    bool IWait.KeepWaiting => !IsDone;

    internal void Finish(Exception? error = null)
    {
        if (IsDone) return;
        Error = error;
        Progress = 1;
        IsDone = true;
        OnDone?.Invoke();
    }
}
