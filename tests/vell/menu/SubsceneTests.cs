/*
 * Checks how SubsceneManager provides each SubsceneImage with its own copy of a template, whose
 * camera renders into the image's texture. The test takes two images of the same template through
 * one sequence: placement of the copies, masking, deactivation and destruction. Hiding an image by
 * a mask only takes the target from the camera, deactivating it switches its copy off, and
 * destroying it destroys the copy.
 */
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class SubsceneTests
{
    [Fact]
    public void A_subscene_is_rendered_at_the_size_of_its_image_and_only_while_the_image_is_visible()
    {
        using var scene = new TestServiceScene();
        scene.Test.World.Screen = new(1125, 2202);
        scene.Services.Bind<SubsceneManager>().ToNewComponentOnNewObject().Single();
        var template = new SceneObject("Set");
        // The template itself stays inactive and serves only as the source of the copies.
        template.SetActive(false);
        var camera = new SceneObject("Camera");
        camera.Transform.SetParent(template.Transform);
        var subscene = template.Add<Subscene>();
        (subscene.Camera, subscene.Size) = (camera.Add<Camera>(), new(2));
        var (firstImage, secondImage) = (AddImage(), AddImage());
        scene.Test.Step();

        // The copies are expected in the order in which the images were added, so index 0 belongs
        // to firstImage.
        var subscenes = scene.Services.Resolve<SubsceneManager>().Object.GetAllInChildren<Subscene>();
        // Each copy of the template is a cube with edges of 2 units. The gap between them is the cube's diagonal times the square root of 2: 4.899.
        Assert.Equal([0, 6.899f], subscenes.Select(static copy => MathF.Round(copy.Transform.Position.X, 3)));
        Assert.Equal((300, 200), (firstImage.RawImage.Texture!.Width, firstImage.RawImage.Texture.Height));
        Assert.Same(firstImage.RawImage.Texture, subscenes[0].Camera.Target);

        // Moves the image out of a mask and back.
        firstImage.Transform.Parent!.Object.Add<RectMask>();
        // The screen is 2202 pixels high, so an offset of 5000 puts the picture entirely outside
        // the mask. The camera reacts in the next step.
        firstImage.RawImage.Rect.AnchoredPosition = new(0, 5000);
        scene.Test.Step();
        Assert.Null(subscenes[0].Camera.Target);
        firstImage.RawImage.Rect.AnchoredPosition = default;
        scene.Test.Step();
        Assert.NotNull(subscenes[0].Camera.Target);

        // Deactivation takes effect at once, so no step is needed before the checks, unlike after
        // the destruction below.
        firstImage.Object.SetActive(false);
        Assert.Null(firstImage.RawImage.Texture);
        Assert.False(subscenes[0].Object.IsActive);
        secondImage.Object.Destroy();
        scene.Test.Step();
        Assert.False(subscenes[1].IsAlive());

        SubsceneImage AddImage()
        {
            var screen = new TemplateNode(scene.Scene.Create("Screen"), "", scene.Test.World.Resources).Canvas();
            // The picture is created inactive so that the image has its RawImage and its template
            // before it is activated.
            var picture = screen.Child("Picture", active: false).Rect(Anchor.Center, 0, 0, 300, 200);
            var image = scene.Services.Instantiator.AddComponent<SubsceneImage>(picture.Object);
            (image.RawImage, image.Template) = (picture.Add<RawImage>(), template);
            picture.Object.SetActive(true);
            return image;
        }
    }
}
