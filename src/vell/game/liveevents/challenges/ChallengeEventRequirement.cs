namespace Vell.Game.LiveEvents;

public sealed class ChallengeEventRequirement : ChallengeRequirements
{
    public ChallengeEventName eventName;

    public override int TimesRequirementFulfilled(ChallengeInformation challengeInformation) =>
        challengeInformation is ChallengeEventInformation info && info.ChallengeEventName == eventName ? info.NbrOfInstances : 0;
}
