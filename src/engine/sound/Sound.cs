namespace Vell.Engine;

/// <summary>
/// The sound of a world. Mixes clips into float samples, through the groups of their mixers. An output pulls these on a thread of its own.
/// Without one, time advances with the frames, and sounds end when they would have ended.
/// </summary>
public sealed class Sound : IDisposable
{
    public const int SampleRate = 44100;

    /// <summary>
    /// The number of audio frames, each with a left and a right sample, that are mixed at once. Changes by the game are audible from the next
    /// block on.
    /// </summary>
    internal const int Block = 256;

    /// <summary>How many copies of a short effect play at once, and the time between their starts: 40 ms, in samples.</summary>
    const int MaxCopies = 3;
    const int CopyDistance = SampleRate * 40 / 1000;

    // Used by the game's thread.
    readonly List<Voice> voices = [], started = [];

    /// <summary>The time of the latest <see cref="Update"/>, in samples.</summary>
    long frameTime;

    /// <summary>The fraction of a sample by which the frames' time is ahead of <see cref="Time"/>.</summary>
    double timeRemainder;

    // Passed between the threads under the gate, which is only held for as long as it takes to go through the lists.
    readonly Lock gate = new();
    readonly List<Voice> entering = [];

    // Used by the thread that mixes.
    readonly Lock mixing = new();
    readonly List<Voice> playing = [];
    readonly float[] scratch = new float[Voice.ScratchLength];
    readonly Limiter limiter = new();

    /// <summary>The mixer of sounds without a group. The sums of all other mixers are added to its master group, too.</summary>
    readonly AudioMixer defaultMixer = new(new());
    readonly List<AudioMixer> mixers = [];
    long time;
    volatile DecodingThread? decoding;
    volatile bool paused;

    /// <summary>Raised once when a clip's file turns out to be corrupt, on the game's thread.</summary>
    public event Action<AudioClip, Exception>? OnClipFailed;

    /// <summary>Whether time advances with the frames. False while an output pulls the mix, because its samples are the clock then.</summary>
    public bool AdvancesWithFrames { get; set; } = true;

    /// <summary>Whether all sounds are silent and keep their position, while the player has put the game away.</summary>
    public bool Paused { get => paused; set => paused = value; }

    /// <summary>The time since the start, in samples.</summary>
    public long Time => Volatile.Read(ref time);

    /// <summary>Every sound that hasn't ended, in the order in which they were started.</summary>
    public IReadOnlyList<Voice> Voices => voices;

    /// <summary>Registers a mixer. Playing a sound on one of its groups does so, too.</summary>
    public void RegisterMixer(AudioMixer mixer)
    {
        if (mixer == defaultMixer || mixers.Contains(mixer)) return;
        lock (mixing) mixers.Add(mixer);
    }

    /// <summary>
    /// Starts a clip with this frame. All clips started in one frame count from the same sample, so a loop that is delayed by the length of
    /// its intro follows it without a gap or an overlap.
    /// </summary>
    /// <param name="delay">In seconds, rounded to samples.</param>
    public Voice Play(AudioClip clip, AudioMixerGroup? group = null, float delay = 0) =>
        Start(new(clip, group ?? defaultMixer.Master, (long)Math.Round(Math.Max(0, delay) * (double)SampleRate)));

    /// <summary>
    /// Starts a short effect. Copies of the same clip start a small distance apart, and their number is limited: if too many start at once,
    /// the last ones are left out and null is returned; a later one replaces the oldest.
    /// </summary>
    public Voice? PlayOneShot(AudioClip clip, AudioMixerGroup? group = null)
    {
        int copies = 0;
        long start = frameTime;
        Voice? oldest = null;
        foreach (var voice in voices)
        {
            if (voice.Clip != clip || voice.CopyStart is not { } other || !voice.IsAlive) continue;
            copies++;
            oldest ??= voice;
            start = Math.Max(start, other + CopyDistance);
        }
        if (copies >= MaxCopies)
        {
            if (start - frameTime > (MaxCopies - 1) * CopyDistance) return null;
            oldest!.Stop();
        }
        return Start(new(clip, group ?? defaultMixer.Master, start - frameTime) { CopyStart = start });
    }

