using System.Text.Json;
using Vell.App;
using Vell.Engine;
using Vell.Game.Model;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.Newcomer;

/// <summary>The progress of a player.</summary>
/// <param name="TutorialStep">The name of the tutorial's current requirement, or "free" after the tutorial.</param>
/// <param name="WonNodes">The number of battles won on the star map.</param>
/// <param name="NodesLeft">The number of battles in the open galaxies that aren't won yet.</param>
/// <param name="AlienLevels">The sum of the levels of all aliens.</param>
/// <param name="Crystals">The number of crystals that aren't open yet.</param>
record Standing(string TutorialStep, int WonNodes, int NodesLeft, int Aliens, int AlienLevels, int Crystals, int OpenedCrystals, int Coins, int Gems)
{
    static readonly string[] scenes = [MenuScene.Name, MapScene.Name, BattleScene.Name];

    /// <summary>Returns the current progress, or null if the player isn't in the game yet or is changing to another scene.</summary>
    public static Standing? Of(World world)
    {
        if (world.Scenes.Active is not { HasServices: true } scene || !scenes.Contains(scene.Name)) return null;
        var services = scene.Container;
        var inventory = services.Resolve<IReadableInventory>();
        var tutorial = services.Resolve<TutorialTracker>();
        var progress = services.Resolve<WorldMapProgressManager>();
        var maps = services.Resolve<VellGalaxyMapDatabase>();
        IWorldMapData?[] galaxies = [maps.MapTraining, maps.MapBattleMode, maps.MapHeroMode, .. maps.LiveGalaxies];
        return new(
            tutorial.IsComplete.Current ? "free" : tutorial.CurrentRequirement.Current?.SaveID ?? "",
            maps.AllGalaxies.Sum(CountWonNodes),
            galaxies.OfType<IWorldMapData>().Sum(galaxy => galaxy.Zones.Sum(static zone => zone.Nodes.Length) - CountWonNodes(galaxy)),
            inventory.GetAllAliens().Count,
            inventory.GetAllAliens().Sum(static alien => alien.Progress.Level.Current),
            inventory.GetAllLoots().Count,
            services.Resolve<ProfileAttributes>().NumLootBoxesOpened,
            inventory.GetCurrency(CurrencyType.BasicCurrency),
            inventory.GetCurrency(CurrencyType.PremiumCurrency));

        int CountWonNodes(IWorldMapData galaxy) => progress.GetExistingMapProgress(galaxy.GalaxyId)?.NumberOfCompletedNodes() ?? 0;
    }

    /// <summary>Returns the name of a value that has decreased although it never should, or null if there is none.</summary>
    public string? FindLoss(Standing earlier)
    {
        if (WonNodes < earlier.WonNodes) return "won battles";
        return OpenedCrystals < earlier.OpenedCrystals ? "opened crystals" : null;
    }

    public override string ToString() => $"Tutorial: {TutorialStep}. {WonNodes} battles won, {NodesLeft} left. {Aliens} aliens, {AlienLevels} levels in all. "
        + $"{Crystals} crystals, {OpenedCrystals} opened. {Coins} coins, {Gems} gems";

    public string Write() => JsonSerializer.Serialize(this);
    public static Standing Read(string text) => JsonSerializer.Deserialize<Standing>(text)!;
}
