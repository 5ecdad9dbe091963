using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>Defines all modes: their names, when they are unlocked, and what they say about themselves.</summary>
/// <param name="heroMode">
/// Generates the circus, the galaxy of the hero mode, which is replaced every few days. Lazy because this mustn't happen before the mode is unlocked.
/// </param>
sealed class PlayModes(
    VellGalaxyMapDatabase galaxyDatabase, WorldMapProgressManager progressManager, QuickPlayManager quickPlayManager, Lazy<VellHeroModeScheduler> heroMode,
    GalaxyPrizes prizes, TutorialTracker tutorialTracker, LocalizationHelper localizationHelper, IReleaseBuildService build)
{
    /// <summary>The galaxy of the main story.</summary>
    public const string TrainingGalaxy = "MapTrainingMode";

    /// <summary>Creates the modes. The main story comes first.</summary>
    public List<PlayMode> CreateModes(NavigablePlayPanel panel)
    {
        List<PlayMode> modes =
        [
            new(UIText.Menu("panel_play_training"), "plate_training", "trophy", panel.GoToTrainingMode)
            {
                GetPriority = () => tutorialTracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>()?.GalaxyId == TrainingGalaxy ? 5 : 0,
                Describe = () => DescribeGalaxy(galaxyDatabase.MapTraining!),
                GetGalaxy = () => galaxyDatabase.MapTraining,
            },
            new(UIText.Menu("panel_play_battle"), "plate_battle", "crystal_rare", panel.GoToBattleMode)
            {
                SaveId = "BattleMode",
                GetPriority = static () => 4,
                GetLockedReason = () => ReasonUnlessComplete(panel.BattleModeUnlockedAfterUrl, "panel_play_locked_reason_battlemode_base"),
                Describe = () => DescribeGalaxy(galaxyDatabase.MapBattleMode!),
                GetGalaxy = () => galaxyDatabase.MapBattleMode,
            },
            new(UIText.Menu("panel_play_hero"), "plate_hero", "star_full", panel.GoToHeroMode)
            {
                SaveId = "HeroMode",
                GetPriority = static () => 5,
                GetLockedReason = () => ReasonUnlessComplete(panel.HeroModeUnlockedAfterUrl, "panel_play_locked_reason_heromode_base")
                    ?? (heroMode.Value.IsBeaten ? DescribeNextCircus() : (UIText?)null),
                IsBeaten = () => IsComplete(panel.HeroModeUnlockedAfterUrl) && heroMode.Value.IsBeaten,
                Describe = DescribeHeroMode,
                GetGalaxy = () => galaxyDatabase.MapHeroMode,
            },
            new(UIText.Menu("panel_play_quickplay"), "plate_quick", "energy", panel.GoToQuickPlay)
            {
                SaveId = "QuickPlay",
                GetPriority = static () => 3,
                GetLockedReason = () => quickPlayManager.IsLocked ? UIText.Menu("panel_play_locked_reason_quickplay_base") : (UIText?)null,
                Describe = () => Localize("panel_play_quickplay_new").Replace("[#amount]", FormatNumber(NewOpponentCount)),
            },
        ];
        if (galaxyDatabase.LiveGalaxies.Count > 0)
        {
            modes.Add(new(UIText.Menu("panel_play_event"), "plate_event", "planet_frost", panel.GoToLiveMaps)
            {
                SaveId = "EventMap",
                GetPriority = static () => 2,
                GetLockedReason = () => ReasonUnlessComplete(panel.EventMapUnlockedAfterUrl, "panel_play_locked_reason_event_base"),
                IsOver = () => galaxyDatabase.LiveGalaxies.Count == 0,
                Describe = () => string.Join("  •  ", galaxyDatabase.LiveGalaxies.Select(galaxy => UIText.Content(galaxy.LocalizedId).Localize(localizationHelper))),
            });
        }
        if (!build.IsReleaseBuild)
        {
            modes.Add(new("Debug Mode", "plate_event", "wrench", panel.GoToDebugMap)
            {
                IsDebug = true,
                GetLockedReason = () => tutorialTracker.IsComplete.Current ? (UIText?)null : "Finish the tutorial first you fool!",
                Describe = static () => "",
            });
        }
        return modes;
    }

    /// <summary>Returns the best prize of the next battle that has any. Null if the mode is locked or nothing is left to win.</summary>
    public IWeakAssetReference? FindPrize(PlayMode mode) =>
        mode.GetLockedReason() == null && mode.GetGalaxy() is { } galaxy ? prizes.GetRemainingPrizes(galaxy).FirstOrDefault().Best?.SimpleWeakAsset : null;

    string DescribeGalaxy(WorldMapData galaxy)
    {
        var current = Array.Find(galaxy.Zones, zone => !Array.TrueForAll(zone.Nodes, node => IsComplete(galaxy.GalaxyId, zone.Id, node.Id)));
        if (current == null) return Localize("panel_play_complete");
        string location = UIText.Content(current.ZoneEnvironment?.LocalizedNameID ?? "").Localize(localizationHelper);
        int wins = current.Nodes.Count(node => progressManager.GetExistingMapProgress(galaxy.GalaxyId)?.HasWon(current.Id, node.Id) == true);
        return $"{location}  •  {FormatNumber(wins)} / {FormatNumber(current.Nodes.Length)}";
    }

    string DescribeHeroMode()
    {
        var circus = heroMode.Value.GetHeroModeUiInfo();
        string progress = $"{FormatNumber(heroMode.Value.BattlesWon)} / {FormatNumber(circus.TotalNodes)}";
        return heroMode.Value.HasExpired ? progress : $"{localizationHelper.FormatExpiryTime(circus.ExpireTime)}  •  {progress}";
    }

    /// <summary>The next circus starts when the time of the beaten one is over.</summary>
    string DescribeNextCircus() =>
        $"{Localize("panel_play_locked_reason_heromode_expired")}\n{localizationHelper.FormatStartTime(heroMode.Value.GetHeroModeUiInfo().ExpireTime)}";

    /// <summary>
    /// Starts the next circus if the time of the old one has ended while the player is in the menu. One in progress is replaced only when the circus is
    /// first needed after a start of the game. The player can therefore finish it, and a clock that is wrong for a moment after that can't delete its
    /// victories.
    /// </summary>
    public void UpdateHeroMode()
    {
        if (heroMode is { IsValueCreated: true, Value.IsInProgress: false }) heroMode.Value.ReplaceIfExpired();
    }

    /// <summary>The number of opponents that haven't been beaten today, without those that are still locked.</summary>
    int NewOpponentCount => quickPlayManager.EncounterProgresses
        .Where((slot, index) => slot.Wins < 1 && !quickPlayManager.CheckEncounterShouldBeLocked(quickPlayManager.GetWorldMapURL(index))).Count();

    UIText? ReasonUnlessComplete(WorldMapNodeUrl node, string reason) => IsComplete(node) ? (UIText?)null : UIText.Menu(reason);

    public bool IsComplete(WorldMapNodeUrl node) => IsComplete(node.GalaxyId, node.ZoneId, node.NodeId);

    bool IsComplete(string galaxy, string zone, string node) =>
        progressManager.GetExistingMapProgress(galaxy)?.GetExistingNodeSave(zone, node)?.State == WorldMapNodeState.Complete;

    string Localize(string key) => UIText.Menu(key).Localize(localizationHelper);
    static string FormatNumber(int value) => value.ToString(CultureInfo.InvariantCulture);
}
