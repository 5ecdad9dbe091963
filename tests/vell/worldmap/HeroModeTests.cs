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
    public void The_profile_brings_the_same_circus_back_and_only_what_is_gone_is_drawn_anew()
    {
        string drawn = Describe(circus);
        var record = TakeRecord();
        profile.CustomItems.CreateNewItem(record);
        var same = profile.Container.Instantiator.Create<VellHeroModeManager>();
        Assert.Equal(drawn, Describe(same));
        Assert.Equal(circus.GetHeroModeProgress(), same.GetHeroModeProgress());
        Assert.Empty(profile.TakeSentChanges());

        var zone = record.GetMutableDataContainerListValue("ZoneData")![0];
        zone.SetValue("VillainIds", ["gone", .. zone.GetStringListValue("VillainIds")![1..]]);
        profile.CustomItems.CreateNewItem(record);
        var mended = profile.Container.Instantiator.Create<VellHeroModeManager>();
        Assert.Equal(drawn.Split('\n')[2..], Describe(mended).Split('\n')[2..]);    // all but the first zone's first villain
        Assert.Equal(circus.GetHeroModeProgress(), mended.GetHeroModeProgress());
        Assert.DoesNotContain("gone", TakeRecord().ToJSON());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_old_circus_stands_until_the_server_has_forgotten_it(bool isForgotten)
    {
        profile.ExpectsErrors = !isForgotten;
        var old = circus.GetWorldMapData()!;
        var node = (Zone: old.Zones[0].Id, Node: old.Zones[0].Nodes[0].Id);
        profile.Maps.GetOrCreateMapProgress(circus.Id!)!.CreateNodeSave(node.Zone, node.Node).SetState(WorldMapNodeState.Complete);
        var chosen = profile.Get<PendingGalaxyManager>();
        chosen.SetPendingGalaxy(old, GameMode.HeroMode);
        profile.TakeSentChanges();
        profile.Answer(1, "{}");
        profile.Time.Now = circus.GetHeroModeProgress().ExpireTime;
        profile.Container.Instantiator.AddComponent<VellHeroModeScheduler>(World.Current.Scenes.Active!.Create("On time"));
        Assert.Empty(profile.TakeSentChanges());

        profile.Time.Now = profile.Time.Now.AddMilliseconds(1);
        profile.Container.Instantiator.AddComponent<VellHeroModeScheduler>(World.Current.Scenes.Active!.Create("Late"));
        Assert.Equal(["HeroMode {'mapReset':[{'mapID':'" + circus.Id + "'}]}"], profile.TakeSentChanges());
        if (isForgotten) profile.Answer(2, $$"""{ "mapReset": [{ "mapID": "{{circus.Id}}" }] }""");
        else profile.Refuse(2, ProfileStatusCode.UpdateProfile_IllegalModificationChange);
        profile.Step();

        var now = profile.Get<VellGalaxyMapDatabase>().GetGalaxyForId(circus.Id!);
        Assert.Equal(isForgotten, now != old);
        Assert.Same(now, chosen.PendingGalaxy);    // the map opens it after a bout of the old one
        Assert.Equal(isForgotten ? 0 : 1, profile.Maps.GetOrCreateMapProgress(circus.Id!)!.NumberOfCompletedNodes());
        Assert.Equal(isForgotten, profile.Events.Exists(reset => reset.StartsWith("heroModeReset") && reset.EndsWith(node.Node) && reset.Contains(node.Zone)));
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(3000, false)]
    [InlineData(0, true)]
    public void A_circus_from_another_time_leaves(int daysAhead, bool stays)
    {
        var now = profile.Time.Now;
        profile.Time.Now = daysAhead < 0 ? now.AddYears(-1) : now.AddDays(daysAhead);
        circus.GetWorldMapData();
        profile.Time.Now = now;

        Assert.Equal(stays, !circus.IsOver);
    }

    /// <summary>As the server would keep it.</summary>
    MutableDataContainer TakeRecord()
    {
        string asked = Assert.Single(profile.TakeSentChanges());
        var created = TestProfile.Read(asked[asked.IndexOf('{')..].Replace('\'', '"')).GetDataContainerListValue("createdCustomItem")![0];
        var record = created.GetDataContainerValue("set")!.MutableDeepCopy();
        record.SetValue("type", created.GetStringValue("type")!);
        record.SetValue("instanceID", created.GetStringValue("instanceID")!);
        return record;
    }

    static string Describe(VellHeroModeManager manager) => string.Join('\n', manager.GetWorldMapData()!.Zones.Select(static zone =>
        $"{zone.Id} {zone.ZoneEnvironment!.BaseID}\n" + string.Join('\n', zone.Nodes.Cast<IWorldMapNodeEncounterData>().Select(static node =>
            $"{node.Id} {node.DifficultyLevel} {node.EnemyInstance.CharacterBase!.BaseID} {node.NodeUnlockedDialogId}"))));
}
