using Microsoft.Extensions.Logging.Abstractions;
using Vell.Server.Content;

namespace Vell.Server.Tests.Content;

public class CodeTests
{
    [Theory]
    [InlineData("HOLIDAY2026", "", "HOLIDAY2026")]
    [InlineData("GIFT24", "", "GIFT24")]
    [InlineData("SUMMER24", "brick", "brick")]
    public async Task A_code_that_nobody_could_redeem_is_refused_at_the_start(string code, string lootBox, string named)
    {
        var options = new ServerOptions { Codes = new() { [code] = new() { LootBoxes = lootBox == "" ? [] : [lootBox] } } };

        var mistake = await Assert.ThrowsAsync<InvalidOperationException>(() => GameContent.Load(options, "", NullLogger.Instance));

        Assert.Contains(named, mistake.Message);
    }
}
