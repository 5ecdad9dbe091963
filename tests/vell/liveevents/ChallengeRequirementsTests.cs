using Vell.Game.LiveEvents;
using Vell.Game.Profile;

namespace Vell.Tests.LiveEvents;

public class ChallengeRequirementsTests
{
    [Theory]
    [InlineData(EconomyInformationEvent.LootOpened, false, 2)]
    [InlineData(EconomyInformationEvent.AddLootBox, false, 1)]
    [InlineData(EconomyInformationEvent.LootOpened, true, 0)]    // only when a battle was won
    public void Changes_of_the_profile_count_as_often_as_they_happened(EconomyInformationEvent counted, bool requiresWin, int times)
    {
        var need = new ChallengeProfileRequirements { EconomyEvent = counted, RequireReason = requiresWin, Reason = [ProfileModificationReason.BattleWin] };
        var info = new ChallengeEconomyInformation
        {
            ModificationReason = ProfileModificationReason.OpenLootBox,
            EconomyInformationEvents = { EconomyInformationEvent.LootOpened, EconomyInformationEvent.AddLootBox, EconomyInformationEvent.LootOpened },
        };
        Assert.Equal(times, need.TimesRequirementFulfilled(info));
    }

    [Fact]
    public void Events_count_under_their_own_name()
    {
        var need = new ChallengeEventRequirement { eventName = ChallengeEventName.Login };
        Assert.Equal(3, need.TimesRequirementFulfilled(new ChallengeEventInformation(ChallengeEventName.Login, 3)));
        Assert.Equal(0, need.TimesRequirementFulfilled(new ChallengeEventInformation(ChallengeEventName.BoostUsage, 3)));
        Assert.Equal(0, need.TimesRequirementFulfilled(new ChallengeEconomyInformation()));
    }
}
