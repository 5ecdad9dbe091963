using Vell.Engine;
using Vell.SoundRenderer;

namespace Vell.Listen;

/// <summary>Prints when each sound begins, how loud it is, and which sounds were cut short.</summary>
sealed class SoundDiary(Sound sound, AudioMixer mixer)
{
    const float Tolerance = .05f;

    readonly Dictionary<Voice, float> playing = [];
    readonly Dictionary<string, int> counts = [];
    readonly List<Voice> ended = [];
    readonly List<float> allSamples = [];

    public void Write(float time, ReadOnlySpan<float> samples)
    {
        allSamples.AddRange(samples);
        foreach (var voice in playing.Keys)
            if (!voice.IsAlive) ended.Add(voice);
        foreach (var voice in ended)
        {
            playing.Remove(voice, out float start);
            float missing = voice.Clip.Length / voice.Pitch - (time - start);
            if (!voice.Loop && missing > Tolerance) PrintEvent(time, $"  {Name(voice)} is cut {missing:0.00} s before its end");
            if (voice.Loop) PrintEvent(time, $"  {Name(voice)} ends after {time - start:0.0} s");
        }
        ended.Clear();
        foreach (var voice in sound.Voices)
        {
            if (!voice.IsAlive || !playing.TryAdd(voice, time)) continue;
            counts[Name(voice)] = counts.GetValueOrDefault(Name(voice)) + 1;
            string pitch = voice.Pitch == 1 ? "" : $" at {voice.Pitch:0.00}";
            PrintEvent(time, $"{Name(voice)}{pitch}, {voice.Group.Name} {Decibels.FromGain(voice.Volume):0.#} dB{(voice.Loop ? ", loops" : "")}");
        }
    }

    public void Conclude()
    {
        Console.WriteLine();
        foreach (var (name, count) in counts.OrderByDescending(static entry => entry.Value)) Console.WriteLine($"{count,5}  {name}");
        Console.WriteLine();
        const int SecondsPerPart = 5;
        for (int second = 0; second * Sound.SampleRate * 2 < allSamples.Count; second += SecondsPerPart) PrintLoudness($"from {second} s", Slice(second, SecondsPerPart));
        PrintLoudness("all", Slice(0, allSamples.Count));
    }

    static void PrintLoudness(string name, Stereo part) =>
        Console.WriteLine($"{name,10}: {Level.Integrated(part):0.0} LUFS, peak {Decibels.FromGain(part.Peak()):0.0} dB");

    Stereo Slice(int second, int seconds)
    {
        int from = second * Sound.SampleRate;
        var part = new Stereo((int)Math.Min(allSamples.Count / 2 - from, (long)seconds * Sound.SampleRate));
        for (int i = 0; i < part.Length; i++) (part.L[i], part.R[i]) = (allSamples[(from + i) * 2], allSamples[(from + i) * 2 + 1]);
        return part;
    }

    void PrintEvent(float time, string text)
    {
        string levels = string.Join(' ', mixer.Groups.Select(group => $"{Decibels.FromGain(group.Level),4:0}"));
        Console.WriteLine($"{time,7:0.00}  {levels}  {text}");
    }

    static string Name(Voice voice) => Path.GetFileName(voice.Clip.Name);
}
