/*
 * Checks that a faulty gift code is reported with an error that names the culprit. One test hands
 * finished options to GameContent.Load, which judges the code and its gifts, and the other lets
 * ServerOptions.Read judge the names and values of settings.
 */
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.Logging.Abstractions;
using Vell.Server.Content;

namespace Vell.Server.Tests.Content;

public class CodeTests
{
    /// <summary>
    /// The first two rows bring 5 gems, so it is the code itself that is refused: it has 11 or 6
    /// characters, while SUMMER24 has 8.
    /// </summary>
    [Theory]
    [InlineData("HOLIDAY2026", 5, "", "HOLIDAY2026")]
    [InlineData("GIFT24", 5, "", "GIFT24")]
    [InlineData("SUMMER24", 5, "brick", "brick")]
    [InlineData("SUMMER24", 0, "", "SUMMER24 brings nothing")]
    [InlineData("SUMMER24", -5, "", "SUMMER24 brings nothing")]
    public async Task A_code_that_nobody_could_redeem_is_refused_at_the_start(string code, int gems, string lootBox, string named)
    {
        var options = new ServerOptions { Codes = new() { [code] = new() { PremiumCurrency = gems, LootBoxes = lootBox == "" ? [] : [lootBox] } } };

        var mistake = await Assert.ThrowsAsync<InvalidOperationException>(() => GameContent.Load(options, "", NullLogger.Instance));

        Assert.Contains(named, mistake.Message);
    }

    [Theory]
    [InlineData("premiumCurrency", "50", true)]
    [InlineData("PremiumCurency", "50", false)]
    [InlineData("PremiumCurrency", "many", false)]
    [InlineData("LootBoxes", "crystal_common", false)]
    public void A_mistyped_setting_of_a_code_is_named(string setting, string value, bool isRight)
    {
        // The second setting gives the code a valid loot box, so only the tested setting can be at
        // fault.
        var settings = new ConfigurationBuilder().AddInMemoryCollection([new($"Codes:SUMMER24:{setting}", value), new("Codes:SUMMER24:LootBoxes:0", "crystal_common")]).Build();

        if (isRight) Assert.Equal(50, ServerOptions.Read(settings).Codes["SUMMER24"].PremiumCurrency);
        else Assert.Contains(setting, Assert.Throws<InvalidOperationException>(() => ServerOptions.Read(settings)).Message);
    }
}
