/*
 * Removes a character from the inventory and reports it as spent, through the steps of the base
 * class.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveCharacter(Inventory inventory) : ProfileResponseItemRemoval<IInventoryCharacterInstance>
{
    protected override IInventoryCharacterInstance? Find(string instanceID) => inventory.GetCharacter(instanceID);
    protected override void Delete(string instanceID) => inventory.DeleteCharacter(instanceID);
    /// <summary>
    /// The instance was remembered before the deletion. Unlike for aliens, only the star tier is
    /// passed separately.
    /// </summary>
    protected override IAnalyticsEvent CreateEvent(ITransactionalAnalyticsEventCreator creator, IInventoryCharacterInstance item) =>
        creator.CreateCharacterEvent(EconItemType.SpentCharacter, item, item.Progress.StarTier.Current);
}
