namespace Vell.Engine;

/// <summary>
/// All that a world lets hear: mixes clips through the groups of their mixers into float samples. An output pulls them on a thread of its own;
/// without one, time passes with the frames and sounds end when they would have ended.
/// </summary>
public sealed class Sound : IDisposable
{
    public const int SampleRate = 44100;

    /// <summary>Frames mixed at once; what the game changes is heard from the next block on.</summary>
    internal const int Block = 256;

    const int MostCopies = 3;
    const int CopyDistance = SampleRate * 40 / 1000;

    // The game's side.
    readonly List<Voice> voices = [], started = [];
    long frameTime;
    double leftOver;

    // Passed on under the gate, which is never held for more than a look through the lists.
    readonly Lock gate = new();
    readonly List<Voice> entering = [];

    // The mix's side.
    readonly Lock mixing = new();
    readonly List<Voice> playing = [];
    readonly float[] scratch = new float[Voice.ScratchLength];
    readonly Limiter limiter = new();
    readonly AudioMixer direct = new(new());
    readonly List<AudioMixer> mixers = [];
    long time;
    volatile DecodingThread? decoding;
    volatile bool paused;

    /// <summary>A clip's file turned out to be broken; told once, on the game's thread.</summary>
    public event Action<AudioClip, Exception>? OnClipFailed;

    /// <summary>False while somebody pulls the mix: then its samples are the clock.</summary>
    public bool MovesWithFrames { get; set; } = true;

    /// <summary>Everything holds its place in silence, for as long as the player has put the game away.</summary>
    public bool Paused { get => paused; set => paused = value; }

    /// <summary>Samples since the start.</summary>
    public long Time => Volatile.Read(ref time);

    /// <summary>Every sound that has not ended, in the order of their starts.</summary>
    public IReadOnlyList<Voice> Voices => voices;

    /// <summary>Takes up a mixer. Playing on one of its groups does so too.</summary>
    public void Use(AudioMixer mixer)
    {
        if (mixer == direct || mixers.Contains(mixer)) return;
        lock (mixing) mixers.Add(mixer);
    }

    /// <summary>
    /// Starts a clip with this frame. Clips started in one frame share one zero point, so a loop that is delayed by its intro's length follows
    /// it without a gap or an overlap.
    /// </summary>
    /// <param name="delay">In seconds, rounded to samples.</param>
    public Voice Play(AudioClip clip, AudioMixerGroup? group = null, float delay = 0) =>
        Start(new(clip, group ?? direct.Master, (long)Math.Round(Math.Max(0, delay) * (double)SampleRate)));

    /// <summary>
    /// Starts a short effect. Copies of one clip keep a small distance and never pile up: of too many at once the last are left out (null),
    /// and a later one takes the place of the oldest.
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
        if (copies >= MostCopies)
        {
            if (start - frameTime > (MostCopies - 1) * CopyDistance) return null;
            oldest!.Stop();
        }
        return Start(new(clip, group ?? direct.Master, start - frameTime) { CopyStart = start });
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
            direct.UpdateTargets();
            foreach (var voice in voices) voice.Publish();
            if (MovesWithFrames || decoding is not { } thread || started.TrueForAll(static v => v.IsPrepared)) entering.AddRange(started);
            else thread.Prepare([.. started]);
        }
        started.Clear();
        if (MovesWithFrames) Skip(seconds);
        frameTime = Time;
    }

    /// <summary>The next samples, left and right in turn, never beyond 1. Allocates nothing.</summary>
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

    /// <summary>From now on clips are decoded in the background. Without this, whoever needs samples decodes them.</summary>
    internal void DecodeInBackground() => decoding ??= new(this);

    internal void Enter(Voice[] together)
    {
        lock (gate) entering.AddRange(together);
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
        Use(voice.Group.Mixer);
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
        var sum = direct.Master;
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
            if (!voice.Mix(frames, scratch)) voice.End();
        foreach (var mixer in mixers) mixer.Finish(frames, sum);
        sum.Finish(frames, null);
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

    void Skip(double seconds)
    {
        leftOver += seconds * SampleRate;
        long frames = (long)leftOver;
        leftOver -= frames;
        lock (mixing)
        {
            TakeEntering();
            foreach (var voice in playing)
                if (!voice.Skip(frames)) voice.End();
            Volatile.Write(ref time, time + frames);
        }
    }
}
