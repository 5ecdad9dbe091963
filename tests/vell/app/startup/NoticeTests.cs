/*
 * Opens each notice scene on its own and checks that a label gives the expected reason and that
 * the button makes the world raise OnLeave. The scenes and their texts come from Notices, so a
 * further notice needs only a row there.
 */
using Vell.App;

namespace Vell.Tests.App;

public class NoticeTests
{
    public static TheoryData<SceneDefinition, string> Notices => new()
    {
        { NoticeScenes.OtherWindow, "Vell is already open" },
        { NoticeScenes.ClosedFolder, "The game can't store anything in this folder:" },
    };

    [Theory, MemberData(nameof(Notices))]
    public void A_notice_says_why_the_game_cannot_start_and_lets_the_player_leave(SceneDefinition scene, string expectedReason)
    {
        using var game = new TestGame(scene.Name);
        game.Step();
        bool hasLeft = false;
        game.World.OnLeave += () => hasLeft = true;
        Assert.Contains(FindAll<Label>(), label => label.Text == expectedReason);
        // Single also fails if a notice has no button or more than one.
        game.Tap(FindAll<Button>().Single());
        Assert.True(hasLeft);

        IEnumerable<T> FindAll<T>() where T : class => game.World.Scenes.Find(scene.Name)!.Roots.SelectMany(static root => root.GetAllInChildren<T>());
    }
}
