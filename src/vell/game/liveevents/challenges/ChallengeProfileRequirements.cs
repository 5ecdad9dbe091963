using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

/// <summary>Counts economy events of one kind, such as opened crystals.</summary>
public sealed class ChallengeProfileRequirements : ChallengeRequirements
{
    /// <summary>Whether to count only profile changes with one of the reasons in <see cref="Reason"/>.</summary>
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
