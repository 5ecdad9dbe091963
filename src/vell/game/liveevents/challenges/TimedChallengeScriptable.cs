namespace Vell.Game.LiveEvents;

/// <summary>Challenges that belong together, with a reward for all of them.</summary>
[LiveContent]
public sealed class TimedChallengeScriptable : Asset
{
    public List<IndividualChallenge> individualChallenges = [];

    /// <summary>The id under which progress is stored.</summary>
    public string BaseID = "";
    public string titleId = "";
    public FixedRewardsScriptable? reward;

    /// <summary>The picture behind the title.</summary>
    public WeakAssetReference picture = new();
}

public sealed class IndividualChallenge
{
    public ChallengeRequirements ChallengeRequiments = null!;
    public int completionAmountRequired;
    public string LocalizedStringID = "";
    public string BaseID = "";
    public FixedRewardsScriptable? FixedReward;
}
