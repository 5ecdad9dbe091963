using Vell.App;
using Vell.App.Debug;
using Vell.Framework.Localization;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

public class DebugLaunchTests
{
    [Fact]
    public void The_debug_menus_set_the_language_add_aliens_and_crystals_and_start_a_quick_bout()
    {
        using var game = new TestGame(DebugLaunchScene.Name);
        var menu = game.World.Scenes.Find<DebugLaunchMenu>()!;
        menu.languageSource!.list.SelectedIndex = 6;
        menu.debugSelectSafeArea!.list.SelectedIndex = 1;
        game.Tap(Find(menu, "More"));

        game.Until(() => game.World.Scenes.Find<DebugConfigurationMenu>() != null);
        var choices = game.World.Scenes.Find<DebugConfigurationMenu>()!;
        var inventory = choices.Object.Scene!.Container.Resolve<IReadableInventory>();
        int alienCount = inventory.GetAllAliens().Count();
        game.Tap(Find(choices, "Row0"));
        game.Until(() => inventory.GetAllAliens().Count() > alienCount + 50);
        int crystals = inventory.GetAllLoots().Count;
        game.Tap(Find(choices, "Row2"));
        game.Until(() => inventory.GetAllLoots().Count > crystals);
        game.Tap(Find(choices, "Row4"));

        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
        var battle = game.World.Scenes.Active!.Container;
        Assert.IsType<EncounterSourceQuickPlay>(battle.Resolve<IEncounterInstance>().EncounterSource);
        Assert.Equal("ko", battle.Resolve<LocalizationLanguageProvider>().Language);
        Assert.Null(game.World.Scenes.Find<DebugConfigurationMenu>());
        Assert.Null(game.World.Scenes.Find<DebugLaunchMenu>());
    }

    [Theory]
    [InlineData("", "1.7.0", 1)]
    [InlineData("1.7.0", "1.7.0", 1)]
    [InlineData("1.8.0-trial", "1.8.0-trial", 2)]
    public void The_asset_bundle_version_of_the_last_launch_is_preselected(string storedVersion, string expectedVersion, int versionCount)
    {
        using var test = new TestWorld();
        test.World.Device.Preferences.Set("debug_bundle_folder_tag", storedVersion);
        var selector = new SceneObject("Version").Add<DebugSelectAssetBundleFolder>();
        (selector.list, selector.text) = (selector.Object.Add<DropDown>(), selector.Object.CreateChild("Text").Add<TextField>());
        test.Scene.Add(selector.Object);
        test.Step();

        Assert.Equal((expectedVersion, versionCount, expectedVersion), (selector.VersionContainer, selector.list.Options.Count, selector.text.Text));
    }

    static Button Find(Component menu, string name) =>
        menu.Object.GetAllInChildren<Button>(includeInactive: true).First(button => button.Object.Name == name);
}
