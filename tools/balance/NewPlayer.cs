using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>
/// Simulates a new player in the real game with its own server: opponents, rewards, crystals and prices are real, only the battles are
/// simulated. The player follows the story, and after two defeats trains at the previous node. Later days continue with the data in the folder.
/// </summary>
public sealed partial class NewPlayer : IDisposable
{
    /// <summary>The time that the player spends with loading scenes, results, rewards and the map.</summary>
    const int SecondsBetweenBattles = 35;

    /// <summary>The number of battles after which a newcomer plays like an average player.</summary>
    const float BattlesToLearn = 40;

    /// <summary>The number of defeats in a row after which the player trains at the previous node.</summary>
    const int DefeatsBeforeTraining = 2;

    const int FramesPerSecond = 30;

    /// <summary>How long the player waits for anything, in the game's time, before the game counts as stuck.</summary>
    const int MaxWaitSeconds = 120;

    readonly ManualClock clock;
    readonly VellGame game;
    readonly Container services;
    readonly Inventory inventory;
    readonly ProfileInterface profile;
    readonly int seed;
    readonly List<(WorldMapData Galaxy, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node)> story;
    int battleCount;

    /// <summary>The crystal that is being unlocked. Null if there is none.</summary>
    string? unlockingCrystalId;
    DateTimeOffset unlockTime;

    /// <param name="folder">The data folder of a player who returns on other days. Null for a player who doesn't.</param>
    /// <param name="battleCount">The number of battles that the player fought on earlier days.</param>
    public NewPlayer(int seed, string? folder = null, ManualClock? clock = null, int battleCount = 0)
    {
        (this.seed, this.clock, this.battleCount) = (seed, clock ?? new(), battleCount);
        game = QuietGame.Start(folder, seed + battleCount, this.clock);
        game.Open(MenuScene.Name);
        RunUntil(() => game.World.Scenes.Active is { HasServices: true, Name: MenuScene.Name });
        services = game.World.Scenes.Active!.Container;
        (inventory, profile) = (services.Resolve<Inventory>(), services.Resolve<ProfileInterface>());
        var galaxies = services.Resolve<VellGalaxyMapDatabase>();
        // The main story, then the second one.
        story = [.. NodesOf(galaxies.MapTraining!), .. NodesOf(galaxies.MapBattleMode!)];
    }

    /// <summary>Plays for the given time. Returns the node of each battle (from 1 along the story, 0 for others) and whether it was won.</summary>
    public IEnumerable<(int Node, bool IsWon)> Play(TimeSpan time)
    {
        var end = clock.GetUtcNow() + time;
        int nextNode = WonStoryNodes, defeats = 0;
        while (clock.GetUtcNow() < end)
        {
            // -1 after the end of the story, when the player fights other battles.
            int index = nextNode == story.Count ? -1 : defeats < DefeatsBeforeTraining || nextNode == 0 ? nextNode : nextNode - 1;
            bool isWon = index < 0 ? FightBesideStory() : Fight(story[index], GameMode.WorldMapStory);
            // After a training, the player tries the next node again.
            defeats = index < nextNode ? 0 : isWon ? 0 : defeats + 1;
            if (isWon && index == nextNode) nextNode++;
            OpenCrystal(end);
            FillTeam();
            RaiseLevels();
            yield return (index + 1, isWon);
        }
    }

    public void Dispose() => game.Quit();

    static IEnumerable<(WorldMapData Galaxy, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node)> NodesOf(WorldMapData galaxy) =>
        galaxy.Zones.SelectMany(zone => zone.Nodes.Select(node => (galaxy, zone, (IWorldMapNodeEncounterData)node)));

    bool Fight((WorldMapData Galaxy, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node) stage, GameMode mode)
    {
        game.World.MakeCurrent();
        var progress = services.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(stage.Galaxy.GalaxyId)!;
        return Fight((MutableEncounterInstance)services.Resolve<EncounterFactoryWorldMap>().Create(stage.Zone, stage.Node, progress, mode));
    }

