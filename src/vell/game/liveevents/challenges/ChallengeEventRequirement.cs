namespace Vell.Game.LiveEvents;

/// <summary>Counts events of one kind, such as the first visit of a day.</summary>
public sealed class ChallengeEventRequirement : ChallengeRequirements
{
    public ChallengeEventName eventName;

    public override int TimesRequirementFulfilled(ChallengeInformation challengeInformation) =>
        challengeInformation is ChallengeEventInformation info && info.ChallengeEventName == eventName ? info.NbrOfInstances : 0;
}
