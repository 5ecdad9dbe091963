namespace Vell.Arena;

/// <summary>Binds the parts of a view that shows how the teams prepare. Its timeline repeats.</summary>
public sealed class TorkMatchingViewInstaller : TorkViewInstaller
{
    /// <summary>Where objects for one side may be placed. Null if there is no special place.</summary>
    [Authored] public Transform? leftTorkShotContext, rightTorkShotContext;

    protected override TimelineWrap? WrapMode => TimelineWrap.Loop;

    public override void InstallBindings()
    {
        base.InstallBindings();
        if (leftTorkShotContext != null) Container.Bind<ILeftTorkShotContext>().ToInstance(CreateContext(leftTorkShotContext));
        if (rightTorkShotContext != null) Container.Bind<IRightTorkShotContext>().ToInstance(CreateContext(rightTorkShotContext));
        BindIfFound<TorkMatchingView>();
        BindIfFound<TorkBattleLine>();
    }

    static ShotContext CreateContext(Transform parent) => new(parent.Object.CreateChild("Context").Transform);
}
