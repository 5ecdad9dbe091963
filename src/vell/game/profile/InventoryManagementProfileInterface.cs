/*
 * Turns the dismissal of one owned alien or hero into a removal item and a gem credit on the same
 * request. Both methods look the instance up first, and for an unknown id they log an error and
 * leave team and request untouched.
 */
namespace Vell.Game.Profile;

/// <summary>Sells aliens and heroes for gems. They leave the team at once; all other changes are added to a request, which the caller sends.</summary>
public sealed class InventoryManagementProfileInterface(
    IReadableInventory inventory, ProfileInterface profileInterface, GameConstantsScriptable gameConstants)
{
    public void DismissTork(GameProfileModificationRequest request, string instanceId)
    {
        if (inventory.GetAlien(instanceId) is not { } alien)
        {
            Snitch.LogError($"Tried to dismiss tork: {instanceId} but does not exist!");
            return;
        }
        // Going through ProfileInterface records the team change, so the next SendRequest sends
        // the new team ahead of the removal.
        profileInterface.UnequipAlien(instanceId);
        request.AddItem(new ProfileRequestItemRemoveAlien(instanceId));
        // Only the star tier counts, not the level: at 10 gems per tier, a tier 3 alien brings 30.
        int price = alien.Progress.StarTier.Current * gameConstants.EconomyScriptable.DismissalTorkPremiumCurrencyPerStarTier;
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, price);
    }

    public void DismissCharacter(GameProfileModificationRequest request, string instanceId)
    {
        if (inventory.GetCharacter(instanceId) is not { } hero)
        {
            Snitch.LogError($"Tried to dismiss character: {instanceId} but does not exist!");
            return;
        }
        profileInterface.UnequipCharacter(instanceId);
        request.AddItem(new ProfileRequestItemRemoveCharacter(instanceId));
        int price = hero.Progress.StarTier.Current * gameConstants.EconomyScriptable.DismissalCharacterPremiumCurrencyPerStarTier;
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, price);
    }
}
