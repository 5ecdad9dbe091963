namespace Vell.Game.WorldMap;

/// <summary>Makes a node's battle the next one, and stores its result until the map shows it.</summary>
public sealed class WorldMapEncounterHandler(PendingEncounterManager pendingEncounterManager, EncounterFactoryWorldMap encounterFactory)
{
    public void SetupEncounter(IWorldMapNodeEncounterData node, IWorldMapZoneData zone, WorldMapProgress galaxyProgress, GameMode gameMode)
    {
        var encounter = encounterFactory.Create(zone, node, galaxyProgress, gameMode);
        pendingEncounterManager.SetPendingEncounter(encounter);
        galaxyProgress.SetNodeToFocusOn(zone.Id, node.Id);
        encounter.CompletionPromise.Done(result =>
        {
            Snitch.Log("Pushing encounter result: " + result.Outcome);
            galaxyProgress.PushEncounterResult(new(zone.Id, node.Id, result.Outcome));
        });
    }
}
