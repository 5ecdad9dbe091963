using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server;

namespace Vell.Balance;

/// <summary>
/// Somebody's first hour in the real game, with its own server: opponents, rewards, crystals and prices are real, only the bouts are
/// simulated. Follows the story, and after two defeats trains at the node before.
/// </summary>
public sealed class NewPlayer : IDisposable
{
    /// <summary>Opening scenes, results, rewards and the map, after each bout.</summary>
    const int SecondsBetween = 35;

    /// <summary>Until a newcomer plays like everybody.</summary>
    const float BoutsToLearn = 40;

    readonly ManualClock clock = new();
    readonly VellGame game;
    readonly Container services;
    readonly Inventory inventory;
    readonly ProfileInterface profile;
    readonly int seed;
    readonly WorldMapData story;
    string? ripening;
    DateTimeOffset ripeAt;

    public NewPlayer(int seed)
    {
        this.seed = seed;
        game = LocalGame.Start(seed: seed, clock: clock);
        game.Open(MenuScene.Name);
        Until(() => game.World.Scenes.Active is { HasContextRun: true, Name: MenuScene.Name });
        services = game.World.Scenes.Active!.Container;
        (inventory, profile) = (services.Resolve<Inventory>(), services.Resolve<ProfileInterface>());
        story = services.Resolve<VellGalaxyMapDatabase>().MapTraining!;
    }

    /// <summary>Each bout's node, counted from the first planet's first one, and whether it was won.</summary>
    public IEnumerable<(int Node, bool IsWon)> Play(TimeSpan time)
    {
        var nodes = story.Zones.SelectMany(static zone => zone.Nodes.Select(node => (Zone: zone, Node: (IWorldMapNodeEncounterData)node))).ToList();
        var end = clock.GetUtcNow() + time;
        int next = 0, defeats = 0;
        for (int bout = 0; next < nodes.Count && clock.GetUtcNow() < end; bout++)
        {
            int at = defeats < 2 || next == 0 ? next : next - 1;
            bool isWon = Fight(nodes[at].Zone, nodes[at].Node, bout);
            defeats = at < next ? 0 : isWon ? 0 : defeats + 1;
            if (isWon && at == next) next++;
            OpenCrystal();
            FillTeam();
            LevelUp();
            yield return (at + 1, isWon);
        }
    }

    public void Dispose() => game.Quit();

    bool Fight(IWorldMapZoneData zone, IWorldMapNodeEncounterData node, int bout)
    {
        game.World.MakeCurrent();
        var progress = services.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(story.GalaxyId)!;
        var encounter = (MutableEncounterInstance)services.Resolve<EncounterFactoryWorldMap>().Create(zone, node, progress, GameMode.WorldMapStory);
        // Stories on the way need the whole screen.
        encounter.EncounterScripting = null;
        BattleReport report;
        using (var battle = new SimulatedBattle(game.World.Resources, encounter, Habits.After(bout / BoutsToLearn), seed * 1000 + bout)) report = battle.Play();
        game.World.MakeCurrent();
        clock.Advance(TimeSpan.FromSeconds(report.Seconds + SecondsBetween));
        var fought = new EncounterRewardInfo { Aliens = [.. encounter.LeftTeam.Describe(report.PlayerWon), .. encounter.RightTeam.Describe(!report.PlayerWon)] };
        Wait(report.PlayerWon ? profile.ApplyBattleWin(encounter, fought) : profile.ApplyBattleLoss(encounter, fought));
        return report.PlayerWon;
    }

    /// <summary>One ripens at a time.</summary>
    void OpenCrystal()
    {
        if (ripening != null && clock.GetUtcNow() >= ripeAt && inventory.GetLoot(ripening) is { } crystal)
        {
            var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.OpenLootBox);
            services.Instantiator.Create<LootManipulator>().ApplyLootBox(request, crystal, removeLootBox: true, CurrencyType.PremiumCurrency, 0);
            Wait(profile.SendCustomRequest(request));
            ripening = null;
        }
        if (ripening != null || inventory.GetAllLoots() is not [var next, ..]) return;
        (ripening, ripeAt) = (next.InstanceID, clock.GetUtcNow() + TimeSpan.FromSeconds(next.TimeToUnlock));
    }

    /// <summary>The best three of different kinds.</summary>
    void FillTeam()
    {
        var best = inventory.GetAllAliens().OrderByDescending(static alien => alien.Progress.StarTier.Current).ThenByDescending(static alien => alien.Progress.Level.Current)
            .DistinctBy(static alien => alien.Representation.AlienBase).Take(inventory.GetAlienLoadOut().Count).Select(static alien => alien.ItemInformation.InstanceID).ToList();
        if (best.ToHashSet().SetEquals(inventory.GetEquipedAliens().Select(static alien => alien.ItemInformation.InstanceID))) return;
        for (int i = 0; i < best.Count; i++) profile.EquipAlien(i, best[i]);
        game.World.Frame(1 / 30.0, new());
    }

    /// <summary>Those who are behind, as long as there are coins.</summary>
    void LevelUp()
    {
        while (inventory.GetEquipedAliens().OrderBy(static alien => alien.Progress.Level.Current).FirstOrDefault() is { } last)
        {
            int before = last.Progress.Level.Current;
            Wait(profile.PerformAlienLevelUpInMenu(last.ItemInformation.InstanceID, CurrencyType.BasicCurrency));
            if (last.Progress.Level.Current == before) return;
        }
    }

    void Wait(IPromise promise) => Until(() => !promise.IsPending());

    void Until(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            if (frame > 30 * 120) throw new TimeoutException("The game stands still");
            game.World.Frame(1 / 30.0, new());
        }
    }
}
