/*
 * Lets callers fetch the texts of an item by passing the item itself. Each method picks one text
 * id from it and hands this to GetContent, which searches a single category.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Model;

/// <summary>Looks up the texts of collectable items.</summary>
static class ContentTexts
{
    /// <summary>
    /// The category is the name of the enum member as a string, so renaming the member would change
    /// where texts are looked up.
    /// </summary>
    public static string GetContent(this LocalizationHelper texts, string key) =>
        texts.GetLocalizedString(key, nameof(LocalizedTextCategory.content));

    public static string GetName(this LocalizationHelper texts, ILocalizedUIItemResource item) => texts.GetContent(item.LocalizedNameID);

    public static string GetDescription(this LocalizationHelper texts, ILocalizedUIItemResource item) =>
        texts.GetContent(item.LocalizedDescriptionID);

    public static string GetTitle(this LocalizationHelper texts, ILocalizedUIItemResource item) => texts.GetContent(item.LocalizedTitleID);
}
