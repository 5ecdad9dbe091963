using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.WorldMap;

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
        Assert.Equal(description.Split('\n')[2..], Describe(repaired).Split('\n')[2..]);    // all but the first zone's first villain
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
        pendingGalaxy.SetPendingGalaxy(oldMap, GameMode.HeroMode);
        profile.TakeSentChanges();
        profile.Respond(1, "{}");
        profile.Time.Now = circus.GetHeroModeProgress().ExpireTime;
        profile.Container.Instantiator.AddComponent<VellHeroModeScheduler>(World.Current.Scenes.Active!.Create("On time"));
        Assert.Empty(profile.TakeSentChanges());

        profile.Time.Now = profile.Time.Now.AddMilliseconds(1);
        profile.Container.Instantiator.AddComponent<VellHeroModeScheduler>(World.Current.Scenes.Active!.Create("Late"));
        Assert.Equal(["HeroMode {'mapReset':[{'mapID':'" + circus.Id + "'}]}"], profile.TakeSentChanges());
        if (isReset) profile.Respond(2, $$"""{ "mapReset": [{ "mapID": "{{circus.Id}}" }] }""");
        else profile.Refuse(2, ProfileStatusCode.UpdateProfile_IllegalModificationChange);
        profile.Step();

        var currentMap = profile.Get<VellGalaxyMapDatabase>().GetGalaxyForId(circus.Id!);
        Assert.Equal(isReset, currentMap != oldMap);
        Assert.Same(currentMap, pendingGalaxy.PendingGalaxy);    // the galaxy that the map opens after a bout of the old circus
        Assert.Equal(isReset ? 0 : 1, profile.Maps.GetOrCreateMapProgress(circus.Id!)!.NumberOfCompletedNodes());
        Assert.Equal(isReset, profile.Events.Exists(entry => entry.StartsWith("heroModeReset") && entry.EndsWith(node.Node) && entry.Contains(node.Zone)));
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(3000, false)]
    [InlineData(0, true)]
    public void A_circus_whose_time_is_far_from_the_current_one_is_over(int daysAhead, bool stays)
    {
        var now = profile.Time.Now;
        profile.Time.Now = daysAhead < 0 ? now.AddYears(-1) : now.AddDays(daysAhead);
        circus.GetWorldMapData();
        profile.Time.Now = now;

        Assert.Equal(stays, !circus.IsOver);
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

    static string Describe(VellHeroModeManager manager) => string.Join('\n', manager.GetWorldMapData()!.Zones.Select(static zone =>
        $"{zone.Id} {zone.ZoneEnvironment!.BaseID}\n" + string.Join('\n', zone.Nodes.Cast<IWorldMapNodeEncounterData>().Select(static node =>
            $"{node.Id} {node.DifficultyLevel} {node.EnemyInstance.CharacterBase!.BaseID} {node.NodeUnlockedDialogId}"))));
}
