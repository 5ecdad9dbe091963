namespace Vell.SoundRenderer;

/// <summary>One line of a recipe: a kind and its "key=value" settings. recipes/HOWTO.md explains all of them.</summary>
public sealed class Layer
{
    public readonly string Kind;
    readonly Dictionary<string, string> settings;

    /// <summary>The settings that are numbers, which may change over time.</summary>
    readonly Dictionary<string, Curve> curves = [];

    public Layer(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Kind = words[0];
        // Effect reads the settings of a whole effect as a layer of the kind "head".
        if (Kind != "head") CheckValue("layer", Kind, ["osc", "modal", "pluck", "noise", "voice", "use"]);
        settings = ReadSettings(words.Skip(1), Known);
        foreach (var (key, value) in settings)
            switch (key)
            {
                case "p" or "notes":
                    foreach (string note in value.Split(',')) Pitch.Parse(note);
                    break;
                case "wave": CheckValue(key, value, ["sine", "tri", "saw", "pulse"]); break;
                case "color": CheckValue(key, value, ["white", "pink"]); break;
                case "set" when Kind == "modal": CheckValue(key, value, Synth.Bodies); break;
                case "set": break;
                case "vowels":
                    foreach (string vowel in value.Split('>')) CheckValue(key, vowel.Split(':')[0], Synth.VowelNames);
                    break;
                case "vib" or "trem" or "growl": List(key); break;
                default: curves[key] = new Curve(value); break;
            }
        if (Kind == "use" && !Has("set")) throw new FormatException("needs set= with the name of an instrument");
    }

    static readonly string[] Known =
        ("at v p notes step fade len a d s r bend glide vib pan wide x wave voices spread pw fm fmi lp lpk hp bp q " +
        "room tail loud loop drive trem set bright color dust vowels size growl breath damp pick vel").Split(' ');

    /// <summary>Reads settings such as "pan=.2".</summary>
    public static Dictionary<string, string> ReadSettings(IEnumerable<string> words, string[] knownNames)
    {
        var settings = new Dictionary<string, string>();
        foreach (string word in words)
        {
            if (word.Split('=') is not [var name, var value] || value == "") throw new FormatException($"'{word}' must be a setting with its value, such as pan=.2");
            if (!knownNames.Contains(name)) throw new FormatException($"unknown setting '{name}', see recipes/HOWTO.md");
            if (!settings.TryAdd(name, value)) throw new FormatException($"'{name}' appears twice");
        }
        return settings;
    }

    /// <summary>Throws an error that lists the valid values, unless the value is one of them.</summary>
    static void CheckValue(string name, string value, IEnumerable<string> validValues)
    {
        if (!validValues.Contains(value)) throw new FormatException($"unknown {name} '{value}', must be one of: {string.Join(' ', validValues)}");
    }

    public bool Has(string key) => settings.ContainsKey(key);
    public string Text(string key, string fallback) => settings.GetValueOrDefault(key, fallback);
    public double Number(string key, double fallback) => curves.TryGetValue(key, out var curve) ? curve.At(time: 0) : fallback;
    public Curve? Curve(string key) => curves.GetValueOrDefault(key);

    /// <summary>Returns the numbers of a setting such as "5:.2:.3". Empty if it isn't set.</summary>
    public double[] List(string key) =>
        settings.TryGetValue(key, out var value) ? [.. value.Split(':', ',').Select(SoundRenderer.Curve.ParseNumber)] : [];
}
