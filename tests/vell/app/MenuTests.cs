using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Vell.App;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

public sealed class MenuTests : IDisposable
{
    readonly TestGame game = TestGame.InMenu();

    public void Dispose() => game.Dispose();

    PanelNavigationController Navigation => game.Resolve<PanelNavigationController>();
    BackButtonController BackButtons => game.Resolve<BackButtonController>();
    T Tab<T>() where T : class => (T)Navigation.GetPanel(Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is T));

    [Fact]
    public void A_tap_in_the_tray_switches_tabs_and_Escape_goes_back_until_it_asks_whether_to_quit()
    {
        Open<NavigableOptionsPanel>();
        Assert.Same(Tab<NavigableOptionsPanel>(), Navigation.CurrentPanel);

        Enter(Tab<NavigableOptionsPanel>(), "Entry0");
        Enter((Component)Navigation.CurrentPanel, "Password");
        // The second click is ignored, because the first one already closes this screen.
        for (int click = 0; click < 2; click++) BackButtons.ActiveButtons[^1].Button.Click();
        game.Until(() => Navigation.CurrentPanel is CloudAccountPanel account && account.IsFullyActive() && BackButtons.ActiveButtons is [{ Button.IsUsable: true }]);
        game.Press(Key.Escape);
        game.Until(() => Navigation.AtRoot);

        bool hasLeft = false;
        game.World.OnLeave += () => hasLeft = true;
        game.Press(Key.Escape);
        var question = game.Resolve<LeaveGameModal>();
        game.Until(() => question.ModalFullyOpen);
        game.Press(Key.Escape);
        game.Until(() => question.ModalFullyClosed.Current);
        Assert.False(hasLeft);
        game.Press(Key.Escape);
        game.Until(() => question.ModalFullyOpen);
        game.Tap(question.Object.GetAllInChildren<Button>().First(button => button.Object.Name == "Follower1"));
        Assert.True(hasLeft);
    }

    [Fact]
    public void Two_quick_taps_on_the_back_button_go_back_two_screens()
    {
        Open<NavigableOptionsPanel>();
        Enter(Tab<NavigableOptionsPanel>(), "Entry0");
        Enter((Component)Navigation.CurrentPanel, "Password");
        for (int tap = 0; tap < 2; tap++)
        {
            game.Tap(BackButtons.ActiveButtons[^1].Button);
            game.Step(6);
        }
        game.Until(() => Navigation.AtRoot, seconds: 3);
    }

    [Fact]
    public void A_tab_whose_transition_throws_does_not_block_the_navigation()
    {
        using var failingGame = new TestGame(MenuScene.Name) { ExpectsErrors = true };
        var navigation = failingGame.Resolve<PanelNavigationController>();
        failingGame.UntilMenu();
        navigation.GetPanel(navigation.Tabs[1]).OnTransitionComplete += static _ => throw new InvalidOperationException("On purpose");
        navigation.ChangePanel(navigation.Tabs[1], null);
        failingGame.Until(() => !navigation.NonInteractive, seconds: 5);
    }

    [Fact]
    public void The_tutorial_locks_all_tabs_but_one_and_points_at_that_one()
    {
        var tray = Navigation.NavOverlay;
        var playTab = Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is NavigablePlayPanel);
        var isElsewhere = new DiscernibleStruct<bool>(true);
        tray.ConfigureLocks(playTab);
        tray.ConfigureHighlight(playTab, isElsewhere);
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);

        game.Tap(tray.GetTrayButtonTransform(Navigation.Tabs[^1])!);
        Assert.True(Navigation.AtRoot);
        Open<NavigablePlayPanel>();
        Assert.Null(game.World.Scenes.Find<PointyFinger>());
    }

    [Fact]
    public void The_plus_beside_the_gems_opens_the_shop_over_any_tab_and_Escape_leads_back()
    {
        Navigation.ChangePanel(Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is NavigablePlayPanel), null);
        game.Resolve<GameHud>().SendToShopTab(null);
        game.Until(() => Navigation.AtRoot && !Navigation.NonInteractive);
        Assert.Null(game.World.Scenes.Find<ShopPanelDive>());

        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Until(() => game.World.Scenes.Find<ShopPanelDive>() is { } shop && shop.IsFullyActive() && BackButtons.ActiveButtons is [{ Button.IsUsable: true }]);
        game.Press(Key.Escape);
        game.Until(() => Navigation.AtRoot);
        Assert.Same(Tab<NavigablePlayPanel>(), Navigation.CurrentPanel);
    }

    [Fact]
    public void A_tab_button_shows_a_different_icon_when_it_is_idle_pressed_or_selected()
    {
        var tab = Navigation.NavOverlay.GetTrayButtonTransform(Navigation.Tabs[2])!.Object.GetInParents<NavigationTrayButton>()!;
        Assert.Equal([tab.Icon], VisibleIcons());
        var position = Camera.Main!.WorldToScreen(tab.Transform.Position);
        game.Fingers.Down(1, new(position.X, position.Y));
        game.Step(2);
        Assert.Equal([tab.IconPressed], VisibleIcons());
        game.Fingers.Up(1, new(position.X, position.Y));
        game.Step(2);
        Assert.Equal([tab.IconSelected], VisibleIcons());

        Image[] VisibleIcons() => [.. new[] { tab.Icon, tab.IconPressed, tab.IconSelected }.Where(static icon => icon.Object.IsActiveInHierarchy)];
    }

    [Fact]
    public void Only_buttons_inside_a_reverse_mask_can_be_tapped()
    {
        var tray = Navigation.NavOverlay;
        var (play, team) = (Navigation.Tabs[1], Navigation.Tabs[2]);
        var masks = game.Resolve<ReverseMaskContainer.Factory>();
        var position = Camera.Main!.WorldToScreen(tray.GetTrayButtonTransform(play)!.Position);
        Vector2 place = new(position.X, position.Y), size = new(50, 50);
        var (first, second) = (masks.Create(place - size, place + size), masks.Create(new(0, 0), new(10, 10)));
        game.Step();

        game.Tap(tray.GetTrayButtonTransform(team)!);
        Assert.True(Navigation.AtRoot);
        game.Tap(tray.GetTrayButtonTransform(play)!);
        game.Until(() => Navigation.AtRoot && Navigation.CurrentPanel is NavigablePlayPanel);

        first.Close();
        second.Object.Destroy();
        game.Step();
        Assert.True(second.ReverseMaskClosedDeferred.IsRejected());
        Open<NavigableOptionsPanel>();
    }

    [Fact]
    public void The_autosell_option_is_stored_when_the_player_leaves_the_options_tab()
    {
        Open<NavigableOptionsPanel>();
        Tab<NavigableOptionsPanel>().autosell.SelectedIndex = (int)AutosellType.ONE_STAR;
        Open<NavigablePlayPanel>();
        game.Until(() => game.Resolve<GameTypedCustomItemInterfaceFactory>().Create("PersistantPreference").GetItem("PersistantPreference")
            ?.Parameters.GetStringValue("EnableAutosellAlien") == "oneOrLess");
    }

    [Fact]
    public void Options_for_older_players_are_hidden_unless_the_player_is_known_to_be_old_enough()
    {
        var olderPlayersOption = Tab<NavigableOptionsPanel>().disableWhenNotOld = game.World.Scenes.Active!.Create("For older players");
        Open<NavigableOptionsPanel>();
        Assert.False(olderPlayersOption.IsActive);
    }

    [Fact]
    public void An_account_password_must_be_long_enough_and_is_saved_only_after_a_second_tap()
    {
        Open<NavigableOptionsPanel>();
        Enter(Tab<NavigableOptionsPanel>(), "Entry0");
        string copiedText = "";
        game.World.Device.OnTextCopied += text => copiedText = text;
        var account = (CloudAccountPanel)Navigation.CurrentPanel;
        game.Tap(account.accountIdentifierText);
        Assert.Equal(account.accountIdentifierText.Text, copiedText);
        Enter((Component)Navigation.CurrentPanel, "Password");
        var password = (PasswordPanel)Navigation.CurrentPanel;
        // Visiting the shop in between must not add a second save button.
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Until(() => game.World.Scenes.Find<ShopPanelDive>()?.IsFullyActive() == true && BackButtons.ActiveButtons[^1].Button.IsUsable);
        game.Press(Key.Escape);
        game.Until(password.IsFullyActive);
        Assert.Equal(1, password.confirmButtonArea.ChildCount);
        password.passwordInputField1.Text = password.passwordInputField2.Text = "short";
        var save = password.confirmButtonArea.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        game.Tap(save.Button);
        Assert.False(save.IsVisualizingConfirm.Current);
        game.Step(120);
        password.passwordInputField1.Text = password.passwordInputField2.Text = "long enough";
        game.Tap(save.Button);
        game.Until(() => save.IsVisualizingConfirm.Current);
        game.Step(60);
        Assert.Same(password, Navigation.CurrentPanel);
        game.Tap(save.Button);
        game.Until(() => Navigation.CurrentPanel == (object)account && account.IsFullyActive());
        Assert.False(account.accountLinkButton.Object.IsActive);
        Assert.StartsWith("Your game lives only on this device", account.accountStatusText.Text);
        game.Until(() => BackButtons.ActiveButtons is [{ Button.IsUsable: true }] && game.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
        game.Press(Key.Escape);
        game.Until(() => Navigation.AtRoot);
    }

    [Fact]
    public void The_debug_screen_gives_10000_gems_and_a_five_star_alien()
    {
        Open<NavigableOptionsPanel>();
        Enter(Tab<NavigableOptionsPanel>(), "Debug");
        var inventory = game.Resolve<IReadableInventory>();
        int gems = inventory.GetCurrency(CurrencyType.PremiumCurrency), aliens = inventory.GetAllAliens().Count;
        Give("Row2");
        Assert.Equal(gems + 10000, inventory.GetCurrency(CurrencyType.PremiumCurrency));
        Give("Row5");
        Assert.Contains(inventory.GetAllAliens().Skip(aliens), static alien => alien.Progress is { StarTier.Current: 5, Level.Current: > 30 });

        void Give(string row)
        {
            game.Tap(((Component)Navigation.CurrentPanel).Object.GetAllInChildren<Button>().First(button => button.Object.Name == row));
            game.Until(() => game.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
        }
    }

    [Fact]
    public void Resetting_the_save_on_the_debug_screen_restarts_the_game_with_a_new_account()
    {
        string? oldUserId = game.Resolve<IUserProfileStoredCredentials>().StoredUserID;
        Open<NavigableOptionsPanel>();
        Enter(Tab<NavigableOptionsPanel>(), "Debug");
        var panel = (DebugDepthPanel)Navigation.CurrentPanel;
        panel.AskToResetSave();
        var question = game.World.Scenes.Find<OnlineGameModal>()!;
        game.Until(() => question.ModalFullyOpen);
        question.Confirm();
        game.Until(() => !panel.IsAlive());
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        Assert.NotEqual(oldUserId, game.Resolve<IUserProfileStoredCredentials>().StoredUserID);
    }

    [Fact]
    public void A_redeem_code_is_normalised_while_it_is_typed_and_an_unknown_one_opens_a_notice()
    {
        Open<NavigableOptionsPanel>();
        Enter(Tab<NavigableOptionsPanel>(), "Entry1");
        var redeem = (CodeRedeemPanel)Navigation.CurrentPanel;
        redeem.textField.Text = "abc-def";
        Assert.Equal(("ABCDEF", false), (redeem.textField.Text, redeem.button.Interactable));
        redeem.textField.Text = "abcd-efgh-jklm-npqr-stuv";
        Assert.Equal(("ABCDEFGHJKLMNPQR", true), (redeem.textField.Text, redeem.button.Interactable));
        game.Tap(redeem.cells[^3]);
        Assert.True(redeem.textField.IsEditing);
        game.Tap(redeem.button);
        game.Until(() => game.World.Scenes.Find<OnlineGameModal>() != null);
    }

    [Fact]
    public void Quick_play_unlocks_after_a_map_win_and_its_bouts_count_and_lead_back_to_it()
    {
        Open<NavigablePlayPanel>();
        var quickMode = Mode("kit/frames/plate_quick");
        Assert.False(quickMode.Button.Interactable);

        Open<NavigableOptionsPanel>();
        Win(new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter05"));
        Open<NavigablePlayPanel>();
        game.Until(() => game.Resolve<ProfileAttributes>().GetPlayPanelButtonsUnlocked().Contains("QuickPlay"));
        Assert.True(quickMode.Button.Interactable);
        Assert.Equal("New rivals today: 1", quickMode.ModeDescriptionText.Text);

        game.Tap(quickMode);
        game.Until(() => BackButtons.ActiveButtons is [{ Button.IsUsable: true }]);
        var rows = ((QuickplayPanel)Navigation.CurrentPanel).Object.GetAllInChildren<QuickplayPanelButton>();
        Assert.Equal(5, rows.Count);
        // Each row shows only its own reward, not those of the rows before as well.
        Assert.All(rows, static row => Assert.Equal(1, row.rewardArea.ChildCount));
        // Numbered as on the map, where the lagoon's fourth bout comes after all bouts of the canyon.
        int canyonNodeCount = game.World.Resources.Load<WorldMapZoneScriptable>("ScriptableObjects/PlayWorldMap/MapTrainingMode/MapTrainingModeZone01").Nodes.Length;
        Assert.Equal((true, $"Win battle {canyonNodeCount + 4},\nMirror Lagoon"), (rows[1].lockedTitle.IsActive, rows[1].lockedText.Text));
        // Midnight passes: the opponents are replaced, and a win still counts.
        ((ManualClock)game.World.Time.Clock).Advance(TimeSpan.FromDays(1));
        game.Step(60);
        // The loading screen shows a single new tip on the way.
        var tip = game.World.Scenes.Find<LoadingPanel>()!.Object.GetInChildren<LoadingTip>(includeInactive: true)!.text;
        var tips = new HashSet<string> { tip.Text };
        game.Tap(rows[0]);
        game.Until(() =>
        {
            tips.Add(tip.Text);
            return game.World.Scenes.Active?.Name == BattleScene.Name;
        });
        Assert.Equal(2, tips.Count);

        // After the bout the player returns to the quick play screen.
        game.Robot.IsPlaying = game.WinsAtOnce = true;
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        game.Robot.IsPlaying = false;
        game.Until(() => Navigation.CurrentPanel is QuickplayPanel quickplay && quickplay.IsFullyActive());
        Assert.Equal(1, game.Resolve<QuickPlayManager>().EncounterProgresses[0].Wins);
        game.Until(() => game.Resolve<AudioPlayer>().MusicClip?.Name.Contains("menu") == true);
    }

    [Fact]
    public void Quick_play_unlocks_after_its_configured_node_and_a_slot_without_one_stays_locked()
    {
        var settings = game.Resolve<QuickPlaySettingsScriptable>();
        Win(settings.quickPlayUnlockedAfterUrl = new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter01"));
        // A slot that names no node stays locked.
        settings.encounterSlots[0].unlockedAfter = default;
        Open<NavigablePlayPanel>();
        game.Step(2);
        AssertPicturesStay();
        game.Until(() => Mode("kit/frames/plate_quick").Button.Interactable);
        Tab<NavigablePlayPanel>().GoToQuickPlay();
        game.Until(() => Navigation.CurrentPanel is QuickplayPanel);
        Assert.True(((QuickplayPanel)Navigation.CurrentPanel).firstButton.lockedTitle.IsActive);
    }

    [Fact]
    public void A_completed_circus_shows_when_the_next_one_starts_and_is_replaced_by_it()
    {
        Win(Tab<NavigablePlayPanel>().HeroModeUnlockedAfterUrl);
        var circus = game.Resolve<VellGalaxyMapDatabase>().MapHeroMode!;
        foreach (var zone in circus.Zones)
            foreach (var node in zone.Nodes) Win(new(circus.GalaxyId, zone.Id, node.Id));
        Open<NavigablePlayPanel>();
        var end = game.Resolve<VellHeroModeScheduler>().GetHeroModeUiInfo().ExpireTime;
        Assert.EndsWith($"\nStarts {end:MMMM d}", Mode("kit/frames/plate_hero").ModeDescriptionText.Text);

        // The next circus opens while the player is still in the menu.
        game.World.Frame(TimeSpan.FromDays(8).TotalSeconds);
        game.Until(() => Mode("kit/frames/plate_hero").Button.Interactable);
        AssertPicturesStay();
        Assert.NotSame(circus, game.Resolve<VellGalaxyMapDatabase>().MapHeroMode);
    }

    [Fact]
    public void An_uncompleted_circus_is_replaced_by_the_next_one_too()
    {
        Win(Tab<NavigablePlayPanel>().HeroModeUnlockedAfterUrl);
        Open<NavigablePlayPanel>();
        var circus = game.Resolve<VellGalaxyMapDatabase>().MapHeroMode;
        game.World.Frame(TimeSpan.FromDays(8).TotalSeconds);
        game.Until(() => game.Resolve<VellGalaxyMapDatabase>().MapHeroMode != circus, seconds: 5);
    }

    [Fact]
    public void Choosing_a_map_mode_without_a_team_leads_to_the_team_tab()
    {
        Open<NavigablePlayPanel>();
        for (int i = 0; i < 3; i++) game.Resolve<Inventory>().UnequipAlien(i);
        game.Tap(Mode("kit/frames/plate_training").Button);
        game.Until(() => Navigation.CurrentPanel is NavigableTeamPanel);
    }

    [Fact]
    public void A_returning_player_sees_the_title_card_and_is_then_asked_for_the_birthday()
    {
        var folder = Directory.CreateTempSubdirectory("vell-");
        using (var first = TestGame.InMenu(folder.FullName))
        {
            Assert.Null(first.World.Scenes.Find<TitleCardPanel>());
            Assert.Null(first.World.Scenes.Find<AgeGateModal>());
        }
        using (var second = new TestGame(MenuScene.Name, dataFolder: folder.FullName))
        {
            second.Until(() => second.World.Scenes.Find<TitleCardPanel>() is { IsFullyActive: true } && second.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
            second.Tap(second.World.Scenes.Find<TitleCardPanel>()!);
            second.Until(() => second.World.Scenes.Find<TitleCardPanel>() == null);
            second.Until(() => second.World.Scenes.Find<AgeGateModal>() is { ModalFullyOpen: true });
        }
    }

    void Enter(Component from, string button)
    {
        var previousPanel = Navigation.CurrentPanel;
        game.Tap(from.Object.GetAllInChildren<Button>().First(child => child.Object.Name == button));
        game.Until(() => Navigation.CurrentPanel != previousPanel && BackButtons.ActiveButtons[^1].Button.IsUsable);
    }

    void Win(WorldMapNodeUrl node) =>
        game.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(node.GalaxyId)!.CreateNodeSave(node.ZoneId, node.NodeId).State = WorldMapNodeState.Complete;

    NavigablePlayPanelButton Mode(string plate) =>
        Tab<NavigablePlayPanel>().Object.GetAllInChildren<NavigablePlayPanelButton>().First(mode => mode.BackgroundPlate.Sprite!.Name == plate);

    /// <summary>Checks that the picture of the training mode stays visible while another mode is being unlocked.</summary>
    void AssertPicturesStay() =>
        Assert.Equal(1, Mode("kit/frames/plate_training").Object.GetInChildren<FillableSlotAvatarSprite>()!.spriteImage.Color.A);

    void Open<T>() where T : class
    {
        var tab = Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is T);
        game.Tap(Navigation.NavOverlay.GetTrayButtonTransform(tab)!);
        game.Until(() => Navigation.AtRoot && !Navigation.NonInteractive);
        Assert.Same(Navigation.GetPanel(tab), Navigation.CurrentPanel);
    }
}

public class DifficultyTests
{
    [Theory]
    [InlineData(7, 10, 0)]
    [InlineData(7.5f, 10, 1)]
    [InlineData(12.5f, 10, 1)]
    [InlineData(13, 10, 2)]
    public void Three_levels_of_difference_make_a_quick_opponent_easy_or_hard(float enemy, float player, int difficulty) =>
        Assert.Equal(difficulty, QuickplayPanelButton.Compare(enemy, player));
}
