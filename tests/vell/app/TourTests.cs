/*
 * Sends a Tour through three stops, of which the first two fail in different ways, and checks that
 * it still reaches the last one and reports both failures.
 */
using System.Collections;
using Vell.App;
using Vell.App.Debug;

namespace Vell.Tests.App;

public class TourTests
{
    [Fact]
    public void The_tour_counts_a_failing_stop_as_an_error_and_goes_on_to_the_next_one()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        test.World.Scenes.Register(new("good", scene => scene.Create("Something")));
        test.World.Scenes.Register(new("broken", _ => throw new InvalidOperationException("no ground to stand on")));
        var visitedScenes = new List<string>();
        bool hasEnded = false;
        // The service with which the tour opens scenes.
        test.Scene.Container.Bind<Destination>().Single();
        var tour = test.Scene.Container.Instantiator.AddComponent<Tour>(test.Scene.Create("Tour"));
        tour.OnEnded += () => hasEnded = true;

        // The first stop fails while its scene is built, so its Visit never starts. The second
        // throws a frame into Fail, and only the third adds its name to the list.
        tour.Begin(test.World.Device.DataFolder, new("broken", Visit), new("good", Fail), new("good", Visit));
        test.Step(10);

        Assert.True(hasEnded);
        Assert.Equal(["good"], visitedScenes);
        // One error for the scene that can't be built, and one for the visit that throws.
        Assert.Equal(2, tour.ErrorCount);
        Assert.False(tour.HasSucceeded);
        // Only the test's own scene is left, so the tour must also unload the scene in which a
        // visit failed.
        Assert.Same(test.Scene, Assert.Single(test.World.Scenes.Loaded));

        IEnumerator Visit(Scene scene, ScreenPhotos _)
        {
            visitedScenes.Add(scene.Name);
            yield return null;
        }

        static IEnumerator Fail(Scene scene, ScreenPhotos _)
        {
            yield return null;
            throw new InvalidOperationException("lost the way");
        }
    }
}
