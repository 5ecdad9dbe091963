namespace Vell.Engine;

/// <summary>Something a routine can yield: asked at once and then once a frame, until it no longer keeps waiting.</summary>
public interface IWait
{
    bool KeepWaiting { get; }
}

/// <summary>Seconds of game time: it stands still while the time scale is 0.</summary>
public readonly record struct WaitSeconds(float Seconds);

/// <summary>Seconds of real time, whatever the time scale.</summary>
public readonly record struct WaitRealSeconds(float Seconds);

/// <summary>After everything of this frame was drawn.</summary>
public sealed class WaitForEndOfFrame
{
    public static readonly WaitForEndOfFrame Instance = new();
}

/// <summary>After the next fixed step.</summary>
public sealed class WaitForFixedStep
{
    public static readonly WaitForFixedStep Instance = new();
}

/// <summary>Goes on once the test answers true.</summary>
public sealed class WaitUntil(Func<bool> test) : IWait
{
    public bool KeepWaiting => !test();
}

/// <summary>Work of the engine that takes frames: loading, unloading. Finished at the end of a frame; routines go on in the next.</summary>
public class EngineOperation : IWait
{
    public bool IsDone { get; private set; }

    /// <summary>0 to 0.9 while loading, 1 when everything is in place.</summary>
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
