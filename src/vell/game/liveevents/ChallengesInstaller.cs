namespace Vell.Game.LiveEvents;

/// <summary>Binds the challenge services that the interface to the player's profile uses.</summary>
public sealed class ChallengesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ProfileChallengeInfoCreator>().Single();
        Container.Bind<TimedChallengeIndividual.Factory>().Single();
        Container.Bind<TimedChallengeGroup.Factory>().Single();
        Container.Bind<ChallengeExpiryReporter>().Single();
        Container.Bind<TimedChallengeService>().Single();
    }
}
