using Kestra.Vantrel.Util;
using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Borrows the two models of a bout, and tells all parts of the view when it shows them and when it returns them.</summary>
public sealed class TorkActivatableView : Component
{
    public sealed class TorkAnimationRigContainer(Transform container) : ITorkContainer
    {
        public Transform Container => container;
        public TorkAnimationRig? TorkRig { get; set; }
    }

    // The parents for everything that the view shows for its left and its right alien. An alien without one uses thisContext.
    [InjectOptional] readonly ILeftTorkShotContext? leftUISlot;
    [InjectOptional] readonly IRightTorkShotContext? rightUISlot;
    [InjectOptional] readonly DamageNumbersCanvas? damageNumbersCanvas;
    [InjectOptional] readonly IBoutViewInitializer? initializer;
    [Inject] readonly List<IBoutViewCombatEffectListener> effectResponders = [];
    [Inject] readonly List<IBoutViewLifetimeListener> lifetimeListeners = [];

    readonly DiscernibleClass<IBoutViewInfo> viewingBout = new();
    TorkAnimationRigContainer LeftContainer = null!, RightContainer = null!;
    Transform? thisContext;

    public ITorkContainer LeftTorkContainer => LeftContainer;
    public ITorkContainer RightTorkContainer => RightContainer;

    /// <summary>Null while the view isn't shown.</summary>
    public IDiscernibleValue<IBoutViewInfo> ViewingBout => viewingBout;

    public void ActivateView(IBoutViewInfo bout)
    {
        Take(LeftContainer, bout.LeftTork, leftUISlot?.Context, ShowLeftEffect);
        Take(RightContainer, bout.RightTork, rightUISlot?.Context, ShowRightEffect);
        (bout.LeftTork.Rival, bout.RightTork.Rival) = (bout.RightTork, bout.LeftTork);
        viewingBout.UpdateValue(bout);
        foreach (var listener in lifetimeListeners) listener.BoutViewActivating(bout);
        initializer?.BoutViewActivated(bout);
        bout.LeftTork.ResetTrails();
        bout.RightTork.ResetTrails();
        damageNumbersCanvas?.Clear(clearAll: false);
    }

    /// <summary>Returns the models. They stay where they are until another view takes them.</summary>
    public void DeactivateView()
    {
        if (viewingBout.Current is not { } bout) return;
        initializer?.BoutViewDeactivating(bout);
        foreach (var listener in lifetimeListeners) listener.BoutViewDeactivated(bout);
        Empty(thisContext);
        Empty(leftUISlot?.Context);
        Empty(rightUISlot?.Context);
        Release(LeftContainer, ShowLeftEffect);
        Release(RightContainer, ShowRightEffect);
        viewingBout.UpdateValue(null);
    }

    [Inject]
    void Init(ILeftTorkParent leftSlot, IRightTorkParent rightSlot) =>
        (LeftContainer, RightContainer) = (new(leftSlot.LeftTorkContainer), new(rightSlot.RightTorkContainer));

    void Take(TorkAnimationRigContainer side, TorkAnimationRig rig, Transform? context, Action<ShotEffectInfo> showEffect)
    {
        side.TorkRig = rig;
        rig.OnDamageReported += showEffect;
        rig.SetCurrentShot(context ?? (thisContext ??= Object.CreateChild("Context").Transform));
        rig.Transform.SetParent(side.Container, keepWorldPlace: false);
        (rig.Transform.LocalPosition, rig.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    static void Release(TorkAnimationRigContainer side, Action<ShotEffectInfo> showEffect)
    {
        var rig = side.TorkRig!;
        side.TorkRig = null;
        rig.OnDamageReported -= showEffect;
        if (!rig.IsAlive()) return;
        rig.SetCurrentShot(shotTransform: null);
        // Keeps the model's place, because it may be visible for a frame before the next view takes it.
        var (position, rotation) = (rig.Transform.Position, rig.Transform.Rotation);
        rig.Transform.SetParent(null, keepWorldPlace: false);
        (rig.Transform.Position, rig.Transform.Rotation) = (position, rotation);
    }

    static void Empty(Transform? context)
    {
        for (int i = (context?.ChildCount ?? 0) - 1; i >= 0; i--) context![i].Object.Destroy();
    }

    void ShowLeftEffect(ShotEffectInfo info) => ShowEffect(Direction.Left, info);
    void ShowRightEffect(ShotEffectInfo info) => ShowEffect(Direction.Right, info);

    void ShowEffect(Direction direction, ShotEffectInfo info)
    {
        foreach (var responder in effectResponders) responder.SpawnEffect(direction, info);
    }
}
