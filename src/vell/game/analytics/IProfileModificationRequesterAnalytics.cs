using Vell.Game.Profile;

namespace Vell.Game.Analytics;

/// <summary>Reports profile modifications. Called for each of them after the server's response has been applied.</summary>
public interface IProfileModificationRequesterAnalytics
{
    void ReportAnalytics(GameProfileModificationRequest request);
}
