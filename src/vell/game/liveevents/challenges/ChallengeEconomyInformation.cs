using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

public enum EconomyInformationEvent
{
    LootOpened,
    TorkLevelUp,
    AddLootBox,
}

/// <summary>The economy events that a profile change caused.</summary>
public sealed class ChallengeEconomyInformation : ChallengeInformation
{
    /// <summary>Contains one entry for each occurrence.</summary>
    public List<EconomyInformationEvent> EconomyInformationEvents { get; } = [];
    public ProfileModificationReason ModificationReason { get; set; }
    public int BasicCurrencyDelta { get; set; }
    public int PremiumCurrencyDelta { get; set; }
    public bool HasInfo => EconomyInformationEvents.Count > 0;
}
