using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class SubsceneTests
{
    [Fact]
    public void A_subscene_is_rendered_at_the_size_of_its_image_and_only_while_that_is_visible()
    {
        using var scene = new TestServiceScene();
        scene.Test.World.Screen = new(1125, 2202);
        scene.Services.Bind<SubsceneManager>().ToNewComponentOnNewObject().Single();
        var template = new SceneObject("Set");
        template.SetActive(false);
        var camera = new SceneObject("Camera");
        camera.Transform.SetParent(template.Transform);
        var subscene = template.Add<Subscene>();
        (subscene.Camera, subscene.Size) = (camera.Add<Camera>(), new(2));
        var (first, second) = (Show(), Show());
        scene.Test.Step();

        var subscenes = scene.Services.Resolve<SubsceneManager>().Object.GetAllInChildren<Subscene>();
        Assert.Equal([0, 6.899f], subscenes.Select(static copy => MathF.Round(copy.Transform.Position.X, 3)));
        Assert.Equal((300, 200), (first.RawImage.Texture!.Width, first.RawImage.Texture.Height));
        Assert.Same(first.RawImage.Texture, subscenes[0].Camera.Target);

        var window = first.Transform.Parent!.Object;
        window.Add<RectMask>();
        first.RawImage.Rect.AnchoredPosition = new(0, 5000);
        scene.Test.Step();
        Assert.Null(subscenes[0].Camera.Target);
        first.RawImage.Rect.AnchoredPosition = default;
        scene.Test.Step();
        Assert.NotNull(subscenes[0].Camera.Target);

        first.Object.SetActive(false);
        Assert.Null(first.RawImage.Texture);
        Assert.False(subscenes[0].Object.IsActive);
        second.Object.Destroy();
        scene.Test.Step();
        Assert.False(subscenes[1].IsAlive());

        SubsceneImage Show()
        {
            var screen = new TemplateNode(scene.Scene.Create("Screen"), "", scene.Test.World.Resources).Canvas();
            var picture = screen.Child("Picture", active: false).Rect(Anchor.Center, 0, 0, 300, 200);
            var image = scene.Services.Instantiator.AddComponent<SubsceneImage>(picture.Object);
            (image.RawImage, image.Template) = (picture.Add<RawImage>(), template);
            picture.Object.SetActive(true);
            return image;
        }
    }
}
