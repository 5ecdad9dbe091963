using System.Runtime.CompilerServices;
using Vell.App;
using Vell.Game.Menu;
using Vell.Tests.App;

namespace Vell.Tests.Collection;

public sealed class LeftMenuTests
{
    /// <summary>Its places for aliens and crystals follow the collection, which stays, even in tabs that nobody has opened.</summary>
    [Fact]
    public void A_menu_that_was_left_doesnt_stay_in_memory()
    {
        using var game = new TestGame(MenuScene.Name);
        var left = Leave(game);
        game.Until(() => game.World.Scenes.Find(MenuScene.Name) is { HasContextRun: true });
        game.Step(60);
        GC.Collect();
        Assert.False(left.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Leave(TestGame game)
    {
        var menu = game.Resolve<PanelNavigationController>();
        game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(MenuScene.Name);
        game.Until(() => !menu.IsAlive());
        return new(menu);
    }
}
