using System.Xml.Linq;
using Vell.Framework.Localization;

namespace Vell.App;

/// <summary>The texts as they are written, for what is shown before the services that know them are there, or when they fail.</summary>
static class StartTexts
{
    public static XDocument Read(World world, LocalizationLanguageProvider language) =>
        XDocument.Parse(world.Resources.Load<TextResource>($"Localization/{language.Language}/Strings").Text);
}
