/*
 * Collects one job per sound under a key such as "music/NAME" or "effects/NAME", then runs the
 * wanted ones in parallel. Instruments and effects are read before that, so a mistake in them ends
 * the run before anything is rendered. A score is read only within its own job, so a mistake there
 * costs just that piece. The exit code is 2 for wrong usage, 1 if anything failed and 0 otherwise.
 */
using System.Collections.Concurrent;
using Vell.SoundRenderer;

// Renders all sounds of the game from tools/sound/recipes into content/audio.
//   dotnet run -c Release                 everything
//   dotnet run -c Release -- match tile   only files whose names contain one of the words
// Needs oggenc (Debian: apt install vorbis-tools).
// --wav DIR also writes WAV files into that folder, for analysis with other tools.
var wantedNames = args.ToList();
string? wavFolder = null;
int option = wantedNames.IndexOf("--wav");
// A "--wav" without a folder after it stays in the list, and the check for a leading '-' then
// shows the usage.
if (option >= 0 && option < wantedNames.Count - 1)
{
    wavFolder = wantedNames[option + 1];
    wantedNames.RemoveRange(option, count: 2);
    Directory.CreateDirectory(wavFolder);
}

if (wantedNames.Exists(name => name.StartsWith('-')))
{
    Console.Error.WriteLine("""
        Usage: dotnet run -c Release -- [--wav FOLDER] [NAME ...]
        Renders all sounds, or those whose names contain one of the words.
        --wav FOLDER   also write WAV files into FOLDER
        """);
    return 2;
}
if (!Files.HasEncoder()) return Fail("oggenc is missing: install the package vorbis-tools");

string? root = Directory.GetCurrentDirectory();
// Climbs from the current folder to the one with Vell.slnx, two levels up from tools/sound. Above
// the topmost folder the parent is null, which ends the search.
while (!File.Exists(Path.Combine(root, "Vell.slnx")))
    if ((root = Path.GetDirectoryName(root)) == null) return Fail("Run this in the folder tools/sound");
string recipes = Path.Combine(root, "tools/sound/recipes"), output = Path.Combine(root, "content/audio");
Directory.CreateDirectory(Path.Combine(output, "effects"));
Directory.CreateDirectory(Path.Combine(output, "music"));

var instruments = new Dictionary<string, Effect>();
// The actions run only after the instruments are loaded, so music can be added before that.
var jobs = new Dictionary<string, Action>();
foreach (string path in Directory.GetFiles(Path.Combine(recipes, "music"), "*.txt").Order())
    jobs.Add("music/" + Path.GetFileNameWithoutExtension(path), () => RenderMusic(path));
// Holds the path being read at any moment, so that the error message below names the right one.
string file = Path.Combine(recipes, "instruments.txt");
try
{
    instruments = Effect.Load(file).ToDictionary(instrument => instrument.Name);
    foreach (string path in Directory.GetFiles(Path.Combine(recipes, "effects"), "*.txt").Order())
        foreach (var effect in Effect.Load(file = path))
            if (!jobs.TryAdd("effects/" + effect.Name, () => Save("effects", effect.Name, effect.Render(GetInstrument), channels: 1)))
                throw new FormatException($"[{effect.Name}] is also in another file");
}
catch (FormatException error)
{
    return Fail($"{Path.GetRelativePath(recipes, file)}: {error.Message}");
}
// Words are compared with the whole key, so "music/" selects all music. A single word without a
// match stops the run.
if (wantedNames.Find(wanted => !jobs.Keys.Any(name => name.Contains(wanted))) is { } unknownName)
    return Fail($"No sound in recipes/effects/*.txt or recipes/music/*.txt has '{unknownName}' in its name. Names have no extension");

if (wantedNames.Count > 0) Console.WriteLine($"Rendering all sounds with '{string.Join("' or '", wantedNames)}' in their names");
int failures = 0;
// Without buffering, each thread takes one sound at a time. Long ones would otherwise wait behind each other on one thread.
var oneByOne = Partitioner.Create(jobs.Where(job => wantedNames.Count == 0 || wantedNames.Exists(job.Key.Contains)), EnumerablePartitionerOptions.NoBuffering);
Parallel.ForEach(oneByOne, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) }, job =>
{
    try
    {
        job.Value();
    }
    catch (Exception error)
    {
        // Several threads may fail at the same time, so a plain ++ could lose counts. Catching
        // here lets the other sounds continue.
        Interlocked.Increment(ref failures);
        Console.Error.WriteLine($"{job.Key}: {(error is FormatException or IOException ? error.Message : error)}");
    }
});
return failures > 0 ? 1 : 0;

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 1;
}

// Jobs call this from several threads at once, so the dictionary must not change once they run.
IReadOnlyList<Layer> GetInstrument(string name) =>
    instruments.TryGetValue(name, out var instrument) ? instrument.Layers : throw new FormatException($"instrument '{name}' is missing in instruments.txt");

void RenderMusic(string path)
{
    var score = new Score(path);
    var (intro, main) = ScoreRenderer.Render(score, GetInstrument);
    if (intro != null) Save("music", score.Name + "_intro", intro, channels: 2);
    Save("music", score.Name + (score.Loop.Count > 0 ? "_loop" : ""), main, channels: 2);
    // Rendering fills this list, so it is read afterwards. A section played in both intro and loop
    // reports its passages twice, hence Distinct.
    foreach (string passage in score.PassagesToCheck.Distinct()) Console.WriteLine($"  check music/{score.Name}: {passage}");
}

void Save(string folder, string name, Stereo sound, int channels)
{
    Files.WriteOgg(Path.Combine(output, folder, name + ".ogg"), sound, channels);
    if (wavFolder != null) Files.WriteWav(File.Create(Path.Combine(wavFolder, name + ".wav")), sound, channels);
    double loudness = channels == 1 ? Level.GetMomentaryLoudness(sound) : Level.GetIntegratedLoudness(sound);
    Console.WriteLine($"{name,-34} {sound.Length / (double)Dsp.SampleRate,7:0.00} s {loudness,6:0.0} LUFS  peak {Dsp.Decibels(sound.Peak()),5:0.0} dB");
}
