/*
 * Loads a scene that unloads itself at once into a bare test world, and checks that it disappears
 * without any component below its root having started.
 */
using Vell.App.Debug;

namespace Vell.Tests.App;

public class RedirectTests
{
    [Fact]
    public void A_scene_that_unloads_itself_immediately_never_starts_its_components()
    {
        using var test = new TestWorld();
        int startCount = 0;
        test.World.Scenes.Register(new("Redirect", scene =>
        {
            scene.Create("Helper").Add<DisableImmediately>();
            var root = new SceneObject("Root");
            root.Add<UnloadSceneImmediately>();
            // Sits below the object that unloads the scene, so a Start that runs too early raises
            // the count.
            root.CreateChild("Below").Add<Listener>().Started = () => startCount++;
            scene.Add(root);
        }));
        var redirect = test.World.Scenes.Load("Redirect");
        // The helper has deactivated itself.
        Assert.Equal(["Root"], redirect.Roots.Where(static root => root.IsActive).Select(static root => root.Name));
        test.Step(3);
        Assert.Equal(0, startCount);
        Assert.Null(test.World.Scenes.Find("Redirect"));
    }

    sealed class Listener : Component
    {
        /// <summary>
        /// Does nothing by default, so Start can call it without a check for null.
        /// </summary>
        public Action Started = () => { };

        protected override void Start() => Started();
    }
}
