using Vell.App.Debug;

namespace Vell.Tests.App;

public class RedirectTests
{
    [Fact]
    public void What_is_only_there_to_build_a_scene_never_begins()
    {
        using var test = new TestWorld();
        int begun = 0;
        test.World.Scenes.Register(new("Redirect", scene =>
        {
            scene.Create("Helper").Add<DisableImmediately>();
            var root = new SceneObject("Root");
            root.Add<UnloadSceneImmediately>();
            root.CreateChild("Below").Add<Listener>().Begins = () => begun++;
            scene.Add(root);
        }));
        var loaded = test.World.Scenes.Load("Redirect");
        Assert.Equal(["Root"], loaded.Roots.Where(static root => root.IsActive).Select(static root => root.Name));
        test.Step(3);
        Assert.Equal((0, null), (begun, test.World.Scenes.Find("Redirect")));
    }

    sealed class Listener : Component
    {
        public Action Begins = () => { };

        protected override void Start() => Begins();
    }
}
