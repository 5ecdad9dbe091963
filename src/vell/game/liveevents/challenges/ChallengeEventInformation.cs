namespace Vell.Game.LiveEvents;

/// <summary>Events other than battles and changes of the profile. Only <see cref="Login"/>, the first visit of a day, is ever reported.</summary>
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
