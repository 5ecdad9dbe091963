using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>
/// Writes one save file in the background, so that no frame waits for the disk. Of several saves that wait only the last is written.
/// One that fails is kept and tried again with the next save, before the next load, and when the program ends.
/// </summary>
sealed class SaveFileQueue
{
    /// <summary>By path: a game that starts again in the same process must find what the one before it handed over.</summary>
    static readonly ConcurrentDictionary<string, SaveFileQueue> queues = new();

    readonly object gate = new();
    MutableByteBuffer pendingData = new(1 << 10);
    MutableByteBuffer dataBeingWritten = new(1 << 10);
    Action<IByteBuffer>? write;
    bool isRunning;

    /// <summary>Kept, because a registration ends with its object. After it the signal ends the program as ever.</summary>
    static readonly PosixSignalRegistration[] signalRegistrations = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT, PosixSignal.SIGQUIT }
        .Select(signal => PosixSignalRegistration.Create(signal, static _ => CompleteAll()))];

    static SaveFileQueue()
    {
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => CompleteAll();
        AppDomain.CurrentDomain.UnhandledException += static (_, _) => CompleteAll();
    }

    public static SaveFileQueue Of(string filePath) => queues.GetOrAdd(Path.GetFullPath(filePath), static _ => new());

    /// <summary>Copies the data and returns; the action runs on another thread, and again if it throws.</summary>
    public void Add(IByteBuffer data, Action<IByteBuffer> write)
    {
        lock (gate)
        {
            pendingData.Clear();
            pendingData.Write(data.GetAllBytes().AsSpan(0, data.LengthOfData));
            this.write = write;
            Start();
        }
    }

    /// <summary>Waits until everything is written, with one more try for what failed before.</summary>
    public void Complete()
    {
        lock (gate)
        {
            Start();
            while (isRunning) Monitor.Wait(gate);
        }
    }

    /// <summary>Forgets what is not written yet.</summary>
    public void Drop()
    {
        lock (gate)
        {
            write = null;
            while (isRunning) Monitor.Wait(gate);
            write = null;
        }
    }

    static void CompleteAll()
    {
        foreach (var queue in queues.Values) queue.Complete();
    }

    void Start()
    {
        if (isRunning || write == null) return;
        isRunning = true;
        ThreadPool.UnsafeQueueUserWorkItem(static queue => queue.Run(), this, preferLocal: false);
    }

    void Run()
    {
        while (Take() is { } next)
        {
            try
            {
                next(dataBeingWritten);
            }
            catch (Exception)
            {
                if (!TryDiscard(next)) return;
            }
        }
    }

    Action<IByteBuffer>? Take()
    {
        lock (gate)
        {
            var next = write;
            write = null;
            if (next == null) Stop();
            else (pendingData, dataBeingWritten) = (dataBeingWritten, pendingData);
            return next;
        }
    }

    /// <summary>Keeps the failed save for later, unless a newer one has come that can be tried at once.</summary>
    bool TryDiscard(Action<IByteBuffer> failed)
    {
        lock (gate)
        {
            if (write != null) return true;
            write = failed;
            (pendingData, dataBeingWritten) = (dataBeingWritten, pendingData);
            Stop();
            return false;
        }
    }

    void Stop()
    {
        isRunning = false;
        Monitor.PulseAll(gate);
    }
}
