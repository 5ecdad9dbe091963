namespace Vell.Game.Analytics;

/// <summary>What came to the player or went; analytics are told the member's name.</summary>
public enum EconItemType
{
    ReceivedCurrencyStandard,
    ReceivedCurrencyPremium,
    ReceivedCurrencyOther,
    ReceivedAlien,
    ReceivedAlienTierUp,
    ReceivedAlienLevelUp,
    ReceivedAlienXP,
    ReceivedCharacter,
    ReceivedCharacterTierUp,
    ImprovedCharacterBoost,
    ReceivedLootBox,
    ReceivedLootBoxTimerReduce,
    SpentCurrencyStandard,
    SpentCurrencyPremium,
    SpentCurrencyOther,
    SpentAlien,
    SpentAlienLevelUp,
    SpentAlienXP,
    SpentCharacter,
    SpentLootBox,
    SpentRealMoney,
    WatchedAd,
    OpenedLootBox,
    RedeemedCode,
    ReceivedConsumable,
    SpentConsumable,
    VipPass,
    SetBirthDate,
}
