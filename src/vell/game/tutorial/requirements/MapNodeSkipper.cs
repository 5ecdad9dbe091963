using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.Tutorial;

/// <summary>For testers: wins bouts of the star map without fighting them, with what they give.</summary>
public sealed class MapNodeSkipper(
    WorldMapProgressManager progressManager, VellGalaxyMapDatabase galaxyDatabase, IReadableInventory inventory, ProfileInterface profileInterface,
    EncounterFactoryWorldMap encounterFactory, GameConstantsScriptable gameConstants)
{
    /// <summary>All bouts of the galaxy in their order, to this one.</summary>
    public IPromise CompleteUpTo(string galaxyId, string zoneId, string nodeId)
    {
        if (galaxyDatabase.GetGalaxyForId(galaxyId) is not { } galaxy || progressManager.GetOrCreateMapProgress(galaxyId) is not { } progress)
            return Refuse("Could not find galaxy: " + galaxyId);
        List<(IWorldMapZoneData Zone, IBaseWorldMapNodeData Node)> all = [.. from zone in galaxy.Zones from node in zone.Nodes select (zone, node)];
        int last = all.FindIndex(at => IsSame(at.Zone.Id, zoneId) && IsSame(at.Node.Id, nodeId));
        if (last < 0) return Refuse($"Could not find the target node to complete! ({galaxyId}: {zoneId} - {nodeId})");
        return RecursivelyCompleteNodes(new(all.Take(last + 1)), progress);

        static bool IsSame(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>What a win of this bout brings; then every alien of the team that can rise does. The node itself stays as it is.</summary>
    public IPromise Reward(IEncounterInstance encounter)
    {
        string[] fighters = [.. inventory.GetAliensLoadOutInstanceIds().Where(static id => !string.IsNullOrEmpty(id))];
        var rewards = profileInterface.ApplyCombatReward(ProfileModificationReason.Debug, encounter, encounter.RightTeam, fighters);
        return ThenAlways(rewards, () => RecursivelyAttemptTorkLevelUp(new(inventory.GetEquipedAliens())));
    }

    IPromise RecursivelyCompleteNodes(Queue<(IWorldMapZoneData Zone, IBaseWorldMapNodeData Node)> rest, WorldMapProgress progress)
    {
        while (rest.TryDequeue(out var next))
        {
            var (zone, node) = next;
            var save = progress.GetExistingNodeSave(zone.Id, node.Id) ?? progress.CreateNodeSave(zone.Id, node.Id);
            if (save.State == WorldMapNodeState.Complete) continue;
            if (node is not IWorldMapNodeEncounterData bout)
                return Refuse($"Encounter node is not a WorldMapNodeEncounterScriptable! ({progress.MapId}: {zone.Id} - {node.Id})");

            return ThenAlways(Reward(encounterFactory.Create(zone, bout, progress, GameMode.WorldMapStory)), () =>
            {
                save.SetState(WorldMapNodeState.Complete);
                progress.SetNodeToFocusOn(zone.Id, node.Id);
                return RecursivelyCompleteNodes(rest, progress);
            });
        }
        return new Deferred().Resolve();
    }

    /// <summary>Each rises by one level at most, where experience and purse allow it.</summary>
    IPromise RecursivelyAttemptTorkLevelUp(Queue<IInventoryAlienInstance> rest)
    {
        while (rest.TryDequeue(out var alien))
        {
            int level = alien.Progress.Level.Current;
            var economy = gameConstants.EconomyScriptable;
            if (alien.Progress.XP.Current < economy.TorkXpNeededToLevel(level)) continue;
            if (economy.GetLevelUpgradeCost(level, CurrencyType.BasicCurrency) >= inventory.GetCurrency(CurrencyType.BasicCurrency)) continue;
            return ThenAlways(profileInterface.PerformAlienLevelUpInCombat(alien.ItemInformation.InstanceID), () => RecursivelyAttemptTorkLevelUp(rest));
        }
        return new Deferred().Resolve();
    }

    static IPromise ThenAlways(IPromise first, Func<IPromise> next) => first.Then(next, _ => next());

    static IPromise Refuse(string why)
    {
        Snitch.LogError(why);
        return new Deferred().Reject(new(why));
    }
}
