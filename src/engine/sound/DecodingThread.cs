using System.Collections.Concurrent;

namespace Vell.Engine;

/// <summary>Decodes away from both the game and the mix: new clips before they enter, long ones ahead of where they play.</summary>
sealed class DecodingThread : IDisposable
{
    readonly Sound sound;
    readonly Thread thread;
    readonly ConcurrentQueue<Voice[]> waiting = new();
    readonly AutoResetEvent wake = new(false);
    readonly List<ClipStream> streams = [];
    volatile bool stopping;

    public DecodingThread(Sound sound)
    {
        this.sound = sound;
        thread = new(Run) { Name = "Sound decoding", IsBackground = true };
        thread.Start();
    }

    /// <summary>Prepares the voices and then lets them into the mix together.</summary>
    public void Prepare(Voice[] together)
    {
        waiting.Enqueue(together);
        wake.Set();
    }

    public void Dispose()
    {
        stopping = true;
        wake.Set();
        thread.Join();
        wake.Dispose();
    }

    void Run()
    {
        while (!stopping)
        {
            while (waiting.TryDequeue(out var together))
            {
                foreach (var voice in together) voice.Prepare();
                sound.Enter(together);
            }
            sound.CollectStreams(streams);
            while (FillOnce() && waiting.IsEmpty && !stopping) { }
            if (waiting.IsEmpty) wake.WaitOne(50);
        }
    }

    bool FillOnce()
    {
        bool any = false;
        foreach (var stream in streams) any |= stream.Fill();
        return any;
    }
}
