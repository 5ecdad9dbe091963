namespace Vell.SoundRenderer;

/// <summary>One line of a recipe: a kind and its "key=value" settings.</summary>
public sealed class Layer
{
    public readonly string Kind, Source;
    readonly Dictionary<string, string> settings = [];
    readonly Dictionary<string, Curve> curves = [];

    public Layer(string line)
    {
        Source = line.Trim();
        var words = Source.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Kind = words[0];
        foreach (var w in words.Skip(1))
        {
            int eq = w.IndexOf('=');
            if (eq < 1)
                throw new FormatException($"'{w}' is not key=value in: {Source}");
            settings.Add(w[..eq], w[(eq + 1)..]);
            if (!Known.Contains(w[..eq]))
                throw new FormatException($"unknown setting '{w[..eq]}' in: {Source}");
        }
        foreach (var (k, v) in settings)
            if ((char.IsDigit(v[0]) || v[0] is '.' or '-') && !v.EndsWith("hz") && !v.Contains(',')) curves[k] = new Curve(v);
    }

    static readonly HashSet<string> Known =
    [
        .. ("at v p notes step fade len a d s r bend glide vib pan wide x wave voices spread pw fm fmi lp lpk hp bp q " +
            "room tail loud loop drive trem set bright color dust vowels size growl breath use damp pick vel").Split(' '),
    ];

    public bool Has(string key) => settings.ContainsKey(key);
    public string Text(string key, string fallback) => settings.GetValueOrDefault(key, fallback);
    public double Number(string key, double fallback) => curves.TryGetValue(key, out var c) ? c.At(0) : fallback;
    public Curve? Curve(string key) => curves.GetValueOrDefault(key);
    public double[] List(string key) =>
        settings.TryGetValue(key, out var v) ? [.. v.Split(':', ',').Select(SoundRenderer.Curve.Number)] : [];
}
