using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// Texts by key that outlive a run. A change is in the file when <see cref="Set"/> returns, whole or not at all. What the disk does never
/// stops the caller: then the change lasts for this run.
/// </summary>
public sealed class Preferences
{
    readonly string file;
    readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);

    /// <summary>A file that could not be opened is not lost: another run may read it, so this one leaves it alone.</summary>
    readonly bool isUnreadable;

    public Preferences(string file)
    {
        this.file = file;
        try
        {
            Read();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isUnreadable = true;
            Log.Current.Warning($"'{file}' can't be read: {error.Message}");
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
        if (isUnreadable) return;
        try
        {
            Write();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Current.Warning($"'{file}' can't be written: {error.Message}");
        }
    }

    void Read()
    {
        if (!File.Exists(file)) return;
        try
        {
            foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? []) values[key] = value;
        }
        catch (JsonException)
        {
            // Kept for whoever wants to rescue something.
            File.Move(file, file + ".broken", overwrite: true);
        }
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
