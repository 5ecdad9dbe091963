namespace Vell.Game.LiveEvents;

/// <summary>What is offered together in one period.</summary>
[LiveContent]
public sealed class TimedChallengeListScriptable : Asset
{
    public List<TimedChallengeScriptable> TimedChallengeList = [];
}
