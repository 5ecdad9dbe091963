using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.Tutorial;

/// <summary>For testers: wins battles of the star map without fighting them, and gives their rewards.</summary>
public sealed class MapNodeSkipper(
    WorldMapProgressManager progressManager, VellGalaxyMapDatabase galaxyDatabase, IReadableInventory inventory, ProfileInterface profileInterface,
    EncounterFactoryWorldMap encounterFactory, GameConstantsScriptable gameConstants)
{
    /// <summary>Completes all battles of the galaxy in their order, up to and including this one.</summary>
    public IPromise CompleteUpTo(string galaxyId, string zoneId, string nodeId)
    {
        if (galaxyDatabase.GetGalaxyForId(galaxyId) is not { } galaxy || progressManager.GetOrCreateMapProgress(galaxyId) is not { } progress)
            return LogAndReject("Could not find galaxy: " + galaxyId);
        List<(IWorldMapZoneData Zone, IBaseWorldMapNodeData Node)> allNodes = [.. from zone in galaxy.Zones from node in zone.Nodes select (zone, node)];
        int lastIndex = allNodes.FindIndex(entry => IsSame(entry.Zone.Id, zoneId) && IsSame(entry.Node.Id, nodeId));
        if (lastIndex < 0) return LogAndReject($"Could not find the target node to complete! ({galaxyId}: {zoneId} - {nodeId})");
        return RecursivelyCompleteNodes(new(allNodes.Take(lastIndex + 1)), progress);

        static bool IsSame(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Gives the rewards for winning a battle, then levels up every alien of the team that can be levelled up. The node on the map isn't changed.
    /// </summary>
    public IPromise Reward(IEncounterInstance encounter)
    {
        string[] fighterIds = [.. inventory.GetAliensLoadOutInstanceIds().Where(static id => !string.IsNullOrEmpty(id))];
        var rewards = profileInterface.ApplyCombatReward(ProfileModificationReason.Debug, encounter, encounter.RightTeam, fighterIds);
        return ThenAlways(rewards, () => RecursivelyAttemptTorkLevelUp(new(inventory.GetEquipedAliens())));
    }

    IPromise RecursivelyCompleteNodes(Queue<(IWorldMapZoneData Zone, IBaseWorldMapNodeData Node)> remaining, WorldMapProgress progress)
    {
        while (remaining.TryDequeue(out var next))
        {
            var (zone, node) = next;
            var save = progress.GetExistingNodeSave(zone.Id, node.Id) ?? progress.CreateNodeSave(zone.Id, node.Id);
            if (save.State == WorldMapNodeState.Complete) continue;
            if (node is not IWorldMapNodeEncounterData encounterNode)
                return LogAndReject($"Encounter node is not a WorldMapNodeEncounterScriptable! ({progress.MapId}: {zone.Id} - {node.Id})");

            return ThenAlways(Reward(encounterFactory.Create(zone, encounterNode, progress, GameMode.WorldMapStory)), () =>
            {
                save.SetState(WorldMapNodeState.Complete);
                progress.SetNodeToFocusOn(zone.Id, node.Id);
                return RecursivelyCompleteNodes(remaining, progress);
            });
        }
        return new Deferred().Resolve();
    }

    /// <summary>Levels up each alien by at most one level, if it has enough experience and the player has more coins than that costs.</summary>
    IPromise RecursivelyAttemptTorkLevelUp(Queue<IInventoryAlienInstance> remaining)
    {
        while (remaining.TryDequeue(out var alien))
        {
            int level = alien.Progress.Level.Current;
            var economy = gameConstants.EconomyScriptable;
            if (alien.Progress.XP.Current < economy.TorkXpNeededToLevel(level)) continue;
            if (economy.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency) >= inventory.GetCurrency(CurrencyType.BasicCurrency)) continue;
            return ThenAlways(profileInterface.PerformAlienLevelUpInCombat(alien.ItemInformation.InstanceID), () => RecursivelyAttemptTorkLevelUp(remaining));
        }
        return new Deferred().Resolve();
    }

    /// <summary>Continues with the next step even if the first one fails.</summary>
    static IPromise ThenAlways(IPromise first, Func<IPromise> next) => first.Then(next, _ => next());

    static IPromise LogAndReject(string message)
    {
        Snitch.LogError(message);
        return new Deferred().Reject(new(message));
    }
}
