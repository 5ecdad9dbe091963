using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

/// <summary>
/// Sends the circus away when its time is over. The old one stays until the server has forgotten its progress; when the server refuses, the
/// next start tries again.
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

    protected override void Created() => ReplaceIfExpired();

    /// <summary>Does nothing while the old one has time.</summary>
    public void ReplaceIfExpired()
    {
        if (Id == null || isReplacing || !heroModeManager.IsOver) return;
        isReplacing = true;
        var lastBeaten = worldMapProgressManager.GetOrCreateMapProgress(Id)?.GetLastBeatenZoneAndNode() ?? default;
        profileInterface.ApplyMapReset(ProfileModificationReason.HeroMode, Id).Done(_ =>
        {
            isReplacing = false;
            Report(lastBeaten);
            heroModeManager.Reset();
        });
    }

    void Report(WorldMapProgress.ZoneAndNode lastBeaten)
    {
        var reset = analyticsEventFactory.Create(VellAnalyticsEvents.HeroMode.EventTypeHeroModeReset, true);
        reset.SetParam(VellAnalyticsContexts.BattleParams.StoryMode.MapID, Id!);
        if (lastBeaten.ZoneId != null) reset.SetParam(VellAnalyticsContexts.BattleParams.StoryMode.ZoneID, lastBeaten.ZoneId);
        if (lastBeaten.NodeId != null) reset.SetParam(VellAnalyticsContexts.BattleParams.StoryMode.NodeID, lastBeaten.NodeId);
        reset.Report();
    }
}
