/*
 * Writes the premium and the basic price of every alien level to the log once, when the component
 * starts.
 */
namespace Vell.App.Debug;

/// <summary>Logs what the levels of aliens cost.</summary>
public sealed class DebugEconomyScan : Component
{
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    protected override void Start()
    {
        var economy = gameConstants.EconomyScriptable;
        // Goes up to and including the highest level of the top star tier: a maximum of 3 gives
        // six lines.
        for (int level = 1; level <= gameConstants.GetMaxAlienLevel(gameConstants.MaxTorkStarTier); level++)
        {
            World.Log.Write($"Level up cost (premium) at lvl{level}: {economy.GetPremiumCurrencyLevelUpCost(level)}");
            World.Log.Write($"Level up cost (basic) at lvl{level}: {economy.GetBasicCurrencyLevelUpCost(level)}");
        }
    }
}