    bool Fight(MutableEncounterInstance encounter)
    {
        // The scripting of a battle needs the complete battle screen, which a simulated battle doesn't have.
        encounter.EncounterScripting = null;
        BattleReport report;
        // Each battle of each player gets its own seed.
        using (var battle = new SimulatedBattle(game.World.Resources, encounter, Habits.WithExperience(battleCount / BattlesToLearn), seed * 1000 + battleCount++)) report = battle.Play();
        game.World.MakeCurrent();
        clock.Advance(TimeSpan.FromSeconds(report.Seconds + SecondsBetweenBattles));
        var rewardInfo = new EncounterRewardInfo { Aliens = [.. encounter.LeftTeam.Describe(report.PlayerWon), .. encounter.RightTeam.Describe(!report.PlayerWon)] };
        Wait(report.PlayerWon ? profile.ApplyBattleWin(encounter, rewardInfo) : profile.ApplyBattleLoss(encounter, rewardInfo));
        return report.PlayerWon;
    }

    /// <summary>Opens the unlocked crystal, then starts the quickest one if it is ready before the player leaves. Only one unlocks at a time.</summary>
    void OpenCrystal(DateTimeOffset end)
    {
        if (unlockingCrystalId != null && clock.GetUtcNow() >= unlockTime && inventory.GetLoot(unlockingCrystalId) is { } crystal)
        {
            Open(crystal);
            unlockingCrystalId = null;
        }
        if (unlockingCrystalId != null || inventory.GetAllLoots().MinBy(static loot => loot.TimeToUnlock) is not { } quickest) return;
        var readyTime = clock.GetUtcNow() + TimeSpan.FromSeconds(quickest.TimeToUnlock);
        if (readyTime <= end) (unlockingCrystalId, unlockTime) = (quickest.InstanceID, readyTime);
    }

    void Open(ILootInstance crystal)
    {
        var request = services.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.OpenLootBox);
        services.Instantiator.Create<LootManipulator>().ApplyLootBox(request, crystal, removeLootBox: true, CurrencyType.PremiumCurrency, currencyAmount: 0);
        Wait(profile.SendCustomRequest(request));
    }

    /// <summary>Puts the best three aliens of different kinds into the team.</summary>
    void FillTeam()
    {
        var bestIds = inventory.GetAllAliens().OrderByDescending(static alien => alien.Progress.StarTier.Current).ThenByDescending(static alien => alien.Progress.Level.Current)
            .DistinctBy(static alien => alien.Representation.AlienBase).Take(inventory.GetAlienLoadOut().Count).Select(static alien => alien.ItemInformation.InstanceID).ToList();
        if (bestIds.ToHashSet().SetEquals(inventory.GetEquipedAliens().Select(static alien => alien.ItemInformation.InstanceID))) return;
        for (int i = 0; i < bestIds.Count; i++) profile.EquipAlien(i, bestIds[i]);
        RunFrame();
    }

    /// <summary>Raises the lowest level in the team as long as there are coins.</summary>
    void RaiseLevels()
    {
        while (inventory.GetEquipedAliens().OrderBy(static alien => alien.Progress.Level.Current).FirstOrDefault() is { } lowest && TryRaiseLevel(lowest)) { }
    }

    /// <summary>Returns false if there are too few coins or the alien has reached its highest level.</summary>
    bool TryRaiseLevel(IInventoryAlienInstance alien)
    {
        int before = alien.Progress.Level.Current;
        Wait(profile.PerformAlienLevelUpInMenu(alien.ItemInformation.InstanceID, CurrencyType.BasicCurrency));
        return alien.Progress.Level.Current > before;
    }

    void Wait(IPromise promise) => RunUntil(() => !promise.IsPending());

    void RunUntil(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            if (frame > MaxWaitSeconds * FramesPerSecond) throw new TimeoutException($"The game is stuck: nothing has happened for {MaxWaitSeconds} s");
            RunFrame();
        }
    }

    void RunFrame() => game.World.Frame(1.0 / FramesPerSecond, input: new());
}