    /// <summary>Hands this frame's changes to the mix. Call it once a frame, with the real time since the last call.</summary>
    public void Update(double seconds)
    {
        ReportFailures();
        DropEnded();
        foreach (var mixer in mixers) mixer.Advance(seconds);
        lock (gate)
        {
            foreach (var mixer in mixers) mixer.UpdateTargets();
            defaultMixer.UpdateTargets();
            foreach (var voice in voices) voice.Publish();
            if (AdvancesWithFrames || decoding is not { } thread || started.TrueForAll(static v => v.IsPrepared)) entering.AddRange(started);
            else thread.Prepare([.. started]);
        }
        started.Clear();
        if (AdvancesWithFrames) Skip(seconds);
        frameTime = Time;
    }

    /// <summary>Mixes the next samples, left and right interleaved, between -1 and 1. Allocates nothing.</summary>
    public void Mix(Span<float> output)
    {
        while (output.Length > 0)
        {
            int frames = Math.Min(Block, output.Length / 2);
            lock (mixing) MixBlock(output[..(frames * 2)]);
            output = output[(frames * 2)..];
        }
    }

    public void Dispose()
    {
        decoding?.Dispose();
        foreach (var voice in voices) voice.Stream?.Dispose();
        voices.Clear();
        playing.Clear();
    }

    /// <summary>Decodes clips in the background from now on. Without this, they are decoded by the thread that needs the samples.</summary>
    internal void DecodeInBackground() => decoding ??= new(this);

    /// <summary>Adds voices to the mix, all with the same block. Can be called on any thread.</summary>
    internal void AddToMix(Voice[] newVoices)
    {
        lock (gate) entering.AddRange(newVoices);
    }

    internal void CollectStreams(List<ClipStream> streams)
    {
        streams.Clear();
        lock (gate)
            foreach (var voice in playing)
                if (voice.Stream is { } stream) streams.Add(stream);
    }

    Voice Start(Voice voice)
    {
        RegisterMixer(voice.Group.Mixer);
        voices.Add(voice);
        started.Add(voice);
        return voice;
    }

    void ReportFailures()
    {
        for (int i = 0; i < voices.Count; i++)
        {
            var clip = voices[i].Clip;
            if (Interlocked.Exchange(ref clip.Failure, null) is { } failure) OnClipFailed?.Invoke(clip, failure);
        }
    }

    void DropEnded() => voices.RemoveAll(static voice =>
    {
        if (voice.Ended) voice.Stream?.Dispose();
        return voice.Ended;
    });

    void MixBlock(Span<float> output)
    {
        var sum = defaultMixer.Master;
        // Fades out before everything is silent. The next update sets the volume again.
        if (paused) sum.Target = 0;
        if (paused && sum.Gain == 0)
        {
            output.Clear();
            return;
        }
        int frames = output.Length / 2;
        TakeEntering();
        sum.Clear(frames);
        foreach (var mixer in mixers) mixer.Clear(frames);
        foreach (var voice in playing)
            if (!voice.Mix(frames, scratch)) voice.MarkEnded();
        foreach (var mixer in mixers) mixer.Finish(frames, sum);
        sum.Finish(frames, output: null);
        limiter.Run(sum.Samples.AsSpan(0, frames * 2), output);
        Volatile.Write(ref time, time + frames);
    }

    void TakeEntering()
    {
        lock (gate)
        {
            playing.RemoveAll(static v => v.Ended);
            playing.AddRange(entering);
            entering.Clear();
            foreach (var voice in playing) voice.TakePublished();
        }
    }

    /// <summary>Advances the time without mixing anything.</summary>
    void Skip(double seconds)
    {
        timeRemainder += seconds * SampleRate;
        long frames = (long)timeRemainder;
        timeRemainder -= frames;
        lock (mixing)
        {
            TakeEntering();
            foreach (var voice in playing)
                if (!voice.Skip(frames)) voice.MarkEnded();
            Volatile.Write(ref time, time + frames);
        }
    }
}
