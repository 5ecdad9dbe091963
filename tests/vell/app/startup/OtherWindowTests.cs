/*
 * Opens the scene for a second window directly and checks that it says why the game does not start
 * and that its button raises OnLeave.
 */
using Vell.App;

namespace Vell.Tests.App;

public class OtherWindowTests
{
    [Fact]
    public void Who_opens_the_game_twice_is_told_so_and_can_leave()
    {
        using var game = new TestGame(OtherWindowScene.Name);
        game.Step();
        bool hasLeft = false;
        game.World.OnLeave += () => hasLeft = true;
        Assert.Contains(Everything<Label>(), static label => label.Text == "Vell is already open");
        // Single also requires that this is the only button.
        game.Tap(Everything<Button>().Single());
        Assert.True(hasLeft);

        IEnumerable<T> Everything<T>() where T : class => game.World.Scenes.Find(OtherWindowScene.Name)!.Roots.SelectMany(static root => root.GetAllInChildren<T>());
    }
}
