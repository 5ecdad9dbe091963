/*
 * Taps each listed button on the gallery's maps page in a fresh game and waits until its journey
 * has led to the expected scene.
 */
using Vell.App;
using Vell.App.Debug;
using Vell.Tests.App;

namespace Vell.Tests.WorldMap;

public class JourneysTests
{
    [Theory]
    [InlineData("The First Lamps", MapScene.Name)]
    [InlineData("The Long Ribbon", MapScene.Name)]
    [InlineData("The Star Circus", MapScene.Name)]
    [InlineData("Debug map", MapScene.Name)]
    [InlineData("Quick bout 1", BattleScene.Name)]
    [InlineData("Quick bout 3", BattleScene.Name)]
    public void Each_button_on_the_journeys_page_of_the_gallery_opens_its_map_or_bout(string name, string scene)
    {
        using var game = new TestGame(Gallery.SceneName);
        game.World.Scenes.Find<Gallery>()!.Open(Gallery.Pages.Single(static page => page.Name == "Maps and quick bouts"));
        // The page gets these frames to appear before its buttons are looked up and tapped.
        game.Step(20);
        var button = game.World.Scenes.Find<Gallery>()!.Current!.GetAllInChildren<Button>().Single(button => button.Object.Name == name);
        game.Tap(button);
        // The scene's name alone wouldn't show that the gallery has been unloaded, so the wait
        // also requires that no gallery is found.
        game.Until(() => game.World.Scenes.Active?.Name == scene && game.World.Scenes.Find(Gallery.SceneName) == null);
        // An error in the first second of the scene would fail the test.
        game.Step(60);
    }
}
