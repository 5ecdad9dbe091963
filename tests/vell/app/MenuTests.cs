/*
 * Plays the menu of the game through simulated taps, keys, touches and frames, and checks what the
 * player would then see or find stored. Each test starts from a game that already stands in the
 * menu, opens a tab or a screen with the helpers at the end of the class, and waits for a state
 * before its next step, because panels move over several frames. Controllers and services come
 * from the game's own container, so a test can also prepare a state directly, such as a won bout.
 * A small second class checks the rating of quick play opponents without any game.
 */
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
    /// <summary>Names of buttons.</summary>
    const string AccountButton = "Entry0", RedeemCodeButton = "Entry1", QuitButton = "Follower1", TenThousandGemsButton = "Row2", FiveStarAlienButton = "Row5";

    /// <summary>Each mode of play has a picture of its own.</summary>
    const string TrainingMode = "kit/frames/plate_training", QuickMode = "kit/frames/plate_quick", CircusMode = "kit/frames/plate_hero";

    /// <summary>
    /// xUnit creates a new instance of this class for every test, so no test sees the tabs, saves
    /// or settings that another one left behind. Tests that build a game of their own run it beside
    /// this one.
    /// </summary>
    readonly TestGame game = TestGame.InMenu();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Resolved anew at each access, so that nothing keeps a controller from before a battle or a
    /// restart, after which the menu scene is loaded again.
    /// </summary>
    PanelNavigationController Navigation => game.Resolve<PanelNavigationController>();
    BackButtonController BackButtons => game.Resolve<BackButtonController>();
    /// <summary>
    /// Finds the tab by the type of its panel, not by its position, and does not open it. A test
    /// can therefore prepare a panel before the player visits it. First throws if no tab has such a
    /// panel.
    /// </summary>
    T GetTab<T>() where T : class => (T)Navigation.GetPanel(Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is T));

    [Fact]
    public void A_tap_in_the_tray_switches_tabs_and_Escape_goes_back_until_it_asks_whether_to_quit()
    {
        OpenTab<NavigableOptionsPanel>();
        Assert.Same(GetTab<NavigableOptionsPanel>(), Navigation.CurrentPanel);

        OpenScreen(GetTab<NavigableOptionsPanel>(), AccountButton);
        OpenScreen((Component)Navigation.CurrentPanel, "Password");
        // The second click is ignored, because the first one already closes this screen.
        for (int click = 0; click < 2; click++) BackButtons.ActiveButtons[^1].Button.Click();
        // The list pattern demands exactly one back button, and a usable one. Until then the
        // password screen may still be closing, and Escape would come too early.
        game.Until(() => Navigation.CurrentPanel is CloudAccountPanel account && account.IsFullyActive() && BackButtons.ActiveButtons is [{ Button.IsUsable: true }]);
        game.Press(Key.Escape);
        // The root is the tab itself, without a screen that was opened from it.
        game.Until(() => Navigation.AtRoot);

        // From here each Escape at the root toggles the question: the first opens it, the second
        // closes it without leaving, and the third opens it again for the tap on the quit button.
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
        game.Tap(question.Object.GetAllInChildren<Button>().First(button => button.Object.Name == QuitButton));
        // Checked without a wait, so the game must have raised OnLeave by the time the tap
        // returns.
        Assert.True(hasLeft);
    }

    [Fact]
    public void Two_quick_taps_on_the_back_button_go_back_two_screens()
    {
        OpenTab<NavigableOptionsPanel>();
        OpenScreen(GetTab<NavigableOptionsPanel>(), AccountButton);
        OpenScreen((Component)Navigation.CurrentPanel, "Password");
        for (int tap = 0; tap < 2; tap++)
        {
            // The last back button belongs to the foremost screen.
            game.Tap(BackButtons.ActiveButtons[^1].Button);
            // Six frames are a fifth of a second at the 30 frames per second that this class
            // reckons with. The second tap thus comes without waiting for the first screen to
            // finish closing, and looks up the last back button again.
            game.Step(6);
        }
        game.Until(() => Navigation.AtRoot, seconds: 3);
    }

    [Fact]
    public void A_tab_whose_transition_throws_does_not_block_the_navigation()
    {
        // Needs its own game, because the exception thrown below is expected here and
        // ExpectsErrors has to be set when the game is created.
        using var failingGame = new TestGame(MenuScene.Name) { ExpectsErrors = true };
        var navigation = failingGame.Resolve<PanelNavigationController>();
        failingGame.UntilMenu();
        // Subscribed before the change of panels starts, so that the exception hits the end of
        // this very transition.
        navigation.GetPanel(navigation.Tabs[1]).OnTransitionComplete += static _ => throw new InvalidOperationException("On purpose");
        navigation.ChangePanel(navigation.Tabs[1], additionalConfiguration: null);
        // NonInteractive blocks input during a change of tabs. It has to be lifted within five
        // seconds although a subscriber threw.
        failingGame.Until(() => !navigation.NonInteractive, seconds: 5);
    }

    [Fact]
    public void The_tutorial_locks_all_tabs_but_one_and_points_at_that_one()
    {
        var tray = Navigation.NavOverlay;
        var playTab = Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is NavigablePlayPanel);
        var isHighlighted = new DiscernibleStruct<bool>(true);
        // Locks and highlight are set separately, and both name the play tab: the first decides
        // which tab can still be tapped, the second brings up the finger.
        tray.ConfigureLocks(playTab);
        tray.ConfigureHighlight(playTab, isHighlighted);
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);

        // The last tab is locked, so this tap must leave the navigation at its root.
        game.Tap(tray.GetTrayButtonTransform(Navigation.Tabs[^1])!);
        Assert.True(Navigation.AtRoot);
        // OpenTab itself asserts that the play panel is the current one afterwards, which proves
        // that the one unlocked tab still works. The finger has to be gone by then.
        OpenTab<NavigablePlayPanel>();
        Assert.Null(game.World.Scenes.Find<PointyFinger>());
    }

    [Fact]
    public void The_plus_beside_the_gems_opens_the_shop_over_any_tab_and_Escape_leads_back()
    {
        // Called directly and without a wait, unlike OpenTab, so that the change is still running
        // when the next statement asks for the shop.
        Navigation.ChangePanel(Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is NavigablePlayPanel), additionalConfiguration: null);
        // Ignored, because the menu is still changing tabs.
        game.Resolve<GameHud>().SendToShopTab(tabId: null);
        game.Until(() => Navigation.AtRoot && !Navigation.NonInteractive);
        // Only meaningful after the wait above: a request that was merely delayed, not ignored,
        // would have had the time of the whole change to open the shop.
        Assert.Null(game.World.Scenes.Find<ShopPanelDive>());

        // The display of the gems, which contains the plus.
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Until(() => game.World.Scenes.Find<ShopPanelDive>() is { } shop && shop.IsFullyActive() && BackButtons.ActiveButtons is [{ Button.IsUsable: true }]);
        game.Press(Key.Escape);
        game.Until(() => Navigation.AtRoot);
        // The shop lies over the tab and does not replace it, so closing it must bring back the
        // same panel object that was open before.
        Assert.Same(GetTab<NavigablePlayPanel>(), Navigation.CurrentPanel);
    }

    [Fact]
    public void A_tab_button_shows_a_different_icon_when_it_is_idle_pressed_or_selected()
    {
        // The tray hands out the transform of the button, while the three icons belong to a
        // component on one of its parents. The tab must not be the selected one at the start, or
        // the idle icon would not be visible.
        var tab = Navigation.NavOverlay.GetTrayButtonTransform(Navigation.Tabs[2])!.Object.GetInParents<NavigationTrayButton>()!;
        Assert.Equal([tab.Icon], VisibleIcons());
        var position = Camera.Main!.WorldToScreen(tab.Transform.Position);
        // Down and Up are sent separately instead of with Tap, because the pressed icon is visible
        // only while the finger rests on the button. The two frames after each give the icons time
        // to change.
        game.Fingers.Down(new(position.X, position.Y));
        game.Step(2);
        Assert.Equal([tab.IconPressed], VisibleIcons());
        game.Fingers.Up(new(position.X, position.Y));
        game.Step(2);
        Assert.Equal([tab.IconSelected], VisibleIcons());

        // Returns the visible ones among the three icons. Comparing the result with an array of
        // one element checks both that the right icon is shown and that the other two are hidden.
        Image[] VisibleIcons() => [.. new[] { tab.Icon, tab.IconPressed, tab.IconSelected }.Where(static icon => icon.Object.IsActiveInHierarchy)];
    }

    [Fact]
    public void Only_buttons_inside_a_reverse_mask_can_be_tapped()
    {
        // Reverse masks are the bright areas of a screen that is otherwise darkened.
        var tray = Navigation.NavOverlay;
        var (play, team) = (Navigation.Tabs[1], Navigation.Tabs[2]);
        var maskFactory = game.Resolve<ReverseMaskContainer.Factory>();
        var position = Camera.Main!.WorldToScreen(tray.GetTrayButtonTransform(play)!.Position);
        Vector2 playButton = new(position.X, position.Y), margin = new(50, 50);
        // The mask reaches 50 to each side of the button's centre. For a button at (200, 80) it
        // spans (150, 30) to (250, 130).
        var playMask = maskFactory.Create(playButton - margin, playButton + margin);
        // A second mask in the corner of the screen. The play button must stay tappable although
        // this one does not contain it, so lying inside one of the masks is enough.
        var emptyMask = maskFactory.Create(bottomLeft: new(0, 0), topRight: new(10, 10));
        game.Step();

        // The team button lies outside both masks, so the tap must not reach it.
        game.Tap(tray.GetTrayButtonTransform(team)!);
        Assert.True(Navigation.AtRoot);
        game.Tap(tray.GetTrayButtonTransform(play)!);
        game.Until(() => Navigation.AtRoot && Navigation.CurrentPanel is NavigablePlayPanel);

        // The masks end in two different ways: one is closed properly, the other loses its object.
        // In the second case its deferred has to be rejected, so that whoever waits for it is not
        // left hanging.
        playMask.Close();
        emptyMask.Object.Destroy();
        game.Step();
        Assert.True(emptyMask.ReverseMaskClosedDeferred.IsRejected());
        // With both masks gone, a tab that neither of them covered can be tapped again.
        OpenTab<NavigableOptionsPanel>();
    }

    [Fact]
    public void The_autosell_option_is_stored_when_the_player_leaves_the_options_tab()
    {
        OpenTab<NavigableOptionsPanel>();
        // The index is the number of the enum value, so the entries of this option have to stand
        // in the order of AutosellType.
        GetTab<NavigableOptionsPanel>().autosell.SelectedIndex = (int)AutosellType.ONE_STAR;
        OpenTab<NavigablePlayPanel>();
        // Polls the stored item, not the panel. While the item does not exist yet, the
        // null-conditional access gives null, which differs from the text, and the wait goes on.
        // ONE_STAR is stored as "oneOrLess".
        game.Until(() => game.Resolve<GameTypedCustomItemInterfaceFactory>().Create("PersistantPreference").GetItem("PersistantPreference")
            ?.Parameters.GetStringValue("EnableAutosellAlien") == "oneOrLess");
    }

    [Fact]
    public void The_credits_scroll_by_themselves_but_rest_after_a_turn_of_the_mouse_wheel()
    {
        var credits = game.Resolve<CreditsPanel.Factory>().Create(onClose: () => { });
        credits.SetActive(true);
        // The vertical position falls as the credits advance. Nothing touches them up to here, so
        // passing the middle proves that they scroll by themselves.
        game.Until(() => credits.scrollRect.VerticalPosition < .5f);
        // Hands one turn of the wheel straight to the scroll rect. It moves the text back, which
        // is why the position must be above the middle again after 30 frames.
        credits.scrollRect.Scrolled(new(id: 0) { ScrollDelta = new(0, 1) });
        game.Step(30);
        float position = credits.scrollRect.VerticalPosition;
        Assert.True(position > .5f);
        game.Step(60);
        // Compared without a tolerance: even a slight movement during these 60 frames would fail.
        Assert.Equal(position, credits.scrollRect.VerticalPosition);
    }

    [Fact]
    public void Options_for_older_players_are_hidden_unless_the_player_is_known_to_be_old_enough()
    {
        // Puts a new object into the panel's field before the tab is opened, because opening is
        // what has to hide it. This profile has no known age, so the object must end up inactive.
        var olderPlayersOption = GetTab<NavigableOptionsPanel>().disableWhenNotOld = game.World.Scenes.Active!.Create("For older players");
        OpenTab<NavigableOptionsPanel>();
        Assert.False(olderPlayersOption.IsActive);
    }

    [Fact]
    public void An_account_password_must_be_long_enough_and_is_saved_only_after_a_second_Enter()
    {
        OpenTab<NavigableOptionsPanel>();
        OpenScreen(GetTab<NavigableOptionsPanel>(), AccountButton);
        // A tap on the account's ID copies it.
        string copiedText = "";
        // Subscribed before the tap, so that the copied text is caught when it happens.
        game.World.Device.OnTextCopied += text => copiedText = text;
        var account = (CloudAccountPanel)Navigation.CurrentPanel;
        game.Tap(account.accountIdentifierText);
        Assert.Equal(account.accountIdentifierText.Text, copiedText);
        OpenScreen((Component)Navigation.CurrentPanel, "Password");
        var password = (PasswordPanel)Navigation.CurrentPanel;
        // A tap on the display of the gems opens the shop. Visiting it in between must not add a second save button.
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Until(() => game.World.Scenes.Find<ShopPanelDive>()?.IsFullyActive() == true && BackButtons.ActiveButtons[^1].Button.IsUsable);
        game.Press(Key.Escape);
        game.Until(password.IsFullyActive);
        // One child means one save button. A second would appear if the screen built its button
        // again on each return from the shop.
        Assert.Equal(1, password.confirmButtonArea.ChildCount);
        // Both fields get the same text, so a mismatch cannot be the reason for the refusal, only
        // the five characters.
        password.passwordInputField1.Text = password.passwordInputField2.Text = "short";
        var save = password.confirmButtonArea.Object.GetInChildren<ConfirmableCurrencyPurchaseButton>()!;
        game.Tap(save.Button);
        Assert.False(save.IsVisualizingConfirm.Current);
        // Waits until the button no longer shows the failure.
        game.Step(120);
        password.passwordInputField1.Text = password.passwordInputField2.Text = "long enough";
        // Puts the focus into the second field, because Enter is meant to act from there.
        game.Tap(password.passwordInputField2);
        game.Press(Key.Enter);
        // The first Enter only turns the save button to its question. The second one, further
        // down, confirms it.
        game.Until(() => save.IsVisualizingConfirm.Current);
        // Nothing happens without a second Enter.
        game.Step(60);
        Assert.Same(password, Navigation.CurrentPanel);
        game.Press(Key.Enter);
        Assert.False(password.passwordInputField2.IsEditing);
        // The cast makes this a comparison of references: the very account screen from before has
        // to return, not a new one.
        game.Until(() => Navigation.CurrentPanel == (object)account && account.IsFullyActive());
        Assert.False(account.accountLinkButton.Object.IsActive);
        Assert.StartsWith("Your game lives only on this device", account.accountStatusText.Text);
        // The sync panel shown while saving has to be gone and the back button usable before
        // Escape is pressed.
        game.Until(() => BackButtons.ActiveButtons is [{ Button.IsUsable: true }] && game.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
        game.Press(Key.Escape);
        game.Until(() => Navigation.AtRoot);
    }

    [Fact]
    public void Tab_and_Enter_lead_from_the_ID_to_the_password_and_Enter_then_sends_the_login()
    {
        OpenTab<NavigableOptionsPanel>();
        OpenScreen(GetTab<NavigableOptionsPanel>(), AccountButton);
        OpenScreen((Component)Navigation.CurrentPanel, "Link");
        var login = ((AccountLinkPanel)Navigation.CurrentPanel).login;
        foreach (var key in new[] { Key.Tab, Key.Enter })
        {
            // Tapping the ID field again in each round gives both keys the same start. After the
            // last round the password field is still being edited, so the next Enter sends the
            // login.
            game.Tap(login.accountInputField);
            game.Press(key);
            Assert.True(login.passwordInputField.IsEditing);
        }
        game.Press(Key.Enter);
        // The notice that there is no such account.
        game.Until(() => game.World.Scenes.Find<OnlineGameModal>() != null);
    }

    [Fact]
    public void The_debug_screen_gives_10000_gems_and_a_five_star_alien()
    {
        OpenTab<NavigableOptionsPanel>();
        OpenScreen(GetTab<NavigableOptionsPanel>(), "Debug");
        var inventory = game.Resolve<IReadableInventory>();
        int gems = inventory.GetCurrency(CurrencyType.PremiumCurrency), aliens = inventory.GetAllAliens().Count;
        Tap(TenThousandGemsButton);
        Assert.Equal(gems + 10000, inventory.GetCurrency(CurrencyType.PremiumCurrency));
        Tap(FiveStarAlienButton);
        // Skips as many aliens as there were before, which leaves the new ones, as long as the
        // inventory appends them at its end.
        Assert.Contains(inventory.GetAllAliens().Skip(aliens), static alien => alien.Progress is { StarTier.Current: 5, Level.Current: > 30 });

        void Tap(string buttonName)
        {
            // Looks the button up in the current screen at each call, then waits until the sync
            // panel has left, so that the next step does not meet it.
            game.Tap(((Component)Navigation.CurrentPanel).Object.GetAllInChildren<Button>().First(button => button.Object.Name == buttonName));
            game.Until(() => game.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
        }
    }

    [Fact]
    public void Resetting_the_save_on_the_debug_screen_restarts_the_game_with_a_new_account()
    {
        string? oldUserId = game.Resolve<IUserProfileStoredCredentials>().StoredUserID;
        OpenTab<NavigableOptionsPanel>();
        OpenScreen(GetTab<NavigableOptionsPanel>(), "Debug");
        var panel = (DebugDepthPanel)Navigation.CurrentPanel;
        panel.AskToResetSave();
        // Searched without a wait, so AskToResetSave has to create the question at once. It may be
        // confirmed only when it is fully open.
        var question = game.World.Scenes.Find<OnlineGameModal>()!;
        game.Until(() => question.ModalFullyOpen);
        question.Confirm();
        // The restart ends in a scene of the same name. Without waiting for the old panel to die
        // first, the next wait would be satisfied by the old menu.
        game.Until(() => !panel.IsAlive());
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        Assert.NotEqual(oldUserId, game.Resolve<IUserProfileStoredCredentials>().StoredUserID);
    }

    [Fact]
    public void A_redeem_code_is_normalised_while_it_is_typed_and_an_unknown_one_opens_a_notice()
    {
        OpenTab<NavigableOptionsPanel>();
        OpenScreen(GetTab<NavigableOptionsPanel>(), RedeemCodeButton);
        var redeem = (CodeRedeemPanel)Navigation.CurrentPanel;
        // Codes have 8 to 16 characters.
        redeem.textField.Text = "abc-def";
        // Dashes are dropped and letters become capitals, which leaves six characters, two fewer
        // than the button requires.
        Assert.Equal("ABCDEF", redeem.textField.Text);
        Assert.False(redeem.button.Interactable);
        redeem.textField.Text = "abcd-efgh-jklm-npqr-stuv";
        // The text has 20 letters without its dashes, and everything after the sixteenth is cut
        // off.
        Assert.Equal("ABCDEFGHJKLMNPQR", redeem.textField.Text);
        Assert.True(redeem.button.Interactable);
        // A tap on any of the characters edits the text.
        game.Tap(redeem.cells[^3]);
        Assert.True(redeem.textField.IsEditing);
        game.Tap(redeem.button);
        game.Until(() => game.World.Scenes.Find<OnlineGameModal>() != null);
    }

    [Fact]
    public void Quick_play_unlocks_after_a_map_win_and_its_bouts_count_and_lead_back_to_it()
    {
        OpenTab<NavigablePlayPanel>();
        var quickMode = FindMode(QuickMode);
        Assert.False(quickMode.Button.Interactable);

        OpenTab<NavigableOptionsPanel>();
        // Leaves the play tab before the win is saved, so that opening the tab again has to pick
        // up the unlocking. The button found earlier is kept and checked again.
        SaveVictory(new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter05"));
        OpenTab<NavigablePlayPanel>();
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
        Assert.True(rows[1].lockedTitle.IsActive);
        Assert.Equal($"Win battle {canyonNodeCount + 4},\nMirror Lagoon", rows[1].lockedText.Text);
        // Midnight passes: the opponents are replaced, and a win still counts.
        ((ManualClock)game.World.Time.Clock).Advance(TimeSpan.FromDays(1));
        // Advancing the clock runs no frames. These 60 let the menu notice the new day before the
        // bout is started.
        game.Step(60);
        game.Tap(rows[0]);
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);

        // After the bout the player returns to the quick play screen.
        game.Robot.IsPlaying = game.WinsAtOnce = true;
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        game.Robot.IsPlaying = false;
        game.Until(() => Navigation.CurrentPanel is QuickplayPanel quickplay && quickplay.IsFullyActive());
        // The win belongs to the first slot, whose row was tapped after midnight.
        Assert.Equal(1, game.Resolve<QuickPlayManager>().EncounterProgresses[0].Wins);
        game.Until(() => game.Resolve<AudioPlayer>().MusicClip?.Name.Contains("menu") == true);
    }

    [Fact]
    public void A_tip_on_the_loading_screen_is_replaced_only_after_it_could_be_read()
    {
        var panel = game.World.Scenes.Find<LoadingPanel>()!;
        var tip = panel.Object.GetInChildren<LoadingTip>(includeInactive: true)!.text;
        // Long enough for the tip that was there before.
        ShowPanel(seconds: 5);
        // The texts show when a tip counts as read: after one second and after another it stays,
        // and it also lasts through the five seconds that follow. Only the showing after those
        // brings a new one.
        string text = ShowPanel(seconds: 1);
        Assert.Equal(text, ShowPanel(seconds: 1));
        Assert.Equal(text, ShowPanel(seconds: 5));
        Assert.NotEqual(text, ShowPanel(seconds: 1));

        string ShowPanel(int seconds)
        {
            // The panel is shown for as long as the lens exists, and disposing of it starts the
            // fade. The tip must not change during the fade either, hence the second comparison.
            using (panel.CreateLens(forceFadeIn: true)) game.Step(30 * seconds);
            string shownText = tip.Text;
            game.Until(() => panel.IsOffscreen);
            Assert.Equal(shownText, tip.Text);
            return shownText;
        }
    }

    [Fact]
    public void Quick_play_unlocks_after_its_configured_node_and_a_slot_without_one_stays_locked()
    {
        var settings = game.Resolve<QuickPlaySettingsScriptable>();
        // The assignment is also the argument, so the node that unlocks quick play and the node
        // that is won are the same. It happens before the tab opens, which then plays the
        // unlocking.
        SaveVictory(settings.quickPlayUnlockedAfterUrl = new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter01"));
        // A slot that names no node stays locked.
        settings.encounterSlots[0].unlockedAfter = default;
        OpenTab<NavigablePlayPanel>();
        // Two frames are enough to be in the middle of the unlocking, where the picture of the
        // training mode must not have vanished.
        game.Step(2);
        AssertTrainingPictureIsVisible();
        game.Until(() => FindMode(QuickMode).Button.Interactable);
        GetTab<NavigablePlayPanel>().GoToQuickPlay();
        game.Until(() => Navigation.CurrentPanel is QuickplayPanel);
        Assert.True(((QuickplayPanel)Navigation.CurrentPanel).firstButton.lockedTitle.IsActive);
    }

    [Fact]
    public void A_completed_circus_shows_when_the_next_one_starts_and_is_replaced_by_it()
    {
        SaveVictory(GetTab<NavigablePlayPanel>().HeroModeUnlockedAfterUrl);
        var circus = game.Resolve<VellGalaxyMapDatabase>().MapHeroMode!;
        // The circus counts as completed only with all nodes of all its zones won, so each gets a
        // victory.
        foreach (var zone in circus.Zones)
            foreach (var node in zone.Nodes) SaveVictory(new(circus.GalaxyId, zone.Id, node.Id));
        OpenTab<NavigablePlayPanel>();
        var end = game.Resolve<VellHeroModeScheduler>().GetHeroModeUiInfo().ExpireTime;
        Assert.EndsWith($"\nStarts {end:MMMM d}", FindMode(CircusMode).ModeDescriptionText.Text);

        // The next circus opens, after seven days at most, while the player is still in the menu.
        game.World.Frame(TimeSpan.FromDays(8).TotalSeconds);
        // The completed circus cannot be chosen, so the button becomes usable only through the new
        // one. This time no tab is opened, and the menu has to refresh itself.
        game.Until(() => FindMode(CircusMode).Button.Interactable);
        AssertTrainingPictureIsVisible();
        Assert.NotSame(circus, game.Resolve<VellGalaxyMapDatabase>().MapHeroMode);
    }

    [Fact]
    public void Only_a_circus_in_progress_stays_until_the_next_start_of_the_game()
    {
        SaveVictory(GetTab<NavigablePlayPanel>().HeroModeUnlockedAfterUrl);
        var firstCircus = game.Resolve<VellGalaxyMapDatabase>().MapHeroMode!;
        OpenTab<NavigablePlayPanel>();
        // Each circus lasts for seven days.
        game.World.Frame(TimeSpan.FromDays(8).TotalSeconds);
        // Nothing was won in the first circus, so it is replaced as soon as its time is over.
        game.Until(() => game.Resolve<VellGalaxyMapDatabase>().MapHeroMode != firstCircus, seconds: 5);

        var circus = game.Resolve<VellGalaxyMapDatabase>().MapHeroMode!;
        // A single win puts the second circus in progress. After the same eight days it has to be
        // the same object still, with its count of one kept.
        SaveVictory(new(circus.GalaxyId, circus.Zones[0].Id, circus.Zones[0].Nodes[0].Id));
        game.World.Frame(TimeSpan.FromDays(8).TotalSeconds);
        game.Step(60);
        Assert.Same(circus, game.Resolve<VellGalaxyMapDatabase>().MapHeroMode);
        Assert.StartsWith("1 / ", FindMode(CircusMode).ModeDescriptionText.Text);
        GetTab<NavigablePlayPanel>().GoToHeroMode();
        game.Until(() => game.World.Scenes.Find<ProgressionMapPanel>() is { } map && map.progressText.Text.StartsWith("1 / "));
    }

    [Fact]
    public void Choosing_a_map_mode_without_a_team_leads_to_the_team_tab()
    {
        OpenTab<NavigablePlayPanel>();
        // Empties all three slots of the team, because a single alien left in one of them would
        // still be a team.
        for (int slot = 0; slot < 3; slot++) game.Resolve<Inventory>().UnequipAlien(slot);
        game.Tap(FindMode(TrainingMode).Button);
        game.Until(() => Navigation.CurrentPanel is NavigableTeamPanel);
    }

    [Fact]
    public void A_returning_player_sees_the_title_card_and_is_then_asked_for_the_birthday()
    {
        // Both games share this data folder, which is what makes the player of the second one a
        // returning player. The first is disposed before the second starts, so that its save is
        // complete and released.
        var folder = Directory.CreateTempSubdirectory("vell-");
        using (var firstGame = TestGame.InMenu(folder.FullName))
        {
            Assert.Null(firstGame.World.Scenes.Find<TitleCardPanel>());
            Assert.Null(firstGame.World.Scenes.Find<AgeGateModal>());
        }
        using (var secondGame = new TestGame(MenuScene.Name, dataFolder: folder.FullName))
        {
            // The loading screen has to be off the screen as well, or it could catch the tap meant
            // for the title card.
            secondGame.Until(() => secondGame.World.Scenes.Find<TitleCardPanel>() is { IsFullyActive: true } && secondGame.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
            secondGame.Tap(secondGame.World.Scenes.Find<TitleCardPanel>()!);
            secondGame.Until(() => secondGame.World.Scenes.Find<TitleCardPanel>() == null);
            secondGame.Until(() => secondGame.World.Scenes.Find<AgeGateModal>() is { ModalFullyOpen: true });
        }
    }

    /// <summary>Taps a button that leads to another screen, and waits until that is open.</summary>
    void OpenScreen(Component currentScreen, string buttonName)
    {
        // Remembered before the tap, because the wait recognises the new screen by its difference
        // from this one. A usable back button then shows that the screen has finished opening.
        var previousPanel = Navigation.CurrentPanel;
        game.Tap(currentScreen.Object.GetAllInChildren<Button>().First(button => button.Object.Name == buttonName));
        game.Until(() => Navigation.CurrentPanel != previousPanel && BackButtons.ActiveButtons[^1].Button.IsUsable);
    }

    /// <summary>Saves the bout at this node of the map as won.</summary>
    void SaveVictory(WorldMapNodeUrl node) =>
        game.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(node.GalaxyId)!.CreateNodeSave(node.ZoneId, node.NodeId).State = WorldMapNodeState.Complete;

    /// <summary>
    /// Tells the modes apart by the sprite of their background plate, so each constant must match
    /// one picture exactly. It works while another tab is open too.
    /// </summary>
    NavigablePlayPanelButton FindMode(string picture) =>
        GetTab<NavigablePlayPanel>().Object.GetAllInChildren<NavigablePlayPanelButton>().First(mode => mode.BackgroundPlate.Sprite!.Name == picture);

    /// <summary>Checks that the picture of the training mode stays visible while another mode is being unlocked.</summary>
    void AssertTrainingPictureIsVisible() =>
        Assert.Equal(1, FindMode(TrainingMode).Object.GetInChildren<FillableSlotAvatarSprite>()!.spriteImage.Color.A);

    /// <summary>
    /// Goes through the tray like a player, so it fails where a tab is locked or covered. Both
    /// conditions of the wait matter: the root alone can be reached while input is still blocked.
    /// </summary>
    void OpenTab<T>() where T : class
    {
        var tab = Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is T);
        game.Tap(Navigation.NavOverlay.GetTrayButtonTransform(tab)!);
        game.Until(() => Navigation.AtRoot && !Navigation.NonInteractive);
        Assert.Same(Navigation.GetPanel(tab), Navigation.CurrentPanel);
    }
}

public class DifficultyTests
{
    /// <summary>
    /// These are the numbers that Compare returns, so they have to change together with it.
    /// </summary>
    const int Easy = 0, Even = 1, Hard = 2;

    /// <summary>
    /// The cases lie on both sides of each limit: 7 against 10 is three levels below and easy, 7.5
    /// is only 2.5 below and even. Above, 12.5 is still even and 13 is hard, so exactly three
    /// levels already count.
    /// </summary>
    [Theory]
    [InlineData(7, 10, Easy)]
    [InlineData(7.5f, 10, Even)]
    [InlineData(12.5f, 10, Even)]
    [InlineData(13, 10, Hard)]
    public void Three_levels_of_difference_make_a_quick_opponent_easy_or_hard(float opponentLevel, float playerLevel, int expectedDifficulty) =>
        Assert.Equal(expectedDifficulty, QuickplayPanelButton.Compare(opponentLevel, playerLevel));
}
