/*
 * Shows the entries of a LogViewer and refills its list only when something changed. LateFrame
 * compares the viewer's version with the one last shown, takes a fresh snapshot of the entries,
 * and has the row list fill itself through Fill. Tapping a row looks up its entry in that snapshot
 * and writes the details below. Build assembles the window's prefab and connects the fields that
 * the other methods rely on.
 */
using System.Text.RegularExpressions;
using Vell.Game.Menu;

namespace Vell.Game.Services;

/// <summary>Shows the log as a list. Tapping an entry shows its full text below.</summary>
public sealed partial class LogWindow : Component
{
    public const string Template = "Prefabs/ReporterWindow";

    [Authored] internal RowList rows = null!;
    [Authored] internal Label fullText = null!;
    [Authored] internal Toggle onlyProblems = null!;

    LogEntry[] shownEntries = [];
    /// <summary>
    /// The viewer's version starts at 0 and counts up, so -1 matches none and forces a refill.
    /// </summary>
    int shownVersion = -1;

    /// <summary>
    /// LogViewer.Toggle sets this right after it creates the window, and LateFrame can't run
    /// without it.
    /// </summary>
    public LogViewer Viewer { get; set; } = null!;

    public void Clear()
    {
        // This raises the version, so the next LateFrame empties the list. The text below doesn't
        // follow the version and is emptied separately.
        Viewer.Clear();
        fullText.Text = "";
    }

    public void Close() => Object.SetActive(false);

    /// <summary>
    /// Switching the filter doesn't change the viewer's version, so the shown version is reset to
    /// make LateFrame refill the list.
    /// </summary>
    protected override void Created() => onlyProblems.OnChanged += _ => shownVersion = -1;

    protected override void LateFrame()
    {
        if (shownVersion == Viewer.Version) return;
        // The version is read before the entries. If another thread adds one in between, the
        // version differs again in the next frame and the list is refilled; in the opposite order
        // that entry could stay hidden.
        shownVersion = Viewer.Version;
        shownEntries = Viewer.GetEntries(onlyProblems.IsOn);
        // The index is looked up at the time of the tap, so a row that has been refilled since
        // opens the entry it shows now.
        rows.Show(shownEntries.Length, Fill, row => row.Get<Button>()!.OnClick += () => SetText(fullText, Describe(shownEntries[rows.IndexOf(row)])));
    }

    void Fill(SceneObject row, int index)
    {
        var label = row.GetInChildren<Label>()!;
        SetText(label, shownEntries[index].Text);
        label.Color = ColorOf(shownEntries[index].Type);
    }

    /// <summary>Messages may contain colour tags. A message with anything else that looks like markup is shown as plain text.</summary>
    static void SetText(Label label, string text)
    {
        // "<color=red>Hi</color>" leaves "Hi", so markup stays on and the text is coloured.
        // "List<int>" keeps its "<", so markup is turned off and the text appears literally,
        // without any colour tags.
        string plainText = ColourTag().Replace(text, "");
        label.Markup = !plainText.Contains('<');
        label.Text = label.Markup ? text : plainText;
    }

    [GeneratedRegex("</?color[^<>]*>")]
    private static partial Regex ColourTag();

    /// <summary>
    /// Missing parts are left out, so they don't cause blank lines.
    /// </summary>
    static string Describe(LogEntry entry) => string.Join('\n', new[] { entry.Text, entry.Error?.ToString(), entry.StackTrace }.Where(static part => part != null));

    static Color ColorOf(LogType type) => type switch
    {
        LogType.Log => Color.White,
        LogType.Warning => Palette.LightAmber,
        _ => Palette.LightCoral,
    };

    [Template(Template)]
    static void Build(TemplateNode node)
    {
        var safe = node.CanvasOverAll(ScreenLayer.Messages).Child("Safe").KeepInSafeArea();
        var panel = safe.Child("Panel").Fill(30, 60, 30, 40).Panel();
        var window = node.Add<LogWindow>();
        var style = TextStyles.Small with { Size = 28, Fill = Color.White };

        panel.Child("Title").Strip(Anchor.Top, 100, -40, 60, 400).Text("Log", TextStyles.Section, TextAlign.Left);
        panel.Child("Name").Rect(Anchor.TopRight, -330, -50, 320, 80).Text("Only problems", TextStyles.Label, TextAlign.Right);
        window.onlyProblems = panel.Child("Toggle").Rect(Anchor.TopRight, -150, -44, 156, 92).Toggle();
        panel.CloseButton().Calls.Add(window.Close);

        window.rows = panel.Child("Entries").Fill(40, 160, 40, 780).ScrollRows(6, out var content);
        var row = content.Child("Row").Rect(Anchor.Top, 0, 0, 985, 76);
        row.MakeTappable();
        var line = row.Child("Text").Fill(24, 4, 24, 10).Text("", style, TextAlign.Left);
        line.Wrap = true;
        window.rows.Row = row.Object;

        var detail = panel.Child("Entry").Strip(Anchor.Bottom, 560, 190, 40, 40).Well();
        var text = detail.Child("Text").Fill(20, 20, 20, 20).ScrollColumn(0);
        text.Object.Get<LineLayout>()!.ChildAlignment = Alignment.UpperLeft;
        window.fullText = text.Child("Whole").Paragraph("", style, TextAlign.Left);
        panel.Child("Clear").Rect(Anchor.Bottom, 0, 40, 420, 130).Button(KitColor.Violet, "Clear", size: 44).Calls.Add(window.Clear);
    }
}
