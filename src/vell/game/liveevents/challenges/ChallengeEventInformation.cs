namespace Vell.Game.LiveEvents;

public enum ChallengeEventName
{
    Login,
    TechniqueUsage,
    BoostUsage,
}

public sealed class ChallengeEventInformation(ChallengeEventName name, int numberOfInstances) : ChallengeInformation
{
    public ChallengeEventName ChallengeEventName => name;
    public int NbrOfInstances => numberOfInstances;
}
