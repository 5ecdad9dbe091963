using Vell.App.Debug;
using Vell.Game.Online;

namespace Vell.Tests.Menu;

/// <summary>A scene with all services that a single part of the game, such as a panel, needs around it.</summary>
sealed class TestServiceScene : IDisposable
{
    /// <param name="server">If null, everything behaves as if the network were down.</param>
    public TestServiceScene(ServerAddress? server = null)
    {
        if (server != null) Test.World.Container.Bind<ServerAddress>().ToInstance(server);
        Test.World.Scenes.Register(new("Pieces", Build) { Install = GalleryServices.Install });
        Scene = Test.World.Scenes.Load("Pieces");
    }

    public TestWorld Test { get; } = new();
    public Scene Scene { get; }
    public Container Services => Scene.Container;

    public T Copy<T>(string template) where T : class => Services.Instantiator.Copy<T>(template);

    public void Dispose() => Test.Dispose();

    /// <summary>The camera shows 2202 units, the height of the reference screen.</summary>
    static void Build(Scene scene) =>
        scene.Create("Camera").Add<Camera>(camera => (camera.IsMain, camera.IsOrthographic, camera.OrthographicSize) = (true, true, 1101));
}
