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
if (option >= 0)
{
    wavFolder = wantedNames[option + 1];
    wantedNames.RemoveRange(option, count: 2);
    Directory.CreateDirectory(wavFolder);
}

if (!Files.HasEncoder())
{
    Console.Error.WriteLine("oggenc is missing: install the package vorbis-tools");
    return 1;
}

string root = Directory.GetCurrentDirectory();
while (!File.Exists(Path.Combine(root, "Vell.slnx")))
    root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("run this inside the repository");
string recipes = Path.Combine(root, "tools/sound/recipes"), output = Path.Combine(root, "content/audio");
Directory.CreateDirectory(Path.Combine(output, "effects"));
Directory.CreateDirectory(Path.Combine(output, "music"));

var instruments = Effect.Load(Path.Combine(recipes, "instruments.txt")).ToDictionary(instrument => instrument.Name, instrument => (IReadOnlyList<Layer>)instrument.Layers);
var jobs = new List<Action>();
foreach (string path in Directory.GetFiles(Path.Combine(recipes, "music"), "*.txt").Order())
    if (IsWanted("music/" + Path.GetFileNameWithoutExtension(path))) jobs.Add(() => RenderMusic(path));
foreach (var effect in Directory.GetFiles(Path.Combine(recipes, "effects"), "*.txt").Order().SelectMany(Effect.Load))
    if (IsWanted("effects/" + effect.Name)) jobs.Add(() => Save("effects", effect.Name, effect.Render(GetInstrument), channels: 1));

int failures = 0;
// Without buffering, each thread takes one sound at a time. Long ones would otherwise wait behind each other on one thread.
var oneByOne = Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering);
Parallel.ForEach(oneByOne, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) }, job =>
{
    try
    {
        job();
    }
    catch (Exception error)
    {
        Interlocked.Increment(ref failures);
        Console.Error.WriteLine(error is FormatException ? error.Message : error.ToString());
    }
});
return failures;

bool IsWanted(string name) => wantedNames.Count == 0 || wantedNames.Any(name.Contains);

IReadOnlyList<Layer> GetInstrument(string name) =>
    instruments.TryGetValue(name, out var layers) ? layers : throw new FormatException("no instrument " + name);

void RenderMusic(string path)
{
    var score = new Score(path);
    var (intro, main) = ScoreRenderer.Render(score, GetInstrument);
    if (intro != null) Save("music", score.Name + "_intro", intro, channels: 2);
    Save("music", score.Name + (score.Loop.Count > 0 ? "_loop" : ""), main, channels: 2);
    foreach (string passage in score.PassagesToCheck.Distinct()) Console.WriteLine("  listen: " + passage);
}

void Save(string folder, string name, Stereo sound, int channels)
{
    Files.WriteOgg(Path.Combine(output, folder, name + ".ogg"), sound, channels);
    if (wavFolder != null) Files.WriteWav(File.Create(Path.Combine(wavFolder, name + ".wav")), sound, channels);
    double loudness = channels == 1 ? Level.GetMomentaryLoudness(sound) : Level.GetIntegratedLoudness(sound);
    Console.WriteLine($"{name,-34} {sound.Length / (double)Dsp.SampleRate,7:0.00} s {loudness,6:0.0} LUFS  peak {Dsp.Decibels(sound.Peak()),5:0.0} dB");
}
