using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>
/// Simulates a new player in the real game with its own server: opponents, rewards, crystals and prices are real, only the bouts are
/// simulated. The player follows the story, and after two defeats trains at the previous node. Later days continue with the data in the folder.
/// </summary>
public sealed partial class NewPlayer : IDisposable
{
    /// <summary>The time between two bouts, for loading scenes, results, rewards and the map.</summary>
    const int SecondsBetween = 35;

    /// <summary>The number of bouts after which a newcomer plays like an average player.</summary>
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

    /// <param name="folder">The data folder of a player who returns on other days. Null for a player who doesn't.</param>
    /// <param name="bouts">The number of bouts that the player fought on earlier days.</param>
    public NewPlayer(int seed, string? folder = null, ManualClock? clock = null, int bouts = 0)
    {
        (this.seed, this.clock, this.bouts) = (seed, clock ?? new(), bouts);
        game = QuietGame.Start(folder, seed + bouts, this.clock);
        game.Open(MenuScene.Name);
        Until(() => game.World.Scenes.Active is { HasServices: true, Name: MenuScene.Name });
        services = game.World.Scenes.Active!.Container;
        (inventory, profile) = (services.Resolve<Inventory>(), services.Resolve<ProfileInterface>());
        var galaxies = services.Resolve<VellGalaxyMapDatabase>();
        story = [.. NodesOf(galaxies.MapTraining!), .. NodesOf(galaxies.MapBattleMode!)];
    }

    /// <summary>Plays for the given time. Returns the node of each bout (from 1 along the story, 0 for a bout besides it) and whether it was won.</summary>
    public IEnumerable<(int Node, bool IsWon)> Play(TimeSpan time)
    {
        var end = clock.GetUtcNow() + time;
        int next = StoryWon, defeats = 0;
        while (clock.GetUtcNow() < end)
        {
            int index = next == story.Count ? -1 : defeats < 2 || next == 0 ? next : next - 1;
            bool isWon = index < 0 ? FightBesideStory() : Fight(story[index], GameMode.WorldMapStory);
            defeats = index < next ? 0 : isWon ? 0 : defeats + 1;
            if (isWon && index == next) next++;
            OpenCrystal(end);
            FillTeam();
            LevelUp();
            yield return (index + 1, isWon);
        }
    }

    public void Dispose() => game.Quit();

    static IEnumerable<(WorldMapData, IWorldMapZoneData, IWorldMapNodeEncounterData)> NodesOf(WorldMapData galaxy) =>
        galaxy.Zones.SelectMany(zone => zone.Nodes.Select(node => (galaxy, zone, (IWorldMapNodeEncounterData)node)));

    bool Fight((WorldMapData Galaxy, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node) stage, GameMode mode)
    {
        game.World.MakeCurrent();
        var progress = services.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(stage.Galaxy.GalaxyId)!;
        return Fight((MutableEncounterInstance)services.Resolve<EncounterFactoryWorldMap>().Create(stage.Zone, stage.Node, progress, mode));
    }

    bool Fight(MutableEncounterInstance encounter)
    {
        // The scripting of a bout needs the complete battle screen, which a simulated battle doesn't have.
        encounter.EncounterScripting = null;
        BattleReport report;
        using (var battle = new SimulatedBattle(game.World.Resources, encounter, Habits.After(bouts / BoutsToLearn), seed * 1000 + bouts++)) report = battle.Play();
        game.World.MakeCurrent();
        clock.Advance(TimeSpan.FromSeconds(report.Seconds + SecondsBetween));
        var rewardInfo = new EncounterRewardInfo { Aliens = [.. encounter.LeftTeam.Describe(report.PlayerWon), .. encounter.RightTeam.Describe(!report.PlayerWon)] };
        Wait(report.PlayerWon ? profile.ApplyBattleWin(encounter, rewardInfo) : profile.ApplyBattleLoss(encounter, rewardInfo));
        return report.PlayerWon;
    }

    /// <summary>Opens the unlocked crystal, then starts the quickest one if it is ready before the player leaves. Only one unlocks at a time.</summary>
    void OpenCrystal(DateTimeOffset end)
    {
        if (unlockingId != null && clock.GetUtcNow() >= unlocksAt && inventory.GetLoot(unlockingId) is { } crystal)
        {
            Open(crystal);
            unlockingId = null;
        }
        if (unlockingId != null || inventory.GetAllLoots().MinBy(static loot => loot.TimeToUnlock) is not { } next) return;
        var readyTime = clock.GetUtcNow() + TimeSpan.FromSeconds(next.TimeToUnlock);
        if (readyTime <= end) (unlockingId, unlocksAt) = (next.InstanceID, readyTime);
    }

    void Open(ILootInstance crystal)
    {
        var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.OpenLootBox);
        services.Instantiator.Create<LootManipulator>().ApplyLootBox(request, crystal, removeLootBox: true, CurrencyType.PremiumCurrency, 0);
        Wait(profile.SendCustomRequest(request));
    }

    /// <summary>Puts the best three aliens of different kinds into the team.</summary>
    void FillTeam()
    {
        var bestIds = inventory.GetAllAliens().OrderByDescending(static alien => alien.Progress.StarTier.Current).ThenByDescending(static alien => alien.Progress.Level.Current)
            .DistinctBy(static alien => alien.Representation.AlienBase).Take(inventory.GetAlienLoadOut().Count).Select(static alien => alien.ItemInformation.InstanceID).ToList();
        if (bestIds.ToHashSet().SetEquals(inventory.GetEquipedAliens().Select(static alien => alien.ItemInformation.InstanceID))) return;
        for (int i = 0; i < bestIds.Count; i++) profile.EquipAlien(i, bestIds[i]);
        game.World.Frame(1 / 30.0, new());
    }

    /// <summary>Raises the lowest level in the team as long as there are coins.</summary>
    void LevelUp()
    {
        while (inventory.GetEquipedAliens().OrderBy(static alien => alien.Progress.Level.Current).FirstOrDefault() is { } lowest && LevelUp(lowest)) { }
    }

    /// <summary>Returns false if there are too few coins or the alien has reached its highest level.</summary>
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
