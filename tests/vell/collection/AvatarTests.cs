using Kestra.Vantrel.Util.Promise;
using Vell.Tests.Menu;

namespace Vell.Tests.Collection;

public sealed class AvatarTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly UIRect window;

    public AvatarTests()
    {
        window = scene.Scene.Create("Window").GetOrCreateRect();
        window.SizeDelta = new(300, 200);
    }

    public void Dispose() => scene.Dispose();

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 3)]
    public void A_picture_fits_into_its_rectangle_or_covers_it(bool fits, float scale)
    {
        var factory = scene.Services.Resolve<FillableSlotAvatarSprite.Factory>();
        var avatar = factory.Create(new WeakAssetReference("Resources/fighters/vell"), window, fits);
        avatar.SetSpriteColor(new(.5f, .5f, .5f));
        Assert.False(avatar.FullyLoaded);
        scene.Test.Step(5);
        Assert.Equal((true, scale, "fighters/vell"), (avatar.FullyLoaded, avatar.slotWindowScaleHandle.LocalScale.X, avatar.spriteImage.Sprite?.Name));
        Assert.InRange(avatar.spriteImage.Color.A, 0, .5f);
        scene.Test.RunSeconds(.6);
        Assert.Equal(new Color(.5f, .5f, .5f), avatar.spriteImage.Color);

        avatar.ReturnToPool();
        var reusedAvatar = factory.Create((Sprite?)null, window, fits);
        Assert.Same(avatar, reusedAvatar);
        Assert.False(reusedAvatar.FullyLoaded);
    }

    [Fact]
    public void An_avatar_that_was_disabled_while_loading_loads_again_when_it_is_enabled()
    {
        var avatar = scene.Services.Resolve<FillableSlotAvatarSkeleton.Factory>()
            .Create(new WeakAssetReference("Resources/fighters/vell"), 1, new(10, 0), window);
        avatar.ChangeOrientation(orientedRight: true);
        window.Object.SetActive(false);
        window.Object.SetActive(true);
        scene.Test.Step(5);
        Assert.Equal(("fighters/vell", true, "Idle"), (avatar.SkeletonImage!.Data!.Name, avatar.SkeletonImage.FlipX, avatar.SkeletonImage.Playback.CurrentName));
        Assert.True(avatar.SkeletonSpecificTransformHandle.LocalPosition.X < 0);

        Assert.InRange(avatar.FadeGroup.Alpha, 0, .9f);
        window.Object.SetActive(false);
        window.Object.SetActive(true);
        scene.Test.RunSeconds(1);
        Assert.Equal(1, avatar.FadeGroup.Alpha);
    }

    [Fact]
    public void A_figure_is_scaled_correctly_if_its_window_gets_its_size_one_frame_later()
    {
        window.SizeDelta = Vector2.Zero;
        var avatar = scene.Services.Resolve<FillableSlotAvatarSkeleton.Factory>().Create(new WeakAssetReference("Resources/fighters/vell"), 1, Vector2.Zero, window);
        scene.Test.Step();
        window.SizeDelta = new(FillableSlotAvatarSkeleton.WindowSize);
        scene.Test.Step(5);
        Assert.Equal(1, avatar.SlotWindowScaleHandle.LocalScale.X);
    }

    [Fact]
    public void An_avatar_object_stands_in_front_of_its_canvas_and_is_destroyed_with_its_avatar()
    {
        var box = scene.Scene.Create("Box");
        window.Object.Add<Canvas>();
        var avatar = scene.Services.Resolve<FillableSlotAvatarTemplate.Factory>().Create(new Found(box), window, null);
        scene.Test.Step(2);
        Assert.Same(box, avatar.Comp.Current);
        avatar.OnDepthRecalculated(default, out float depth);
        Assert.True(depth > 0 && avatar.Transform.LocalPosition.Z < 0);

        avatar.ReturnToPool();
        scene.Test.Step();
        Assert.False(box.IsAlive());
    }

    sealed class Found(SceneObject thing) : ILocator<SceneObject>
    {
        public IPromise<LocatorResult<SceneObject>> LocateAsset() => new Deferred<LocatorResult<SceneObject>>().Resolve(new(thing, IsAsset: false));
    }
}
