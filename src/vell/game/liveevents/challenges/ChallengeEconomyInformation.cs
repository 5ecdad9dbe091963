using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

public enum EconomyInformationEvent
{
    LootOpened,
    TorkLevelUp,
    AddLootBox,
}

/// <summary>What a change of the profile did.</summary>
public sealed class ChallengeEconomyInformation : ChallengeInformation
{
    /// <summary>One entry for each time.</summary>
    public List<EconomyInformationEvent> EconomyInformationEvents { get; } = [];
    public ProfileModificationReason ModificationReason { get; set; }
    public int BasicCurrencyDelta { get; set; }
    public int PremiumCurrencyDelta { get; set; }
    public bool HasInfo => EconomyInformationEvents.Count > 0;
}
