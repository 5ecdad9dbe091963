using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// A store of texts by key that is kept across runs. When <see cref="Set"/> returns, a change has been saved completely or not at all. Read
/// and write errors never stop the caller; a change that can't be saved only lasts for this run.
/// </summary>
public sealed class Preferences
{
    readonly string file;
    readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);

    /// <summary>Whether the file couldn't be opened. It is left alone then, because another run may be able to read it.</summary>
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

    /// <summary>Returns the stored text, or an empty one.</summary>
    public string Get(string key) => values.GetValueOrDefault(key, "");

    /// <summary>Stores a text. An empty one removes the key.</summary>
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
            // Keeps the corrupt file, in case something in it can be rescued.
            File.Move(file, file + ".broken", overwrite: true);
        }
    }

    void Write()
    {
        string newFile = file + ".new";
        using (var stream = new FileStream(newFile, FileMode.Create, FileAccess.Write))
        {
            JsonSerializer.Serialize(stream, values);
            stream.Flush(flushToDisk: true);
        }
        File.Move(newFile, file, overwrite: true);
    }
}
