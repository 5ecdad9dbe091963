/*
 * Checks the three kinds of avatars that can fill a slot of the collection: a sprite, an animated
 * figure and an object of the scene. Each test gets a new service scene with a window of 300 by
 * 200, and resolves the avatar's factory from its services. Loading and fading take frames, so the
 * tests step the scene between creating an avatar and looking at it.
 */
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

    /// <summary>
    /// In a window of 300 by 200, the smaller ratio, 200 / 100 = 2, makes the picture fit, and the
    /// larger, 300 / 100 = 3, makes it cover the window.
    /// </summary>
    [Theory]
    [InlineData(true, 200 / 100f)]
    [InlineData(false, 300 / 100f)]
    public void A_picture_of_100_by_100_is_scaled_to_fit_into_its_rectangle_or_to_cover_it(bool fits, float expectedScale)
    {
        var factory = scene.Services.Resolve<FillableSlotAvatarSprite.Factory>();
        var avatar = factory.Create(new WeakAssetReference("Resources/fighters/vell"), window, fits);
        avatar.SetSpriteColor(new(.5f, .5f, .5f));
        Assert.False(avatar.FullyLoaded);
        scene.Test.Step(5);
        Assert.True(avatar.FullyLoaded);
        Assert.Equal("fighters/vell", avatar.spriteImage.Sprite?.Name);
        Assert.Equal(expectedScale, avatar.slotWindowScaleHandle.LocalScale.X);
        // The picture fades in.
        Assert.InRange(avatar.spriteImage.Color.A, 0, .5f);
        // The colour was set before there was a picture, and has to be reached once the fade-in is
        // over.
        scene.Test.RunSeconds(.6);
        Assert.Equal(new Color(.5f, .5f, .5f), avatar.spriteImage.Color);

        // The factory gives out the returned avatar again, which must not still count as loaded
        // because of its previous picture.
        avatar.ReturnToPool();
        var reusedAvatar = factory.Create((Sprite?)null, window, fits);
        Assert.Same(avatar, reusedAvatar);
        Assert.False(reusedAvatar.FullyLoaded);
    }

    [Fact]
    public void An_avatar_that_was_disabled_while_loading_loads_again_when_it_is_enabled()
    {
        var avatar = scene.Services.Resolve<FillableSlotAvatarSkeleton.Factory>()
            .Create(new WeakAssetReference("Resources/fighters/vell"), zoom: 1, offset: new(10, 0), window);
        avatar.ChangeOrientation(orientedRight: true);
        // No frame has passed since the creation, so this interrupts the loading. The avatar is
        // inside the window and is disabled with it.
        window.Object.SetActive(false);
        window.Object.SetActive(true);
        scene.Test.Step(5);
        Assert.Equal("fighters/vell", avatar.SkeletonImage!.Data!.Name);
        Assert.Equal("Idle", avatar.SkeletonImage.Playback.CurrentName);
        // On the right side, the figure is mirrored so that it looks to the left, and its offset with it.
        Assert.True(avatar.SkeletonImage.FlipX && avatar.SkeletonSpecificTransformHandle.LocalPosition.X < 0);

        // Disabling it ends the fade-in.
        Assert.InRange(avatar.FadeGroup.Alpha, 0, .9f);
        window.Object.SetActive(false);
        window.Object.SetActive(true);
        scene.Test.RunSeconds(1);
        Assert.Equal(1, avatar.FadeGroup.Alpha);
    }

    [Fact]
    public void A_figure_is_scaled_correctly_if_its_window_gets_its_size_one_frame_later()
    {
        // Replaces the size from the constructor before the avatar exists, so that there is no
        // usable size to scale to at first.
        window.SizeDelta = Vector2.Zero;
        var avatar = scene.Services.Resolve<FillableSlotAvatarSkeleton.Factory>().Create(
            new WeakAssetReference("Resources/fighters/vell"), zoom: 1, offset: Vector2.Zero, window);
        scene.Test.Step();
        // A window of this size needs the scale 1, so a scale left over from the size of zero
        // would be noticed.
        window.SizeDelta = new(FillableSlotAvatarSkeleton.WindowSize);
        scene.Test.Step(5);
        Assert.Equal(1, avatar.SlotWindowScaleHandle.LocalScale.X);
    }

    [Fact]
    public void An_avatar_object_stands_in_front_of_its_canvas_and_is_destroyed_with_its_avatar()
    {
        var avatarObject = scene.Scene.Create("Box");
        window.Object.Add<Canvas>();
        var avatar = scene.Services.Resolve<FillableSlotAvatarTemplate.Factory>().Create(new LocatorOf(avatarObject), window, depthHandler: null);
        scene.Test.Step(2);
        // Comp is the object that the avatar shows.
        Assert.Same(avatarObject, avatar.Comp.Current);
        avatar.OnDepthRecalculated(info: default, out float neededDepth);
        // A negative Z is in front of the canvas, and the needed depth reports the room that the
        // object takes there.
        Assert.True(neededDepth > 0 && avatar.Transform.LocalPosition.Z < 0);

        avatar.ReturnToPool();
        scene.Test.Step();
        Assert.False(avatarObject.IsAlive());
    }

    /// <summary>
    /// Gives an existing object through a promise that is already resolved. It isn't an asset but
    /// the object itself, which the avatar then destroys when it returns to the pool.
    /// </summary>
    sealed class LocatorOf(SceneObject result) : ILocator<SceneObject>
    {
        public IPromise<LocatorResult<SceneObject>> LocateAsset() => new Deferred<LocatorResult<SceneObject>>().Resolve(new(result, IsAsset: false));
    }
}
