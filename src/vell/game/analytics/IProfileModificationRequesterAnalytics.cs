using Vell.Game.Profile;

namespace Vell.Game.Analytics;

/// <summary>Hears of every profile modification once its answer has been applied.</summary>
public interface IProfileModificationRequesterAnalytics
{
    void ReportAnalytics(GameProfileModificationRequest request);
}
