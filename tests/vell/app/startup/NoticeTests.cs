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
    public void Who_cannot_play_is_told_why_and_can_leave(SceneDefinition scene, string reason)
    {
        using var game = new TestGame(scene.Name);
        game.Step();
        bool hasLeft = false;
        game.World.OnLeave += () => hasLeft = true;
        Assert.Contains(Everything<Label>(), label => label.Text == reason);
        game.Tap(Everything<Button>().Single());
        Assert.True(hasLeft);

        IEnumerable<T> Everything<T>() where T : class => game.World.Scenes.Find(scene.Name)!.Roots.SelectMany(static root => root.GetAllInChildren<T>());
    }
}
