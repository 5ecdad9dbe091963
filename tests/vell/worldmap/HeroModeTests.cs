using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.WorldMap;

/// <summary>Tests the map (or "galaxy") of the hero mode, which the game calls the circus. Its opponents, the villains, are drawn at random.</summary>
public sealed class HeroModeTests : IDisposable
{
    readonly TestProfile profile = new();
    readonly VellHeroModeManager circus;

    public HeroModeTests()
    {
        circus = profile.Get<VellHeroModeManager>();
    }

    public void Dispose() => profile.Dispose();

    [Fact]
    public void The_circus_is_restored_from_the_profile_and_only_missing_villains_are_drawn_again()
    {
        string description = Describe(circus);
        var record = TakeRecord();
        profile.CustomItems.CreateNewItem(record);
        var restored = profile.Container.Instantiator.Create<VellHeroModeManager>();
        Assert.Equal(description, Describe(restored));
        Assert.Equal(circus.GetHeroModeProgress(), restored.GetHeroModeProgress());
        Assert.Empty(profile.TakeSentChanges());

        var zone = record.GetMutableDataContainerListValue("ZoneData")![0];
        zone.SetValue("VillainIds", ["gone", .. zone.GetStringListValue("VillainIds")![1..]]);
        profile.CustomItems.CreateNewItem(record);
        var repaired = profile.Container.Instantiator.Create<VellHeroModeManager>();
        // Everything except for the first zone's name and its first villain.
        Assert.Equal(description.Split('\n')[2..], Describe(repaired).Split('\n')[2..]);
        Assert.Equal(circus.GetHeroModeProgress(), repaired.GetHeroModeProgress());
        Assert.DoesNotContain("gone", TakeRecord().ToJSON());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_expired_circus_is_replaced_only_after_the_server_has_reset_its_progress(bool isReset)
    {
        profile.ExpectsErrors = !isReset;
        var oldMap = circus.GetWorldMapData()!;
        var node = (Zone: oldMap.Zones[0].Id, Node: oldMap.Zones[0].Nodes[0].Id);
        profile.Maps.GetOrCreateMapProgress(circus.Id!)!.CreateNodeSave(node.Zone, node.Node).SetState(WorldMapNodeState.Complete);
        var pendingGalaxy = profile.Get<PendingGalaxyManager>();
        // A galaxy is a star map, here the one of the circus. The pending one is shown next.
        pendingGalaxy.SetPendingGalaxy(oldMap, GameMode.HeroMode);
        // The server accepts the change that stores the circus.
        profile.TakeSentChanges();
        profile.Respond(changeNumber: 1, "{}");
        profile.Time.Now = circus.GetHeroModeProgress().ExpireTime;
        profile.Container.Instantiator.AddComponent<VellHeroModeScheduler>(World.Current.Scenes.Active!.Create("On time"));
        Assert.Empty(profile.TakeSentChanges());

        profile.Time.Now = profile.Time.Now.AddMilliseconds(1);
        profile.Container.Instantiator.AddComponent<VellHeroModeScheduler>(World.Current.Scenes.Active!.Create("Late"));
        Assert.Equal(["HeroMode {'mapReset':[{'mapID':'" + circus.Id + "'}]}"], profile.TakeSentChanges());
        if (isReset) profile.Respond(changeNumber: 2, $$"""{ "mapReset": [{ "mapID": "{{circus.Id}}" }] }""");
        else profile.Refuse(changeNumber: 2, ProfileStatusCode.UpdateProfile_IllegalModificationChange);
        profile.Step();

        var currentMap = profile.Get<VellGalaxyMapDatabase>().GetGalaxyForId(circus.Id!);
        Assert.Equal(isReset, currentMap != oldMap);
        // The map would otherwise open the old circus after one of its bouts.
        Assert.Same(currentMap, pendingGalaxy.PendingGalaxy);
        Assert.Equal(isReset ? 0 : 1, profile.Maps.GetOrCreateMapProgress(circus.Id!)!.NumberOfCompletedNodes());
        Assert.Equal(isReset, profile.Events.Exists(entry => entry.StartsWith("heroModeReset") && entry.EndsWith(node.Node) && entry.Contains(node.Zone)));
    }

    /// <summary>A circus seems to begin in the future if the player's clock was wrong then, or if it is wrong now.</summary>
    [Theory]
    [InlineData(-365, 1, true)]
    [InlineData(0, 1, false)]
    [InlineData(3000, 0, true)]
    [InlineData(3000, 1, false)]
    [InlineData(3000, int.MaxValue, true)]
    public void The_start_of_the_game_replaces_an_expired_circus_and_one_from_the_future_unless_it_is_in_progress(int beginInDays, int battlesWon, bool isReplaced)
    {
        var now = profile.Time.Now;
        profile.Time.Now = now.AddDays(beginInDays);
        var progress = profile.Maps.GetOrCreateMapProgress(circus.Id!)!;
        var nodes = circus.GetWorldMapData()!.Zones.SelectMany(static zone => zone.Nodes, static (zone, node) => (Zone: zone.Id, Node: node.Id));
        foreach (var (zone, node) in nodes.Take(battlesWon)) progress.CreateNodeSave(zone, node).SetState(WorldMapNodeState.Complete);
        profile.TakeSentChanges();
        profile.Time.Now = now;

        profile.Container.Instantiator.AddComponent<VellHeroModeScheduler>(World.Current.Scenes.Active!.Create("Scheduler"));
        Assert.Equal(isReplaced, profile.TakeSentChanges().Any(static change => change.Contains("mapReset")));
    }

    /// <summary>Returns the circus as the server would store it.</summary>
    MutableDataContainer TakeRecord()
    {
        string change = Assert.Single(profile.TakeSentChanges());
        var createdItem = TestProfile.Read(change[change.IndexOf('{')..].Replace('\'', '"')).GetDataContainerListValue("createdCustomItem")![0];
        var record = createdItem.GetDataContainerValue("set")!.MutableDeepCopy();
        record.SetValue("type", createdItem.GetStringValue("type")!);
        record.SetValue("instanceID", createdItem.GetStringValue("instanceID")!);
        return record;
    }

    /// <summary>Returns a line for each zone, followed by one for each of its bouts.</summary>
    static string Describe(VellHeroModeManager manager) => string.Join('\n', manager.GetWorldMapData()!.Zones.Select(static zone =>
        $"{zone.Id} {zone.ZoneEnvironment!.BaseID}\n" + string.Join('\n', zone.Nodes.Cast<IWorldMapNodeEncounterData>().Select(static node =>
            $"{node.Id} {node.DifficultyLevel} {node.EnemyInstance.CharacterBase!.BaseID} {node.NodeUnlockedDialogId}"))));
}
