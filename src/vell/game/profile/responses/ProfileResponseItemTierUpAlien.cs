/*
 * Raises an alien to the tier and level from the response and reports it.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemTierUpAlien(Inventory inventory) : ProfileResponseItemTierUp
{
    public override void ApplyLocalChanges()
    {
        inventory.UpgradeAlien(InstanceID!, NewTier);
        inventory.SetAlienLevel(InstanceID!, NewLevel);
    }

    /// <summary>
    /// Tier and level come from the response, but XP from the inventory. Without the alien there is
    /// no event.
    /// </summary>
    public override IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        inventory.GetAlien(InstanceID) is { } alien
            ? creator.CreateAlienEvent(EconItemType.ReceivedAlienTierUp, alien, NewTier, NewLevel, alien.Progress.XP.Current)
            : null;
}
