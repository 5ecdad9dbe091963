using Vell.Game.Profile;

namespace Vell.Game.Analytics;

/// <summary>Called for every profile modification after its answer has been applied.</summary>
public interface IProfileModificationRequesterAnalytics
{
    void ReportAnalytics(GameProfileModificationRequest request);
}
