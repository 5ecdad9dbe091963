using System.Text.Json;

namespace Vell.Engine;

/// <summary>Texts by key that outlive a run. A change is in the file when <see cref="Set"/> returns, whole or not at all.</summary>
public sealed class Preferences
{
    readonly string file;
    readonly SortedDictionary<string, string> values;

    public Preferences(string file)
    {
        this.file = file;
        try
        {
            values = File.Exists(file) ? new(JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? [], StringComparer.Ordinal) : new(StringComparer.Ordinal);
        }
        catch (JsonException)
        {
            // Kept for whoever wants to rescue something.
            File.Move(file, file + ".broken", overwrite: true);
            values = new(StringComparer.Ordinal);
        }
    }

    /// <summary>Empty when nothing is stored.</summary>
    public string Get(string key) => values.GetValueOrDefault(key, "");

    /// <summary>An empty text removes the key.</summary>
    public void Set(string key, string value)
    {
        if (Get(key) == value) return;
        if (value.Length > 0) values[key] = value;
        else values.Remove(key);
        Write();
    }

    void Write()
    {
        string next = file + ".new";
        using (var stream = new FileStream(next, FileMode.Create, FileAccess.Write))
        {
            JsonSerializer.Serialize(stream, values);
            stream.Flush(flushToDisk: true);
        }
        File.Move(next, file, overwrite: true);
    }
}
