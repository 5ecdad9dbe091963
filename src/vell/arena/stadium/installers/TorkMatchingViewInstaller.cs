namespace Vell.Arena;

/// <summary>On a view that shows how the teams prepare; its timeline runs in a circle.</summary>
public sealed class TorkMatchingViewInstaller : TorkViewInstaller
{
    /// <summary>Where things for one side may be put; null: nowhere in particular.</summary>
    [Authored] public Transform? leftTorkShotContext, rightTorkShotContext;

    protected override TimelineWrap? WrapMode => TimelineWrap.Loop;

    public override void InstallBindings()
    {
        base.InstallBindings();
        if (leftTorkShotContext != null) Container.Bind<ILeftTorkShotContext>().ToInstance(CreateContext(leftTorkShotContext));
        if (rightTorkShotContext != null) Container.Bind<IRightTorkShotContext>().ToInstance(CreateContext(rightTorkShotContext));
        BindFound<TorkMatchingView>();
        BindFound<TorkBattleLine>();
    }

    static ShotContext CreateContext(Transform place) => new(place.Object.CreateChild("Context").Transform);
}
