using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>The player's timed challenges.</summary>
public sealed class TimedChallengeService
{
    /// <summary>Hears of every change of the profile before it is sent. Progress comes back from the server, so nothing is kept here.</summary>
    public void ReportChallengeInfo(GameProfileModificationRequest request, IReadOnlyList<ChallengeInformation> challengeInformations) { }
}
