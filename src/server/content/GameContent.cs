/*
 * Builds the rules and the live content from one shared World. Load first creates the rules, then
 * checks all configured codes against them, and only then creates the LiveContent, which packs the
 * bundles. An invalid code therefore fails the task before anything is packed.
 */
using Microsoft.Extensions.Logging;
using Vell.Engine;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Server.Changes;
using Vell.Server.Rules;

namespace Vell.Server.Content;

/// <summary>The game content that the server needs. It is loaded once on a separate thread and never changes after that.</summary>
sealed record GameContent(GameRules Rules, LiveContent Live)
{
    public static Task<GameContent> Load(ServerOptions options, string bundleFolder, ILogger logger) => Task.Factory.StartNew(() =>
    {
        using var world = new World { Resources = new(ContentFolder.Default) { LoadsOnlyData = true } };
        // Must be attached before the rules are created, so that problems while loading them reach
        // the server's log. Ordinary messages are left out.
        world.Log.OnEntry += entry =>
        {
            if (entry.Type != LogType.Log) logger.LogWarning(entry.Error, "{Text}", entry.Text);
        };
        var rules = new GameRules(world);
        foreach (var (code, reward) in options.Codes) CheckCode(rules, code, reward);
        // An environment's bundles depend neither on its address, so a placeholder will do, nor on the base of the keys for encrypted messages.
        var environments = new VellOnlineEndpointCollection(new(new("https://localhost"), options.KeyBase));
        var environment = options.ForDevelopers ? environments.SandboxEndpoint : environments.ProductionEndpoint;
        return new GameContent(rules, new(world.Resources, environment, bundleFolder));
    }, TaskCreationOptions.LongRunning);

    /// <summary>
    /// Throws at the first problem, which whoever awaits the task of Load gets to see. Needs the
    /// finished rules to look up loot boxes.
    /// </summary>
    static void CheckCode(GameRules rules, string code, RedeemableCode reward)
    {
        if (!GameCodeRedeemInterface.Codes.IsCodeValid(code))
            throw new InvalidOperationException($"The code '{code}' is invalid: codes have {GameCodeRedeemInterface.Codes.MinCodeLength} to "
                + $"{GameCodeRedeemInterface.Codes.MaxCodeLength} of the characters {GameCodeRedeemInterface.Codes.CharacterWhiteList}");
        // One kind of reward is enough: a code with one loot box and no currency passes. A
        // negative amount is refused even if the code gives something else.
        if (reward is { BasicCurrency: 0, PremiumCurrency: 0, LootBoxes.Count: 0 } or { BasicCurrency: < 0 } or { PremiumCurrency: < 0 })
            throw new InvalidOperationException($"The code '{code}' must give a positive amount of {nameof(reward.BasicCurrency)} or {nameof(reward.PremiumCurrency)}, or {nameof(reward.LootBoxes)}");
        if (reward.LootBoxes.Find(box => !rules.HasLootBox(box)) is { } box)
            throw new InvalidOperationException($"The code '{code}' has an unknown loot box '{box}': valid is each _baseID in content/ScriptableObjects/BaseLoot");
    }
}
