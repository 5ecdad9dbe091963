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
    public void A_tap_in_the_tray_changes_the_tab_and_Escape_leads_back_step_by_step()
    {
        Open<NavigableOptionsPanel>();
        Assert.Same(Tab<NavigableOptionsPanel>(), Navigation.CurrentPanel);

        Enter(Tab<NavigableOptionsPanel>(), "Entry0");
        Enter((Component)Navigation.CurrentPanel, "Password");
        // Twice is once: the second one came too late for this screen.
        for (int click = 0; click < 2; click++) BackButtons.ActiveButtons[^1].Button.Click();
        game.Until(() => Navigation.CurrentPanel is CloudAccountPanel account && account.IsFullyActive() && BackButtons.ActiveButtons is [{ Button.IsInteractable: true }]);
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
    public void Two_quick_taps_lead_back_from_two_screens()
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
    public void A_tab_that_fails_holds_nobody()
    {
        using var failing = new TestGame(MenuScene.Name) { ExpectsErrors = true };
        var navigation = failing.Resolve<PanelNavigationController>();
        failing.UntilMenu();
        navigation.GetPanel(navigation.Tabs[1]).OnTransitionComplete += static _ => throw new InvalidOperationException("On purpose");
        navigation.ChangePanel(navigation.Tabs[1], null);
        failing.Until(() => !navigation.NonInteractive, seconds: 5);
    }

    [Fact]
    public void The_tutorial_leaves_one_tab_open_and_points_at_it()
    {
        var tray = Navigation.NavOverlay;
        var wanted = Navigation.Tabs.First(tab => Navigation.GetPanel(tab) is NavigablePlayPanel);
        var isElsewhere = new DiscernibleStruct<bool>(true);
        tray.ConfigureLocks(wanted);
        tray.ConfigureHighlight(wanted, isElsewhere);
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
        game.Until(() => game.World.Scenes.Find<ShopPanelDive>() is { } shop && shop.IsFullyActive() && BackButtons.ActiveButtons is [{ Button.IsInteractable: true }]);
        game.Press(Key.Escape);
        game.Until(() => Navigation.AtRoot);
        Assert.Same(Tab<NavigablePlayPanel>(), Navigation.CurrentPanel);
    }

    [Fact]
    public void A_tab_shows_the_picture_of_its_state()
    {
        var tab = Navigation.NavOverlay.GetTrayButtonTransform(Navigation.Tabs[2])!.Object.GetInParents<NavigationTrayButton>()!;
        Assert.Equal([tab.Icon], Shown());
        var seen = Camera.Main!.WorldToScreen(tab.Transform.Position);
        game.Fingers.Down(1, new(seen.X, seen.Y));
        game.Step(2);
        Assert.Equal([tab.IconPressed], Shown());
        game.Fingers.Up(1, new(seen.X, seen.Y));
        game.Step(2);
        Assert.Equal([tab.IconSelected], Shown());

        Image[] Shown() => [.. new[] { tab.Icon, tab.IconPressed, tab.IconSelected }.Where(static icon => icon.Object.IsActiveInHierarchy)];
    }

    [Fact]
    public void Around_a_reverse_mask_nothing_can_be_touched()
    {
        var tray = Navigation.NavOverlay;
        var (play, team) = (Navigation.Tabs[1], Navigation.Tabs[2]);
        var masks = game.Resolve<ReverseMaskContainer.Factory>();
        var seen = Camera.Main!.WorldToScreen(tray.GetTrayButtonTransform(play)!.Position);
        Vector2 place = new(seen.X, seen.Y), size = new(50, 50);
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
    public void What_is_sold_at_once_is_stored_when_the_player_leaves_the_options()
    {
        Open<NavigableOptionsPanel>();
        Tab<NavigableOptionsPanel>().autosell.SelectedIndex = (int)AutosellType.ONE_STAR;
        Open<NavigablePlayPanel>();
        game.Until(() => game.Resolve<GameTypedCustomItemInterfaceFactory>().Create("PersistantPreference").GetItem("PersistantPreference")
            ?.Parameters.GetStringValue("EnableAutosellAlien") == "oneOrLess");
    }

    [Fact]
    public void What_the_options_have_for_older_players_is_hidden_from_the_others()
    {
        var forOlder = Tab<NavigableOptionsPanel>().disableWhenNotOld = game.World.Scenes.Active!.Create("For older players");
        Open<NavigableOptionsPanel>();
        Assert.False(forOlder.IsActive);
    }

    [Fact]
    public void A_password_protects_the_account()
    {
        Open<NavigableOptionsPanel>();
        Enter(Tab<NavigableOptionsPanel>(), "Entry0");
        string copied = "";
        game.World.Device.OnTextCopied += text => copied = text;
        var account = (CloudAccountPanel)Navigation.CurrentPanel;
        game.Tap(account.accountIdentifierText);
        Assert.Equal(account.accountIdentifierText.Text, copied);
        Enter((Component)Navigation.CurrentPanel, "Password");
        var password = (PasswordPanel)Navigation.CurrentPanel;
        // A look into the shop on the way leaves one button to save with.
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Until(() => game.World.Scenes.Find<ShopPanelDive>()?.IsFullyActive() == true && BackButtons.ActiveButtons[^1].Button.IsInteractable);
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
        game.Until(() => BackButtons.ActiveButtons is [{ Button.IsInteractable: true }] && game.Resolve<OnlineSyncPanel>().IsFullyOffscreen);
        game.Press(Key.Escape);
        game.Until(() => Navigation.AtRoot);
    }

    [Fact]
    public void Testers_give_themselves_what_they_need()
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
    public void A_tester_who_agrees_begins_anew_as_somebody_else()
    {
        string? before = game.Resolve<IUserProfileStoredCredentials>().StoredUserID;
        Open<NavigableOptionsPanel>();
        Enter(Tab<NavigableOptionsPanel>(), "Debug");
        var panel = (DebugDepthPanel)Navigation.CurrentPanel;
        panel.AskToResetSave();
        var question = game.World.Scenes.Find<OnlineGameModal>()!;
        game.Until(() => question.ModalFullyOpen);
        question.Confirm();
        game.Until(() => !panel.IsAlive());
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        Assert.NotEqual(before, game.Resolve<IUserProfileStoredCredentials>().StoredUserID);
    }

    [Fact]
    public void A_code_is_tidied_while_it_is_typed_and_a_wrong_one_is_refused()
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
    public void A_mode_opens_once_before_the_players_eyes_and_its_opponents_can_be_fought()
    {
        Open<NavigablePlayPanel>();
        var quick = Mode("kit/frames/plate_quick");
        Assert.False(quick.Button.Interactable);

        Open<NavigableOptionsPanel>();
        Win(new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter05"));
        Open<NavigablePlayPanel>();
        game.Until(() => game.Resolve<ProfileAttributes>().GetPlayPanelButtonsUnlocked().Contains("QuickPlay"));
        Assert.True(quick.Button.Interactable);
        Assert.Equal("New rivals today: 1", quick.ModeDescriptionText.Text);

        game.Tap(quick);
        game.Until(() => BackButtons.ActiveButtons is [{ Button.IsInteractable: true }]);
        var rows = ((QuickplayPanel)Navigation.CurrentPanel).Object.GetAllInChildren<QuickplayPanelButton>();
        Assert.Equal(5, rows.Count);
        // One prize in each row, not those of the rows before as well.
        Assert.All(rows, static row => Assert.Equal(1, row.rewardArea.ChildCount));
        // Named as on the map, where the lagoon's fourth bout comes after all of the canyon's.
        int canyon = game.World.Resources.Load<WorldMapZoneScriptable>("ScriptableObjects/PlayWorldMap/MapTrainingMode/MapTrainingModeZone01").Nodes.Length;
        Assert.Equal((true, $"Win battle {canyon + 4},\nMirror Lagoon"), (rows[1].lockedTitle.IsActive, rows[1].lockedText.Text));
        // Midnight passes: who is shown then is new, and a win still counts.
        ((ManualClock)game.World.Time.Clock).Advance(TimeSpan.FromDays(1));
        game.Step(60);
        // The loading screen has one thing to tell on the way.
        var tip = game.World.Scenes.Find<LoadingPanel>()!.Object.GetInChildren<LoadingTip>(includeInactive: true)!.text;
        var told = new HashSet<string> { tip.Text };
        game.Tap(rows[0]);
        game.Until(() =>
        {
            told.Add(tip.Text);
            return game.World.Scenes.Active?.Name == BattleScene.Name;
        });
        Assert.Equal(2, told.Count);

        // After the bout the player is back where it was chosen.
        game.Robot.IsPlaying = game.WinsAtOnce = true;
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        game.Robot.IsPlaying = false;
        game.Until(() => Navigation.CurrentPanel is QuickplayPanel quickplay && quickplay.IsFullyActive());
        Assert.Equal(1, game.Resolve<QuickPlayManager>().EncounterProgresses[0].Wins);
        game.Until(() => game.Resolve<AudioPlayer>().MusicClip?.Name.Contains("menu") == true);
    }

    [Fact]
    public void Quick_bouts_open_after_the_node_that_their_settings_name()
    {
        var settings = game.Resolve<QuickPlaySettingsScriptable>();
        Win(settings.quickPlayUnlockedAfterUrl = new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter01"));
        // A place that names none stays closed.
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
    public void A_beaten_circus_says_when_the_next_one_comes_and_makes_way_for_it()
    {
        Win(Tab<NavigablePlayPanel>().HeroModeUnlockedAfterUrl);
        var circus = game.Resolve<VellGalaxyMapDatabase>().MapHeroMode!;
        foreach (var zone in circus.Zones)
            foreach (var node in zone.Nodes) Win(new(circus.GalaxyId, zone.Id, node.Id));
        Open<NavigablePlayPanel>();
        var end = game.Resolve<VellHeroModeScheduler>().GetHeroModeUiInfo().ExpireTime;
        Assert.EndsWith($"\nStarts {end:MMMM d}", Mode("kit/frames/plate_hero").ModeDescriptionText.Text);

        // Whoever waits for it sees it open.
        game.World.Frame(TimeSpan.FromDays(8).TotalSeconds);
        game.Until(() => Mode("kit/frames/plate_hero").Button.Interactable);
        AssertPicturesStay();
        Assert.NotSame(circus, game.Resolve<VellGalaxyMapDatabase>().MapHeroMode);
    }

    [Fact]
    public void A_circus_that_nobody_has_beaten_makes_way_for_the_next_one_too()
    {
        Win(Tab<NavigablePlayPanel>().HeroModeUnlockedAfterUrl);
        Open<NavigablePlayPanel>();
        var circus = game.Resolve<VellGalaxyMapDatabase>().MapHeroMode;
        game.World.Frame(TimeSpan.FromDays(8).TotalSeconds);
        game.Until(() => game.Resolve<VellGalaxyMapDatabase>().MapHeroMode != circus, seconds: 5);
    }

    [Fact]
    public void Who_has_no_team_is_led_to_it()
    {
        Open<NavigablePlayPanel>();
        for (int i = 0; i < 3; i++) game.Resolve<Inventory>().UnequipAlien(i);
        game.Tap(Mode("kit/frames/plate_training").Button);
        game.Until(() => Navigation.CurrentPanel is NavigableTeamPanel);
    }

    [Fact]
    public void Who_comes_back_is_greeted_and_then_asked_for_the_birthday()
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
        var before = Navigation.CurrentPanel;
        game.Tap(from.Object.GetAllInChildren<Button>().First(found => found.Object.Name == button));
        game.Until(() => Navigation.CurrentPanel != before && BackButtons.ActiveButtons[^1].Button.IsInteractable);
    }

    void Win(WorldMapNodeUrl node) =>
        game.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(node.GalaxyId)!.CreateNodeSave(node.ZoneId, node.NodeId).State = WorldMapNodeState.Complete;

    NavigablePlayPanelButton Mode(string plate) =>
        Tab<NavigablePlayPanel>().Object.GetAllInChildren<NavigablePlayPanelButton>().First(mode => mode.BackgroundPlate.Sprite!.Name == plate);

    /// <summary>While another mode opens.</summary>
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
    public void About_five_levels_make_the_difference(float enemy, float player, int difficulty) =>
        Assert.Equal(difficulty, QuickplayPanelButton.Compare(enemy, player));
}
