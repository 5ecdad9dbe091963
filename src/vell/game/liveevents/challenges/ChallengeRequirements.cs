namespace Vell.Game.LiveEvents;

/// <summary>Decides which of the player's actions a challenge counts.</summary>
[LiveContent]
public abstract class ChallengeRequirements : Asset
{
    /// <summary>Returns how often the action counts: 0 if the challenge ignores it.</summary>
    public abstract int TimesRequirementFulfilled(ChallengeInformation challengeInformation);
}
