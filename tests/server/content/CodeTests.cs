using Microsoft.Extensions.Logging.Abstractions;
using Vell.Server.Content;

namespace Vell.Server.Tests.Content;

public class CodeTests
{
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
}
