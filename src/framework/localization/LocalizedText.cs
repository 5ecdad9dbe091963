using Kestra.Vantrel;

namespace Vell.Framework.Localization;

/// <summary>Puts one text in the player's language into a label. "\n" written out in it is a line break.</summary>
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
