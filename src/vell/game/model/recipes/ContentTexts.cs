using Vell.Framework.Localization;

namespace Vell.Game.Model;

/// <summary>The texts of things that can be collected.</summary>
static class ContentTexts
{
    public static string GetContent(this LocalizationHelper texts, string key) =>
        texts.GetLocalizedString(key, nameof(LocalizedTextCategory.content));

    public static string GetName(this LocalizationHelper texts, ILocalizedUIItemResource of) => texts.GetContent(of.LocalizedNameID);

    public static string GetDescription(this LocalizationHelper texts, ILocalizedUIItemResource of) =>
        texts.GetContent(of.LocalizedDescriptionID);

    public static string GetTitle(this LocalizationHelper texts, ILocalizedUIItemResource of) => texts.GetContent(of.LocalizedTitleID);
}
