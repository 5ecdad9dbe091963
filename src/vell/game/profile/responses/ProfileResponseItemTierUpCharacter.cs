/*
 * Raises a character to the tier and level from the response and reports it.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemTierUpCharacter(Inventory inventory) : ProfileResponseItemTierUp
{
    public override void ApplyLocalChanges()
    {
        inventory.UpgradeCharacter(InstanceID!, NewTier);
        inventory.SetCharacterLevel(InstanceID!, NewLevel);
    }

    /// <summary>
    /// The event is given the new tier but not the new level. Without the character there is none.
    /// </summary>
    public override IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        inventory.GetCharacter(InstanceID) is { } hero
            ? creator.CreateCharacterEvent(EconItemType.ReceivedCharacterTierUp, hero, NewTier)
            : null;
}
