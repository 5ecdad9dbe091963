namespace Vell.Game.LiveEvents;

/// <summary>What a challenge counts.</summary>
[LiveContent]
public abstract class ChallengeRequirements : Asset
{
    /// <summary>0 for things that it doesn't count.</summary>
    public abstract int TimesRequirementFulfilled(ChallengeInformation challengeInformation);
}
