/*
 * Builds one ChallengeEconomyInformation per request from its reason, its two currency deltas and
 * the items it holds; ChallengeProfileRequirements then filters it by reason and counts its
 * events.
 */
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>Translates a profile change into the events that challenges count.</summary>
public sealed class ProfileChallengeInfoCreator
{
    public ChallengeEconomyInformation ParseAndCreateChallengeInfo(GameProfileModificationRequest request)
    {
        var info = new ChallengeEconomyInformation
        {
            ModificationReason = request.Reason,
            BasicCurrencyDelta = request.GetCurrencyDelta(CurrencyType.BasicCurrency),
            PremiumCurrencyDelta = request.GetCurrencyDelta(CurrencyType.PremiumCurrency),
        };
        Add<ProfileRequestItemOpenLootBox>(EconomyInformationEvent.LootOpened);
        Add<ProfileRequestItemLevelUpAlien>(EconomyInformationEvent.TorkLevelUp);
        Add<ProfileRequestItemAddLootBox>(EconomyInformationEvent.AddLootBox);
        return info;

        // Adds one event per item: a request with three ProfileRequestItemOpenLootBox items yields
        // LootOpened three times, so it counts as three.
        void Add<TItem>(EconomyInformationEvent economyEvent) where TItem : class, IGameProfileModRequestItem =>
            info.EconomyInformationEvents.AddRange(request.Items.EnumerateAll<TItem>().Select(_ => economyEvent));
    }
}
