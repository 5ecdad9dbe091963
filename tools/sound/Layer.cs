namespace Vell.SoundRenderer;

/// <summary>One line of a recipe: a kind and its "key=value" settings. recipes/HOWTO.md explains all of them.</summary>
public sealed class Layer
{
    public readonly string Kind, Source;
    readonly Dictionary<string, string> settings = [];

    /// <summary>The settings that are numbers, which may change over time.</summary>
    readonly Dictionary<string, Curve> curves = [];

    public Layer(string line)
    {
        Source = line.Trim();
        var words = Source.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Kind = words[0];
        foreach (var word in words.Skip(1))
        {
            int separator = word.IndexOf('=');
            if (separator < 1)
                throw new FormatException($"'{word}' is not key=value in: {Source}");
            settings.Add(word[..separator], word[(separator + 1)..]);
            if (!Known.Contains(word[..separator]))
                throw new FormatException($"unknown setting '{word[..separator]}' in: {Source}");
        }
        // Notes can begin with a digit, too, as in "440hz", and lists of them contain commas.
        foreach (var (key, value) in settings)
            if ((char.IsDigit(value[0]) || value[0] is '.' or '-') && !value.EndsWith("hz") && !value.Contains(',')) curves[key] = new Curve(value);
    }

    static readonly HashSet<string> Known =
    [
        .. ("at v p notes step fade len a d s r bend glide vib pan wide x wave voices spread pw fm fmi lp lpk hp bp q " +
            "room tail loud loop drive trem set bright color dust vowels size growl breath use damp pick vel").Split(' '),
    ];

    public bool Has(string key) => settings.ContainsKey(key);
    public string Text(string key, string fallback) => settings.GetValueOrDefault(key, fallback);
    public double Number(string key, double fallback) => curves.TryGetValue(key, out var curve) ? curve.At(time: 0) : fallback;
    public Curve? Curve(string key) => curves.GetValueOrDefault(key);

    /// <summary>Returns the numbers of a setting such as "5:.2:.3". Empty if it isn't set.</summary>
    public double[] List(string key) =>
        settings.TryGetValue(key, out var value) ? [.. value.Split(':', ',').Select(SoundRenderer.Curve.ParseNumber)] : [];
}
