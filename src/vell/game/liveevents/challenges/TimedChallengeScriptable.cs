namespace Vell.Game.LiveEvents;

/// <summary>Defines a group of challenges and the reward for having done all of them.</summary>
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

/// <summary>Defines one challenge of a group.</summary>
public sealed class IndividualChallenge
{
    public ChallengeRequirements ChallengeRequiments = null!;
    public int completionAmountRequired;
    public string LocalizedStringID = "";
    public string BaseID = "";
    public FixedRewardsScriptable? FixedReward;
}
