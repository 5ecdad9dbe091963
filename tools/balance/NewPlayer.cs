using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>
/// Somebody's first hour in the real game, with its own server: opponents, rewards, crystals and prices are real, only the bouts are
/// simulated. Follows the story, and after two defeats trains at the node before. Later days begin with what was kept in the folder.
/// </summary>
public sealed partial class NewPlayer : IDisposable
{
    /// <summary>Opening scenes, results, rewards and the map, after each bout.</summary>
    const int SecondsBetween = 35;

    /// <summary>Until a newcomer plays like everybody.</summary>
    const float BoutsToLearn = 40;

    readonly ManualClock clock;
    readonly VellGame game;
    readonly Container services;
    readonly Inventory inventory;
    readonly ProfileInterface profile;
    readonly int seed;
    readonly List<(WorldMapData Galaxy, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node)> story;
    int bouts;
    string? unlockingId;
    DateTimeOffset unlocksAt;

    /// <param name="folder">Null: the first hour is also the last.</param>
    /// <param name="bouts">How many were fought on the days before.</param>
    public NewPlayer(int seed, string? folder = null, ManualClock? clock = null, int bouts = 0)
    {
        (this.seed, this.clock, this.bouts) = (seed, clock ?? new(), bouts);
        game = QuietGame.Start(folder, seed + bouts, this.clock);
        game.Open(MenuScene.Name);
        Until(() => game.World.Scenes.Active is { HasContextRun: true, Name: MenuScene.Name });
        services = game.World.Scenes.Active!.Container;
        (inventory, profile) = (services.Resolve<Inventory>(), services.Resolve<ProfileInterface>());
        var galaxies = services.Resolve<VellGalaxyMapDatabase>();
        story = [.. NodesOf(galaxies.MapTraining!), .. NodesOf(galaxies.MapBattleMode!)];
    }

    /// <summary>Each bout's node, counted from the first planet's first one, and whether it was won. 0 is a bout beside the story.</summary>
    public IEnumerable<(int Node, bool IsWon)> Play(TimeSpan time)
    {
        var end = clock.GetUtcNow() + time;
        int next = StoryWon, defeats = 0;
        while (clock.GetUtcNow() < end)
        {
            int at = next == story.Count ? -1 : defeats < 2 || next == 0 ? next : next - 1;
            bool isWon = at < 0 ? FightBesideStory() : Fight(story[at], GameMode.WorldMapStory);
            defeats = at < next ? 0 : isWon ? 0 : defeats + 1;
            if (isWon && at == next) next++;
            OpenCrystal(end);
            FillTeam();
            LevelUp();
            yield return (at + 1, isWon);
        }
    }

    public void Dispose() => game.Quit();

    static IEnumerable<(WorldMapData, IWorldMapZoneData, IWorldMapNodeEncounterData)> NodesOf(WorldMapData galaxy) =>
        galaxy.Zones.SelectMany(zone => zone.Nodes.Select(node => (galaxy, zone, (IWorldMapNodeEncounterData)node)));

    bool Fight((WorldMapData Galaxy, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node) at, GameMode mode)
    {
        game.World.MakeCurrent();
        var progress = services.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(at.Galaxy.GalaxyId)!;
        return Fight((MutableEncounterInstance)services.Resolve<EncounterFactoryWorldMap>().Create(at.Zone, at.Node, progress, mode));
    }

    bool Fight(MutableEncounterInstance encounter)
    {
        // Stories on the way need the whole screen.
        encounter.EncounterScripting = null;
        BattleReport report;
        using (var battle = new SimulatedBattle(game.World.Resources, encounter, Habits.After(bouts / BoutsToLearn), seed * 1000 + bouts++)) report = battle.Play();
        game.World.MakeCurrent();
        clock.Advance(TimeSpan.FromSeconds(report.Seconds + SecondsBetween));
        var fought = new EncounterRewardInfo { Aliens = [.. encounter.LeftTeam.Describe(report.PlayerWon), .. encounter.RightTeam.Describe(!report.PlayerWon)] };
        Wait(report.PlayerWon ? profile.ApplyBattleWin(encounter, fought) : profile.ApplyBattleLoss(encounter, fought));
        return report.PlayerWon;
    }

    /// <summary>One ripens at a time: the quickest, as long as somebody is there to open it.</summary>
    void OpenCrystal(DateTimeOffset end)
    {
        if (unlockingId != null && clock.GetUtcNow() >= unlocksAt && inventory.GetLoot(unlockingId) is { } crystal)
        {
            Open(crystal);
            unlockingId = null;
        }
        if (unlockingId != null || inventory.GetAllLoots().MinBy(static loot => loot.TimeToUnlock) is not { } next) return;
        var ripe = clock.GetUtcNow() + TimeSpan.FromSeconds(next.TimeToUnlock);
        if (ripe <= end) (unlockingId, unlocksAt) = (next.InstanceID, ripe);
    }

    void Open(ILootInstance crystal)
    {
        var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.OpenLootBox);
        services.Instantiator.Create<LootManipulator>().ApplyLootBox(request, crystal, removeLootBox: true, CurrencyType.PremiumCurrency, 0);
        Wait(profile.SendCustomRequest(request));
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
        while (inventory.GetEquipedAliens().OrderBy(static alien => alien.Progress.Level.Current).FirstOrDefault() is { } last && LevelUp(last)) { }
    }

    /// <summary>False: there are too few coins, or it is grown.</summary>
    bool LevelUp(IInventoryAlienInstance alien)
    {
        int before = alien.Progress.Level.Current;
        Wait(profile.PerformAlienLevelUpInMenu(alien.ItemInformation.InstanceID, CurrencyType.BasicCurrency));
        return alien.Progress.Level.Current > before;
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
