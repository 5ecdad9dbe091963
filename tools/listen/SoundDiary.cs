using Vell.Engine;
using Vell.SoundRenderer;

namespace Vell.Listen;

/// <summary>Prints when each sound begins, how loud it is, and which sounds were cut short.</summary>
sealed class SoundDiary(Sound sound, AudioMixer mixer)
{
    /// <summary>How much of its end a sound may lack without counting as cut short, as times are only known to the frame.</summary>
    const float MaxMissingSeconds = .05f;

    /// <summary>When each sound that is playing began. A voice plays one sound once.</summary>
    readonly Dictionary<Voice, float> startTimes = [];

    /// <summary>How often each sound was played.</summary>
    readonly Dictionary<string, int> counts = [];
    readonly List<Voice> ended = [];
    readonly List<float> allSamples = [];

    /// <summary>Prints what has begun or ended since the last call.</summary>
    /// <param name="samples">What was heard since then, with the left and the right channel in turn.</param>
    public void Write(float time, ReadOnlySpan<float> samples)
    {
        allSamples.AddRange(samples);
        foreach (var voice in startTimes.Keys)
            if (!voice.IsAlive) ended.Add(voice);
        foreach (var voice in ended)
        {
            startTimes.Remove(voice, out float start);
            float missingSeconds = voice.Clip.Length / voice.Pitch - (time - start);
            if (!voice.Loop && missingSeconds > MaxMissingSeconds) PrintEvent(time, $"  {GetName(voice)} is cut off {missingSeconds:0.00} s before its end");
            if (voice.Loop) PrintEvent(time, $"  {GetName(voice)} ends after {time - start:0.0} s");
        }
        ended.Clear();
        foreach (var voice in sound.Voices)
        {
            if (!voice.IsAlive || !startTimes.TryAdd(voice, time)) continue;
            counts[GetName(voice)] = counts.GetValueOrDefault(GetName(voice)) + 1;
            string pitch = voice.Pitch == 1 ? "" : $" at {voice.Pitch:0.00}";
            PrintEvent(time, $"{GetName(voice)}{pitch}, {voice.Group.Name} {Decibels.FromGain(voice.Volume):0.#} dB{(voice.Loop ? ", loops" : "")}");
        }
    }

    public void PrintSummary()
    {
        Console.WriteLine("\nHow often each sound was played");
        foreach (var (name, count) in counts.OrderByDescending(static entry => entry.Value)) Console.WriteLine($"{count,5}  {name}");
        const int SecondsPerPart = 5;
        Console.WriteLine($"\nLoudness of each {SecondsPerPart} s, and of the whole file");
        for (int second = 0; second * Sound.SampleRate * WaveFile.Channels < allSamples.Count; second += SecondsPerPart) PrintLoudness($"from {second} s", GetPart(second, SecondsPerPart));
        PrintLoudness("all", GetPart(0, seconds: int.MaxValue));
    }

    static void PrintLoudness(string name, Stereo part) =>
        Console.WriteLine($"{name,10}: {Level.GetIntegratedLoudness(part):0.0} LUFS, peak {Decibels.FromGain(part.Peak()):0.0} dB");

    /// <summary>Returns what was heard in a number of seconds, or as many of them as were recorded.</summary>
    Stereo GetPart(int firstSecond, int seconds)
    {
        int start = firstSecond * Sound.SampleRate;
        var part = new Stereo((int)Math.Min(allSamples.Count / WaveFile.Channels - start, (long)seconds * Sound.SampleRate));
        for (int i = 0; i < part.Length; i++) (part.Left[i], part.Right[i]) = (allSamples[(start + i) * WaveFile.Channels], allSamples[(start + i) * WaveFile.Channels + 1]);
        return part;
    }

    void PrintEvent(float time, string text)
    {
        string levels = string.Join(' ', mixer.Groups.Select(group => $"{Decibels.FromGain(group.Level),4:0}"));
        Console.WriteLine($"{time,7:0.00}  {levels}  {text}");
    }

    static string GetName(Voice voice) => Path.GetFileName(voice.Clip.Name);
}
