using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>
/// Writes a save file in the background, so that no frame waits for the disk. If several saves are waiting, only the latest is written. A failed
/// save is retried before the next load and when the program ends, unless a newer one has replaced it.
/// </summary>
sealed class SaveFileQueue
{
    /// <summary>
    /// The queues by file path. They are static, because a game that restarts in the same process must find the previous game's unwritten data.
    /// </summary>
    static readonly ConcurrentDictionary<string, SaveFileQueue> queues = new();

    readonly object gate = new();
    MutableByteBuffer pendingData = new(initialCapacity: 1 << 10);
    MutableByteBuffer dataBeingWritten = new(initialCapacity: 1 << 10);

    /// <summary>Writes the pending data. Null if no save is waiting.</summary>
    Action<IByteBuffer>? write;
    bool isRunning;

    /// <summary>Stored in a field, because a registration ends when it is garbage-collected. After the handler, the signal ends the program as usual.</summary>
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

    /// <summary>Waits until everything is written. A save that failed before is tried once more.</summary>
    public void Complete()
    {
        lock (gate)
        {
            Start();
            while (isRunning) Monitor.Wait(gate);
        }
    }

    /// <summary>Discards data that isn't written yet.</summary>
    public void Drop()
    {
        lock (gate)
        {
            write = null;
            while (isRunning) Monitor.Wait(gate);
            // If the running save has failed in the meantime, it is waiting again for a retry.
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
        while (TakeNextWrite() is { } nextWrite)
        {
            try
            {
                nextWrite(dataBeingWritten);
            }
            catch (Exception)
            {
                if (!TryDiscard(nextWrite)) return;
            }
        }
    }

    Action<IByteBuffer>? TakeNextWrite()
    {
        lock (gate)
        {
            var nextWrite = write;
            write = null;
            if (nextWrite == null) Stop();
            else (pendingData, dataBeingWritten) = (dataBeingWritten, pendingData);
            return nextWrite;
        }
    }

    /// <summary>Returns false and keeps the failed save for later, or returns true if a newer one is waiting that can be written at once.</summary>
    bool TryDiscard(Action<IByteBuffer> failedWrite)
    {
        lock (gate)
        {
            if (write != null) return true;
            write = failedWrite;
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
