using System.Text.Json;
using Vell.App;
using Vell.Engine;
using Vell.Game.Model;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.Newcomer;

/// <summary>How far a player has come.</summary>
/// <param name="Nodes">Bouts on the star map that are won.</param>
/// <param name="Left">Those that are open and not won yet.</param>
record Standing(string Lesson, int Nodes, int Left, int Aliens, int Levels, int Crystals, int Opened, int Coins, int Gems)
{
    static readonly string[] scenes = [MenuScene.Name, MapScene.Name, BattleScene.Name];

    /// <summary>Null: the player isn't in the game yet, or on the way to another scene.</summary>
    public static Standing? Of(World world)
    {
        if (world.Scenes.Active is not { HasContextRun: true } scene || !scenes.Contains(scene.Name)) return null;
        var services = scene.Container;
        var inventory = services.Resolve<IReadableInventory>();
        var tutorial = services.Resolve<TutorialTracker>();
        var progress = services.Resolve<WorldMapProgressManager>();
        var maps = services.Resolve<VellGalaxyMapDatabase>();
        IWorldMapData?[] open = [maps.MapTraining, maps.MapBattleMode, maps.MapHeroMode, .. maps.LiveGalaxies];
        return new(
            tutorial.IsComplete.Current ? "free" : tutorial.CurrentRequirement.Current?.SaveID ?? "",
            maps.AllGalaxies.Sum(WonIn),
            open.OfType<IWorldMapData>().Sum(galaxy => galaxy.Zones.Sum(static zone => zone.Nodes.Length) - WonIn(galaxy)),
            inventory.GetAllAliens().Count,
            inventory.GetAllAliens().Sum(static alien => alien.Progress.Level.Current),
            inventory.GetAllLoots().Count,
            services.Resolve<ProfileAttributes>().NumLootBoxesOpened,
            inventory.GetCurrency(CurrencyType.BasicCurrency),
            inventory.GetCurrency(CurrencyType.PremiumCurrency));

        int WonIn(IWorldMapData galaxy) => progress.GetExistingMapProgress(galaxy.GalaxyId)?.NumberOfCompletedNodes() ?? 0;
    }

    /// <summary>What never grows less, whatever the player does; null: nothing did.</summary>
    public string? FindLoss(Standing before)
    {
        if (Nodes < before.Nodes) return "won bouts";
        return Opened < before.Opened ? "opened crystals" : null;
    }

    public string Write() => JsonSerializer.Serialize(this);
    public static Standing Read(string text) => JsonSerializer.Deserialize<Standing>(text)!;
}
