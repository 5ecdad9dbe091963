using System.Text.RegularExpressions;
using Kestra.Vantrel;

namespace Vell.Framework.Localization;

/// <summary>
/// Shows a long text in which all matches of a pattern are replaced by texts in the player's language. The groups "id" and "category" of the
/// pattern contain the key and its category.
/// </summary>
public sealed class LocalizedRegexMatchedText : VantrelInitializableBehaviour
{
    [Authored] public Label Text = null!;
    [Authored] public TextResource TextSource = null!;
    [Authored] public string Pattern = "";

    [Inject] readonly LocalizationService LocalizationService = null!;

    protected override void Initialized() => Text.Text = Regex.Replace(TextSource.Text, Pattern,
        match => LocalizationService.GetLocalizedString(match.Groups["id"].Value, match.Groups["category"].Value));
}
