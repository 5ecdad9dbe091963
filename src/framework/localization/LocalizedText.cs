using Kestra.Vantrel;

namespace Vell.Framework.Localization;

/// <summary>Shows a text in the player's language in a label. The characters "\n" in the text become a line break.</summary>
public sealed class LocalizedText : VantrelInitializableBehaviour
{
    [Authored] public Label text = null!;
    [Authored] public LocalizedTextCategory category;
    [Authored] public string localizedID = "";

    [InjectOptional] readonly LocalizationHelper? localizationHelper;

    protected override void Initialized()
    {
        if (localizationHelper != null) text.Text = localizationHelper.GetLocalizedString(localizedID, category.ToString()).Replace("\\n", "\n");
    }
}
