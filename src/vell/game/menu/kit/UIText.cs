using Vell.Framework.Localization;

namespace Vell.Game.Menu;

/// <summary>A text on a screen. With a category it's a text key, which is shown in the player's language; otherwise it's shown as it is.</summary>
public readonly record struct UIText(string Text, LocalizedTextCategory? Category = null)
{
    public static implicit operator UIText(string text) => new(text);

    public static UIText Menu(string key) => new(key, LocalizedTextCategory.menu);
    public static UIText Shop(string key) => new(key, LocalizedTextCategory.shop);
    public static UIText Combat(string key) => new(key, LocalizedTextCategory.combat);
    public static UIText Online(string key) => new(key, LocalizedTextCategory.online);
    public static UIText General(string key) => new(key, LocalizedTextCategory.general);
    public static UIText Content(string key) => new(key, LocalizedTextCategory.content);

    public string Localize(LocalizationHelper texts) => Category is { } category ? texts.GetLocalizedString(Text, category.ToString()) : Text;
}

/// <summary>The engine's text builders for texts in the player's language.</summary>
public static class UITextBuilders
{
    public static Label Text(this TemplateNode node, UIText words, TextStyle style, TextAlign align = TextAlign.Center) =>
        WidgetBuilders.Text(node, "", style, align).SetWords(words);

    public static Label Paragraph(this TemplateNode node, UIText words, TextStyle style, TextAlign align = TextAlign.Center) =>
        WidgetBuilders.Paragraph(node, "", style, align).SetWords(words);

    static Label SetWords(this Label label, UIText words)
    {
        if (words.Category is not { } category) label.Text = words.Text;
        else label.Object.Add<LocalizedText>(text => (text.text, text.category, text.localizedID) = (label, category, words.Text));
        return label;
    }
}
