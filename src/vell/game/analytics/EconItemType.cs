namespace Vell.Game.Analytics;

/// <summary>The kinds of transactions that analytics distinguish. They are recorded by the names of the members.</summary>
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
