using System.Collections.Concurrent;

namespace Vell.Engine;

/// <summary>
/// A thread that decodes sounds, so that neither the game nor the mixing has to wait: new clips before they start, long ones ahead of their
/// position.
/// </summary>
sealed class DecodingThread : IDisposable
{
    readonly Sound sound;
    readonly Thread thread;
    readonly ConcurrentQueue<Voice[]> waitingVoices = new();
    readonly AutoResetEvent wake = new(false);
    readonly List<ClipStream> streams = [];
    volatile bool stopping;

    public DecodingThread(Sound sound)
    {
        this.sound = sound;
        thread = new(Run) { Name = "Sound decoding", IsBackground = true };
        thread.Start();
    }

    /// <summary>Decodes what the voices need first, and then adds them to the mix together.</summary>
    public void Prepare(Voice[] voices)
    {
        waitingVoices.Enqueue(voices);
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
            while (waitingVoices.TryDequeue(out var voices))
            {
                foreach (var voice in voices) voice.Prepare();
                sound.AddToMix(voices);
            }
            sound.CollectStreams(streams);
            while (FillStreams() && waitingVoices.IsEmpty && !stopping) { }
            // Looks after the streams again in time, even if no new voices wake the thread: their buffers last longer than 50 ms.
            if (waitingVoices.IsEmpty) wake.WaitOne(50);
        }
    }

    /// <summary>Decodes one piece for each stream. Returns false if all buffers are full.</summary>
    bool FillStreams()
    {
        bool hasFilled = false;
        foreach (var stream in streams) hasFilled |= stream.Fill();
        return hasFilled;
    }
}
