using Vell.Game.WorldMap;

namespace Vell.Game.Tutorial;

/// <summary>Something that the tutorial asks the player to do next, so that screens can help with it.</summary>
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

/// <param name="AttemptRequireBaseID">The ID of an alien that has to be in the team. Empty if any aliens will do.</param>
public sealed record TutorialBegEquipNumAliens(int NumberOfAliensToEquip, string AttemptRequireBaseID) : TutorialBeg;

public sealed record TutorialBegEquipNumCharacters(int NumberOfCharactersToEquip) : TutorialBeg;

public sealed record TutorialBegOpenLoot(string LootBaseId) : TutorialBeg;

/// <param name="FixedRewards">If not null, these replace the offer's own rewards.</param>
public sealed record TutorialBegShopPurchase(string ProductId, string IntroDialog, IFixedRewards? FixedRewards) : TutorialBeg;

public sealed record TutorialBegUnlockWorldMapZone(string GalaxyId, string ZoneId) : TutorialBeg;

/// <summary>The tutorial asks nothing of the player for now.</summary>
public sealed record TutorialBegIdleBeg : TutorialBeg;
