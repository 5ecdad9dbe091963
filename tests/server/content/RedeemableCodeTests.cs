/*
 * Checks that a mistake in the configured codes stops the server with a message that helps to find
 * it. One test passes finished options to GameContent.Load, which judges the values. The other
 * sends raw settings through ServerOptions.Read, which judges names and types before any content
 * is loaded.
 */
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.Logging.Abstractions;
using Vell.Server.Content;

namespace Vell.Server.Tests.Content;

public class RedeemableCodeTests
{
    [Theory]
    // Codes contain neither O, I, 0 nor 1, because these look alike, and have at least 8 characters.
    [InlineData("HOLIDAY2026", 5, "", "HOLIDAY2026")]
    [InlineData("GIFT24", 5, "", "GIFT24")]
    // There is no such crystal.
    [InlineData("SUMMER24", 5, "brick", "brick")]
    [InlineData("SUMMER24", 0, "", "'SUMMER24' must give")]
    [InlineData("SUMMER24", -5, "", "'SUMMER24' must give")]
    public async Task A_code_that_nobody_could_redeem_is_refused_when_the_server_starts(string code, int gems, string crystal, string expectedText)
    {
        // An empty crystal becomes an empty list, so a code with 0 gems gives nothing at all. With
        // "brick" the 5 gems are fine, and only the crystal can cause the error.
        var options = new ServerOptions { Codes = new() { [code] = new() { PremiumCurrency = gems, LootBoxes = crystal == "" ? [] : [crystal] } } };

        var error = await Assert.ThrowsAsync<InvalidOperationException>(() => GameContent.Load(options, bundleFolder: "", NullLogger.Instance));

        Assert.Contains(expectedText, error.Message);
    }

    [Theory]
    // Upper and lower case don't matter.
    [InlineData("premiumCurrency", "50", true)]
    [InlineData("PremiumCurency", "50", false)]
    [InlineData("PremiumCurrency", "many", false)]
    // Must be a list, even for a single crystal.
    [InlineData("LootBoxes", "crystal_common", false)]
    public void The_error_for_a_mistyped_setting_of_a_code_names_the_setting(string setting, string value, bool isValid)
    {
        // The valid entry LootBoxes:0 is always there, so in the last case LootBoxes has both a
        // text of its own and a list below it.
        var settings = new ConfigurationBuilder().AddInMemoryCollection([new($"Codes:SUMMER24:{setting}", value), new("Codes:SUMMER24:LootBoxes:0", "crystal_common")]).Build();

        if (isValid) Assert.Equal(50, ServerOptions.Read(settings).Codes["SUMMER24"].PremiumCurrency);
        else Assert.Contains(setting, Assert.Throws<InvalidOperationException>(() => ServerOptions.Read(settings)).Message);
    }
}
