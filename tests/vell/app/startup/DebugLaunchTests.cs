/*
 * Drives the debug menus the way a player would and checks what they leave behind. One test walks
 * from DebugLaunchMenu through DebugConfigurationMenu into a battle, and waits for each screen
 * before it touches it. The other sets a stored preference, builds the version selector alone in a
 * TestWorld and reads what it has chosen after one step.
 */
using Vell.App;
using Vell.App.Debug;
using Vell.Framework.Localization;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

public class DebugLaunchTests
{
    /// <summary>Names of buttons.</summary>
    const string AllAliensButton = "Row0", AllCrystalsButton = "Row2", QuickBoutButton = "Row4";

    [Fact]
    public void The_debug_menus_set_the_language_add_aliens_and_crystals_and_start_a_quick_bout()
    {
        using var game = new TestGame(DebugLaunchScene.Name);
        var menu = game.World.Scenes.Find<DebugLaunchMenu>()!;
        // A position in the drop-down list. The check for "ko" in the battle fails if this entry
        // stops being Korean.
        const int Korean = 6;
        menu.languageSource!.list.SelectedIndex = Korean;
        menu.debugSelectSafeArea!.list.SelectedIndex = (int)SafeAreaActivenessConfig.Portrait;
        game.Tap(Find(menu, "More"));

        game.Until(() => game.World.Scenes.Find<DebugConfigurationMenu>() != null);
        var choices = game.World.Scenes.Find<DebugConfigurationMenu>()!;
        // Resolved from the menu's own scene and then polled, so the counts below are read anew
        // after each tap.
        var inventory = choices.Object.Scene!.Container.Resolve<IReadableInventory>();
        int alienCount = inventory.GetAllAliens().Count();
        game.Tap(Find(choices, AllAliensButton));
        // The grant may take several frames. With 2 aliens at the start, the count must reach 53
        // before the test goes on.
        game.Until(() => inventory.GetAllAliens().Count() > alienCount + 50);
        int crystalCount = inventory.GetAllLoots().Count;
        game.Tap(Find(choices, AllCrystalsButton));
        game.Until(() => inventory.GetAllLoots().Count > crystalCount);
        Assert.Equal("All crystals are granted", choices.status!.Text);
        game.Tap(Find(choices, QuickBoutButton));

        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
        var battle = game.World.Scenes.Active!.Container;
        Assert.IsType<EncounterSourceQuickPlay>(battle.Resolve<IEncounterInstance>().EncounterSource);
        Assert.Equal("ko", battle.Resolve<LocalizationLanguageProvider>().Language);
        Assert.Null(game.World.Scenes.Find<DebugConfigurationMenu>());
        Assert.Null(game.World.Scenes.Find<DebugLaunchMenu>());
    }

    [Theory]
    // The version of this game is 1.7.0. It is the only choice unless another one was stored.
    [InlineData("", "1.7.0", 1)]
    [InlineData("1.7.0", "1.7.0", 1)]
    [InlineData("1.8.0-trial", "1.8.0-trial", 2)]
    public void The_asset_bundle_version_of_the_last_launch_is_preselected(string storedVersion, string expectedVersion, int versionCount)
    {
        using var test = new TestWorld();
        // Stored before the selector exists, so the value is there whenever the component reads
        // it.
        test.World.Device.Preferences.Set("debug_bundle_folder_tag", storedVersion);
        var selector = new SceneObject("Version").Add<DebugSelectAssetBundleFolder>();
        (selector.list, selector.text) = (selector.Object.Add<DropDown>(), selector.Object.CreateChild("Text").Add<TextField>());
        // Joins the scene only after its list and text are assigned, so the step finds both in
        // place.
        test.Scene.Add(selector.Object);
        test.Step();

        // VersionContainer is the selected version itself.
        Assert.Equal(expectedVersion, selector.VersionContainer);
        Assert.Equal(expectedVersion, selector.text.Text);
        Assert.Equal(versionCount, selector.list.Options.Count);
    }

    /// <summary>
    /// Also searches inactive objects. It takes the first match and throws if no button has that
    /// name.
    /// </summary>
    static Button Find(Component menu, string name) =>
        menu.Object.GetAllInChildren<Button>(includeInactive: true).First(button => button.Object.Name == name);
}
