namespace Vell.Game.LiveEvents;

/// <summary>The challenge groups that are offered together in one period.</summary>
[LiveContent]
public sealed class TimedChallengeListScriptable : Asset
{
    public List<TimedChallengeScriptable> TimedChallengeList = [];
}
