using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

/// <summary>
/// Replaces the circus, a generated galaxy, when its time is over. The old one stays until the server has deleted its progress. If the server
/// refuses, the next start of the game tries again.
/// </summary>
public sealed class VellHeroModeScheduler : Component
{
    [Inject] readonly VellHeroModeManager heroModeManager = null!;
    [Inject] readonly WorldMapProgressManager worldMapProgressManager = null!;
    [Inject] readonly AnalyticsEventFactory analyticsEventFactory = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;

    bool isReplacing;

    public string? Id => heroModeManager.Id;

    public HeroModeUIInfo GetHeroModeUiInfo() => heroModeManager.GetHeroModeProgress();

    public bool HasExpired => heroModeManager.HasExpired;

    public int BattlesWon => Id == null ? 0 : worldMapProgressManager.GetExistingMapProgress(Id)?.NumberOfCompletedNodes() ?? 0;

    public bool IsBeaten => BattlesWon >= GetHeroModeUiInfo().TotalNodes;

    /// <summary>Whether a replacement would delete victories that the player still needs to beat the circus.</summary>
    public bool IsInProgress => BattlesWon > 0 && !IsBeaten;

    protected override void Created()
    {
        // If the clock was wrong when the circus was started, it might stay for years. While it is in progress, it is kept nevertheless: the clock may be
        // wrong only now, and the player's victories would be lost.
        if (heroModeManager.EndsTooLate && !IsInProgress) Replace();
        else ReplaceIfExpired();
    }

    /// <summary>Does nothing if the current circus hasn't expired.</summary>
    public void ReplaceIfExpired()
    {
        if (HasExpired) Replace();
    }

    void Replace()
    {
        if (isReplacing) return;
        isReplacing = true;
        var lastBeaten = worldMapProgressManager.GetOrCreateMapProgress(Id!)?.GetLastBeatenZoneAndNode() ?? default;
        profileInterface.ApplyMapReset(ProfileModificationReason.HeroMode, Id!).Done(_ =>
        {
            isReplacing = false;
            Report(lastBeaten);
            heroModeManager.Reset();
        });
    }

    void Report(WorldMapProgress.ZoneAndNode lastBeaten)
    {
        var analyticsEvent = analyticsEventFactory.Create(VellAnalyticsEvents.HeroMode.EventTypeHeroModeReset, VellAnalyticsEvents.WithContextParameters);
        analyticsEvent.SetParam(VellAnalyticsContexts.BattleParams.StoryMode.MapID, Id!);
        if (lastBeaten.ZoneId != null) analyticsEvent.SetParam(VellAnalyticsContexts.BattleParams.StoryMode.ZoneID, lastBeaten.ZoneId);
        if (lastBeaten.NodeId != null) analyticsEvent.SetParam(VellAnalyticsContexts.BattleParams.StoryMode.NodeID, lastBeaten.NodeId);
        analyticsEvent.Report();
    }
}
