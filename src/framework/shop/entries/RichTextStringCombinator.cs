using R3;

namespace Kestra.Vantrel;

/// <param name="Style">The rich text style. Null or empty for none.</param>
/// <param name="Priority">The highest comes first.</param>
public readonly record struct RichTextStringCombinatorEntry(Label? TextField, string? Style = null, int Priority = 0);

/// <summary>Combines several observable texts in one label, each on its own line. Empty texts are left out.</summary>
public sealed class RichTextStringCombinator
{
    readonly OrderedDictionary<Label, List<(int Priority, Observable<string?> Text)>> values = [];

    public void Append(Label? txt, Observable<string>? str, string? style = null, int priority = 0) => Append(new(txt, style, priority), str);

    /// <summary>A label without any text is emptied.</summary>
    public void Append(RichTextStringCombinatorEntry entry, Observable<string>? str)
    {
        if (entry.TextField is not { } label) return;
        if (!values.TryGetValue(label, out var texts)) values.Add(label, texts = []);
        if (str == null) return;
        var text = str.Select(static text => (string?)text).DistinctUntilChanged();
        if (!string.IsNullOrEmpty(entry.Style))
            text = text.Select(text => string.IsNullOrEmpty(text) ? text : $"<style=\"{entry.Style}\">{text}</style>");
        // CombineLatest waits for a value of each text, so one that ends without any counts as empty.
        texts.Add((entry.Priority, text.DefaultIfEmpty("")));
    }

    /// <summary>Updates the labels until the returned object is disposed of.</summary>
    public IDisposable SubscribeAll()
    {
        var subscriptions = new List<IDisposable>();
        foreach (var (label, texts) in values)
        {
            if (texts.Count == 0) label.Text = "";
            else subscriptions.Add(Observable.CombineLatest(texts.OrderByDescending(static text => text.Priority).Select(static text => text.Text))
                .Subscribe(lines => label.Text = string.Join('\n', lines.Where(static line => !string.IsNullOrEmpty(line)))));
        }
        return Disposable.Combine([.. subscriptions]);
    }

    public void Clear() => values.Clear();
}
