using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

public sealed class ChallengeProfileRequirements : ChallengeRequirements
{
    public bool RequireReason;
    public List<ProfileModificationReason> Reason = [];
    public EconomyInformationEvent EconomyEvent;

    public override int TimesRequirementFulfilled(ChallengeInformation challengeInformation)
    {
        if (challengeInformation is not ChallengeEconomyInformation info) return 0;
        if (RequireReason && !Reason.Contains(info.ModificationReason)) return 0;
        return info.EconomyInformationEvents.Count(economyEvent => economyEvent == EconomyEvent);
    }
}
