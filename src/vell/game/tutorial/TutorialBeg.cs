using Vell.Game.WorldMap;

namespace Vell.Game.Tutorial;

/// <summary>What the player should do next, for the screens that can help with it.</summary>
public abstract record TutorialBeg;

public sealed record TutorialBegNavigateToScene(SceneSetting Scene) : TutorialBeg;

public sealed record TutorialBegNavigateToMenuTab(NavigablePanelScriptable Tab) : TutorialBeg;

public sealed record TutorialBegCompleteWorldMapEncounter(
    WorldMapGalaxyScriptable GalaxyScriptable, WorldMapZoneScriptable ZoneScriptable, IWorldMapNodeEncounterData NodeScriptable) : TutorialBeg
{
    public string GalaxyId => GalaxyScriptable.GalaxyId;
    public string ZoneId => ZoneScriptable.Id;
    public string NodeId => NodeScriptable.Id;
}

/// <param name="AttemptRequireBaseID">An alien that has to be among them; empty: any will do.</param>
public sealed record TutorialBegEquipNumAliens(int NumberOfAliensToEquip, string AttemptRequireBaseID) : TutorialBeg;

public sealed record TutorialBegEquipNumCharacters(int NumberOfCharactersToEquip) : TutorialBeg;

public sealed record TutorialBegOpenLoot(string LootBaseId) : TutorialBeg;

/// <param name="FixedRewards">Take the place of the offer's own.</param>
public sealed record TutorialBegShopPurchase(string ProductId, string IntroDialog, IFixedRewards? FixedRewards) : TutorialBeg;

public sealed record TutorialBegUnlockWorldMapZone(string GalaxyId, string ZoneId) : TutorialBeg;

/// <summary>The player is free for now.</summary>
public sealed record TutorialBegIdleBeg : TutorialBeg;
