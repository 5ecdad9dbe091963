namespace Vell.Game.Rewards;

/// <summary>Binds the services that draw, request and describe rewards.</summary>
public sealed class RewardsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ResourceMultiplier>().Single();
        Container.Bind<RewardManager>().Single();
        Container.Bind<RewardRequester>().AndInterfaces().Single();
        Container.Bind<CollectedRewards.Factory>().Single();
        Container.Bind<RewardDescriptionService>().ToComponentOfTemplate(RewardDescriptionService.Template).Single();
        Container.Bind<LootManipulator>().Single();
    }
}
