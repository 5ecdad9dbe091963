/*
 * Names the tags that connect rewards with items: RewardManager groups the items of the database
 * by tag and picks among those that match a reward. Further tags narrow the choice, so
 * InternalTierA with ClubPirates leaves the heroes that carry both, if there are some. The same
 * number can mean different things in different enums, so a stored number is useful only together
 * with its enum. A new member needs an explicit, unused number, because otherwise it gets that of
 * its predecessor plus one, which may be taken.
 */
namespace Vell.Game.Rewards;

/// <summary>Tags by which rewards pick heroes. The numbers must not change, because content files and the server may contain them.</summary>
public enum CharacterRewardTag
{
    InternalTierC = 0,
    InternalTierB = 1,
    InternalTierA = 2,
    InternalTierS = 3,
    SignatureTorkTypeAttack = 30,
    SignatureTorkTypeDefence = 31,
    SignatureTorkTypeStamina = 32,
    SignatureTorkTypeBalance = 33,
    Season01 = 35,
    Season02 = 36,
    ClubMessengers = 50,
    ClubPilots = 51,
    ClubPirates = 52,
    ClubTinkers = 53,
    ClubMapmakers = 54,
    ClubVeil = 55,
    BonusTypeBurstTile = 70,
    BonusTypeStaminaTile = 71,
    BonusTypeStabilityTile = 72,
    BonusTypeSpecialAttackTile = 73,
    BonusTypeBurstHealth = 74,
    BonusTypeStaminaHealth = 75,
    BonusTypeStabilityHealth = 76,
    BaseContent = 100,
}

/// <summary>Tags by which rewards pick aliens.</summary>
public enum AlienRewardTag
{
    InternalTierC = 0,
    InternalTierB = 1,
    InternalTierA = 2,
    InternalTierS = 3,
    TorkTypeAttack = 30,
    TorkTypeDefence = 31,
    TorkTypeStamina = 32,
    TorkTypeBalance = 33,
    Season01 = 35,
    Season02 = 36,
    BaseContent = 100,
    Relicenhanced = 101,
    Counterrelic = 102,
    ReskinsGold = 200,
    SpecialEvent01 = 201,
    /// <summary>
    /// Set01 to Set03 are 21 to 23 in SetRewardTag. A cast to that enum would turn Set01 into
    /// ClubPilots, which is 51 there.
    /// </summary>
    Set01 = 51,
    Set02 = 52,
    Set03 = 53,
}

/// <summary>Tags by which rewards pick sets, each of which is a hero and an alien.</summary>
public enum SetRewardTag
{
    InternalTierC = 0,
    InternalTierB = 1,
    InternalTierA = 2,
    InternalTierS = 3,
    SignatureTorkTypeAttack = 30,
    SignatureTorkTypeDefence = 31,
    SignatureTorkTypeStamina = 32,
    SignatureTorkTypeBalance = 33,
    Season01 = 35,
    Season02 = 36,
    ClubMessengers = 50,
    ClubPilots = 51,
    ClubPirates = 52,
    ClubTinkers = 53,
    ClubMapmakers = 54,
    ClubVeil = 55,
    BaseContent = 100,
    Set01 = 21,
    Set02 = 22,
    Set03 = 23,
}

/// <summary>Tags by which rewards pick crystals.</summary>
public enum LootRewardTags
{
    DebugReward = -10,
    TutorialLoot = -1,
    InternalRareness1Common = 0,
    InternalRareness2Uncommon = 1,
    InternalRareness3Rare = 2,
    InternalRareness4Legendary = 3,
    InternalRareness5Epic = 4,
    BattleModeZone01 = 11,
    BattleModeZone02 = 12,
    BattleModeZone03 = 13,
    BattleModeZone04 = 14,
    TorkTypeAttack = 30,
    TorkTypeDefence = 31,
    TorkTypeStamina = 32,
    TorkTypeBalance = 33,
    SpecificLootTorkBoxGold = 50,
    BaseContent = 100,
    Relicenhanced = 101,
    Counterrelic = 102,
    EventTournament02 = 200,
    EventTournament03 = 201,
    EventTournament05 = 203,
    EventTournament06 = 204,
}
