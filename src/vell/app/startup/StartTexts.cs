using System.Xml.Linq;
using Vell.Framework.Localization;

namespace Vell.App;

/// <summary>Reads the text files directly, for messages that are shown before the text services exist or when these have failed.</summary>
static class StartTexts
{
    public static XDocument Read(World world, LocalizationLanguageProvider language) =>
        XDocument.Parse(world.Resources.Load<TextResource>($"Localization/{language.Language}/Strings").Text);
}
