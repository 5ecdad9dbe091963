/*
 * Checks how the device's language determines the game's language, culture and date format, and
 * that the built-in texts of a language can be loaded. The tests construct the language services
 * by hand instead of starting a game.
 */
using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Tests.App;

public sealed class LanguageTests : IDisposable
{
    /// <summary>
    /// Initializers run in the order of the fields, so this is read before the world below exists.
    /// xUnit creates a new instance for each case.
    /// </summary>
    readonly CultureInfo previousCulture = CultureInfo.CurrentUICulture;

    // The language provider needs a current world, whose culture it sets.
    readonly TestWorld world = new();

    public void Dispose()
    {
        world.Dispose();
        // Restored last, so that nothing done while the world is disposed can replace it.
        CultureInfo.CurrentUICulture = previousCulture;
    }

    [Theory]
    [InlineData("es-AR", "es-MX", "es-MX", DateFormatOptions.DAY)]
    [InlineData("ko-KR", "ko", "ko", DateFormatOptions.YEAR)]
    // There is no French translation.
    [InlineData("fr-FR", "en", "en-US", DateFormatOptions.MONTH)]
    public void The_language_of_the_device_decides_the_game_language_and_the_date_format(
        string deviceCulture, string expectedLanguage, string expectedCulture, DateFormatOptions expectedFirstDatePart)
    {
        // Has to precede the provider, which gets no language service here and so depends on this
        // culture.
        CultureInfo.CurrentUICulture = new(deviceCulture);
        var provider = new LocalizationLanguageProvider(new VellLanguageMapper());
        var cultures = new CultureCodeService(provider);

        Assert.Equal(expectedLanguage, provider.Language);
        Assert.Equal(expectedCulture, cultures.CultureCode.Name);
        // The format follows the game's language: for fr-FR the month comes first, as in en-US,
        // although French dates begin with the day.
        Assert.Equal(expectedFirstDatePart, cultures.GetLongDateFormat()[0]);
    }

    [Fact]
    public void The_built_in_texts_of_the_chosen_language_are_loaded()
    {
        var mapper = new VellLanguageMapper();
        var provider = new LocalizationLanguageProvider(mapper, new OverriddenSystemLanguageService(DeviceLanguage.Italian, mapper));
        var parser = new GeneralLocalizationXMLParser();
        // The constructor loads the texts into the parser.
        _ = new ResourcesXMLDocProvider(parser, new LocalizationMapper("Localization"), provider);

        Assert.Equal("it", provider.Language);
        Assert.True(parser.TryGetAttributeForKey(out string? speaker, "char_id", "brann_begin_a_01", "dialogue"));
        Assert.Equal("brann", speaker);
    }
}
