/*
 * Plays through the live event screens of the menu: claiming challenges, entering a tournament and
 * answering announcement banners. Most tests use one game that has been started into the menu, and
 * those that need a restart, another date or a server with other options start a second one.
 * Banner tests replace the queue in GRBAnnouncementDatabase, ask BannerDisplayService for the next
 * banner and watch IsFinished to learn when it has been dealt with. As the screens are animated,
 * nearly every action is followed by a wait for a visible state before the next one.
 */
using Vell.App;
using Vell.Framework.Online;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.WorldMap;
using Vell.Server.Testing;
using Vell.Tests.App;

namespace Vell.Tests.LiveEvents;

/// <summary>Tests challenges, tournaments and announcements by touch, with the live content of the server.</summary>
public sealed class LiveEventScreenTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of this class for each test case, so each one begins with a
    /// newly started game, which Dispose ends.
    /// </summary>
    readonly TestGame game = TestGame.InMenu();

    PanelNavigationController Navigation => game.Resolve<PanelNavigationController>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Claiming_a_completed_challenge_marks_it_and_lowers_the_number_of_claimable_ones()
    {
        // Kept now, because CurrentPanel returns another panel as soon as the challenges open.
        var home = (NavigableHomePanel)Navigation.CurrentPanel;
        var challenges = game.Resolve<TimedChallengeService>();
        // The login challenge is completed by starting the game, but its result arrives only after
        // some frames. The badge on the button follows the same number, so it is awaited next.
        game.Until(() => challenges.NbrOfClaimableChallenges.Current > 0);
        game.Until(() => home.dailyChallengeButton.notificationBadge.Object.IsActiveInHierarchy);
        game.Step(30);
        game.Tap(home.dailyChallengeButton.button);
        WaitForPanel<TimedChallengePanel>();

        // Other challenges may be claimable too, so the test compares with the number before the
        // tap instead of with zero.
        int claimableCount = challenges.NbrOfClaimableChallenges.Current;
        var panel = ((TimedChallengePanel)Navigation.CurrentPanel).Object;
        // Scrolls to the end of the list, where the daily challenges are. One of them is completed by starting the game.
        panel.GetInChildren<ScrollView>()!.VerticalPosition = 0;
        game.Step(2);
        // Looks for a visible claim button, so the test doesn't depend on which challenge of the
        // day was completed.
        var completedChallenge = panel.GetAllInChildren<TimedChallengePanelIndividualChallenge>().First(static row => row.claim.claimButton.Object.IsActiveInHierarchy);
        game.Tap(completedChallenge.claim.claimButton);
        game.Until(() => completedChallenge.claim.completeMarker.IsActiveInHierarchy);
        Assert.Equal(claimableCount - 1, challenges.NbrOfClaimableChallenges.Current);

        // Loads the challenges again, as a restart does.
        game.Resolve<TimedChallengeServiceController>().UpdateChallenges();
        // Gives the sync panel time to appear. Without these frames, the wait below could succeed
        // before the panel has opened at all.
        game.Step(60);
        game.Until(() => Find<OnlineSyncPanel>()!.IsFullyOffscreen);
        // The player has seen these challenges, so they are no longer marked as new.
        Assert.Contains(panel.GetAllInChildren<TimedChallengePanelChallengeComp>(), static group => !group.newMarker.IsActive);
    }

    [Fact]
    public void A_new_day_while_the_challenges_close_does_not_leave_the_sync_panel_open()
    {
        game.Step(30);
        game.Tap(((NavigableHomePanel)Navigation.CurrentPanel).dailyChallengeButton.button);
        WaitForPanel<TimedChallengePanel>();
        game.Press(Key.Escape);
        // The panel is still closing when the challenges of the new day are loaded.
        game.Step(8);
        // Loads the challenges directly, without moving the clock, so that the moment relative to
        // the closing panel is exact.
        game.Resolve<TimedChallengeServiceController>().UpdateChallenges();
        game.Step(60);
        // The short limit makes a sync panel that stays open fail the test.
        game.Until(() => Find<OnlineSyncPanel>()!.IsFullyOffscreen, seconds: 1);
    }

    [Fact]
    public void A_new_day_leaves_no_sync_panel_open_after_a_cancelled_visit_to_the_challenges()
    {
        game.Step(30);
        game.Tap(((NavigableHomePanel)Navigation.CurrentPanel).dailyChallengeButton.button);
        // The shop opens before the challenges have appeared.
        game.Resolve<GameHud>().SendToShop(config: null);
        // The loop below reads the count from this same object after each key press, so it relies
        // on a live list and not on a copy.
        var buttons = game.Resolve<BackButtonController>().ActiveButtons;
        // Presses Escape in every frame, so that each screen closes as soon as it can.
        game.Until(() =>
        {
            game.Press(Key.Escape);
            return buttons.Count == 0;
        });
        game.Step(60);
        // No screen is open any more, so a sync panel that is still visible after this can't
        // belong to the cancelled visit.
        game.Resolve<TimedChallengeServiceController>().UpdateChallenges();
        game.Step(60);
        game.Until(() => Find<OnlineSyncPanel>()!.IsFullyOffscreen, seconds: 1);
    }

    [Fact]
    public void An_announcement_leads_to_the_tournaments_and_a_tap_there_to_the_map()
    {
        // Has to come first, because an announcement of a tournament is skipped while the
        // tournaments are locked.
        UnlockTournaments();
        // Keeps only the announcements that lead to the tournament screen, so that the next banner
        // is certainly one of them.
        game.Resolve<GRBAnnouncementDatabase>().OrderedAnnouncements = new(
            game.Resolve<GRBAnnouncementDatabase>().Announcements.Values.Where(announcement => announcement.Link!.AnnouncementType == LiveOpsAnnouncementType.GoToTournamentScreen));
        var banners = game.Resolve<BannerDisplayService>();
        banners.TryCreateBanner().Result.Show();
        // A banner ignores taps until it has fully appeared, so its existence alone is not enough.
        game.Until(() => Find<LiveOpsBanner>()?.InteractionGroup.Interactable == true);
        Assert.False(banners.IsFinished);
        game.Tap(Find<LiveOpsBanner>()!.Object.GetAllInChildren<Button>().First(button => button.Object.Name == "Engage"));
        WaitForPanel<TournamentPanel>();
        Assert.True(banners.IsFinished);

        var tournaments = ((TournamentPanel)Navigation.CurrentPanel).Object.GetAllInChildren<TournamentPanelButton>();
        // Each tournament is a galaxy that is open for a limited time.
        Assert.Equal(game.Resolve<VellGalaxyMapDatabase>().LiveGalaxies.Count, tournaments.Count);
        Assert.All(tournaments[0].rewards, reward => Assert.True(reward.Object.IsActive));
        Assert.Contains(tournaments[0].rewards, static reward => reward.captionText.Text == "x1");

        // A tournament can't be entered after its end.
        var galaxy = (WorldMapData)game.Resolve<VellGalaxyMapDatabase>().LiveGalaxies[0];
        var originalExpiry = galaxy.ExpiryDate;
        // An expiry equal to the current time already counts as the end. One frame is enough for
        // the button to follow, in both directions.
        galaxy.ExpiryDate = game.Resolve<ITimeService>().CurrentGlobalUTCDateTime;
        game.Step();
        Assert.False(tournaments[0].button.Interactable);
        // The galaxy is changed in place, and the tap below needs an open tournament again.
        galaxy.ExpiryDate = originalExpiry;
        game.Step();
        game.Tap(tournaments[0]);
        game.Until(() => game.World.Scenes.Active?.Name == MapScene.Name);
        // The expiry date tells that the map was opened for a tournament and not for a galaxy that
        // is always open.
        Assert.True(game.World.Scenes.Active!.Container.Resolve<PendingGalaxyManager>().PendingGalaxy.HasExpiryDate);
    }

    [Fact]
    public void A_returning_player_sees_the_title_card_the_age_question_and_then_the_announcements()
    {
        string folder = Path.Combine(TestServer.Shared.Folder, "greeted");
        // Starts the game once and ends it, so that the folder holds the data of a player who has
        // already been in the menu.
        TestGame.InMenu(folder).Dispose();
        using var secondGame = new TestGame(MenuScene.Name, dataFolder: folder);
        secondGame.Until(() => secondGame.World.Scenes.Find<TitleCardPanel>()?.IsFullyActive == true && secondGame.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        // The first announcement is for a tournament. The tournaments are still locked, so it must not be shown.
        var database = secondGame.Resolve<GRBAnnouncementDatabase>();
        // Both are queued in this order, so the title "Bloom Ball" further down proves that the
        // locked tournament was passed over.
        database.OrderedAnnouncements = new([database.Announcements["EmberRunAnnouncement"], database.Announcements["BloomBallSoonAnnouncement"]]);
        secondGame.Press(Key.Escape);
        secondGame.Until(() => secondGame.World.Scenes.Find<AgeGateModal>()?.ModalFullyOpen == true);
        // No banner may appear while the age question is still open.
        Assert.Null(secondGame.World.Scenes.Find<LiveOpsBanner>());
        secondGame.World.Scenes.Find<AgeGateModal>()!.CloseModal();
        secondGame.Until(() => secondGame.World.Scenes.Find<LiveOpsBanner>()?.InteractionGroup.Interactable == true);
        Assert.Contains(secondGame.World.Scenes.Find<LiveOpsBanner>()!.Object.GetAllInChildren<Label>(), static label => label.Text == "Bloom Ball");
        secondGame.Tap(secondGame.World.Scenes.Find<LiveOpsBanner>()!.Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Engage"));
        secondGame.Until(() => secondGame.World.Scenes.Find<LiveOpsBanner>() == null, seconds: 2);
    }

    [Fact]
    public void The_menu_continues_if_the_web_page_of_an_announcement_cannot_be_opened()
    {
        // The handler below throws on purpose, so the test declares beforehand that errors are
        // expected.
        game.ExpectsErrors = true;
        game.World.Device.OnPageOpened += static _ => throw new FileNotFoundException();
        var database = game.Resolve<GRBAnnouncementDatabase>();
        var link = new GRBLiveOpsAnnouncementLink { AnnouncementType = LiveOpsAnnouncementType.GoToUrl, Url = "https://vell.example" };
        // Borrows the banner of an existing announcement. Only the link differs, and it leads to a
        // web page.
        database.OrderedAnnouncements = new([new("news", priority: 0, requiresOld: false, database.Announcements["EmberRunAnnouncement"].Factory, link)]);
        var banners = game.Resolve<BannerDisplayService>();
        banners.TryCreateBanner().Result.Show();
        game.Until(() => Find<LiveOpsBanner>() != null);
        // Called directly instead of by a tap, so the banner needn't be interactable yet.
        Find<LiveOpsBanner>()!.Engage();
        game.Until(() => banners.IsFinished, seconds: 2);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offer_is_announced_only_if_the_server_has_a_store(bool hasStore)
    {
        // The option belongs to the server, so each case needs one of its own.
        using var server = new TestServer(options => options.HasStore = hasStore);
        // The offer is available on this day.
        using var summerGame = new TestGame(MenuScene.Name, server: server.Address, launch: launch => launch.TimeOverrideUTC = new(2030, 7, 6, 12, 0, 0, DateTimeKind.Utc));
        var database = summerGame.Resolve<GRBAnnouncementDatabase>();
        // With this single entry in the queue, the outcome depends only on the store.
        database.OrderedAnnouncements = new([database.Announcements["SummerGemsAnnouncement"]]);

        var banners = summerGame.Resolve<BannerDisplayService>();
        banners.TryCreateBanner().Result.Show();

        // Either outcome ends the wait. Without a store there is nothing to show and the service
        // finishes at once or soon after; with one, the banner appears and keeps it unfinished.
        summerGame.Until(() => banners.IsFinished || summerGame.World.Scenes.Find<LiveOpsBanner>() != null);
        Assert.Equal(hasStore, !banners.IsFinished);
    }

    [Fact]
    public void Announcements_for_adults_are_hidden_and_a_birthday_comes_first_until_its_gift_is_claimed()
    {
        UnlockTournaments();
        var database = game.Resolve<GRBAnnouncementDatabase>();
        var ember = database.Announcements["EmberRunAnnouncement"];
        // It stands first and has a high priority, so only requiresOld can be the reason that it
        // isn't shown.
        var notForChildren = new AnnouncementInfo("wine", priority: 99, requiresOld: true, ember.Factory);
        // The first call of ShowNext passes over the entry for adults and shows the first Ember
        // Run. The second call uses up the other one for the birthday, which leaves the queue
        // empty.
        database.OrderedAnnouncements = new([notForChildren, ember, ember]);
        Assert.Equal("Ember Run", ShowNext());

        var request = game.Resolve<GameProfileRequestFactory>().Create(ProfileModificationReason.AgeGatePrompt);
        // The same day twenty years ago makes today the player's birthday.
        game.Resolve<AgeGateProfileInterface>().SetUserBirthDate(request, game.Resolve<ITimeService>().CurrentGlobalUTCDateTime.AddYears(-20).Date);
        var change = game.Resolve<ProfileInterface>().SendCustomRequest(request);
        // The birth date is part of the profile only when the request has been settled.
        game.Until(() => !change.IsPending());
        // The birthday takes the place of the second announcement in the queue.
        Assert.Equal("Happy birthday!", ShowNext());
        Assert.Empty(database.OrderedAnnouncements);

        var claim = game.Resolve<VellGiftInbox>().ClaimAllGiftBoxes();
        game.Until(claim.IsResolved);
        // The queue was used up above. It is still the birthday, so only the claimed gift can
        // explain that the tournament comes first again.
        database.OrderedAnnouncements = new([ember]);
        Assert.Equal("Ember Run", ShowNext());

        // Shows the next announcement, closes it and returns its title.
        string ShowNext()
        {
            var banners = game.Resolve<BannerDisplayService>();
            banners.TryCreateBanner().Result.Show();
            game.Until(() => Find<LiveOpsBanner>()?.InteractionGroup.Interactable == true);
            string title = Find<LiveOpsBanner>()!.Object.GetAllInChildren<Label>().First(label => label.Object.Name == "Title").Text;
            game.Press(Key.Escape);
            game.Until(() => banners.IsFinished);
            // The key must not also ask whether to leave the game.
            Assert.True(game.Resolve<LeaveGameModal>().ModalFullyClosed.Current);
            return title;
        }
    }

    /// <summary>
    /// Marks the battle as complete in the map's progress instead of playing it. The progress is
    /// created first if the galaxy has none.
    /// </summary>
    void UnlockTournaments()
    {
        // Not a web address, but the battle on the star map that unlocks the tournaments.
        var unlockNode = ((NavigablePlayPanel)Navigation.GetPanel(game.Resolve<VellNavigablePanelDatabase>().Play!)).EventMapUnlockedAfterUrl;
        game.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(unlockNode.GalaxyId)!.CreateNodeSave(unlockNode.ZoneId, unlockNode.NodeId).State = WorldMapNodeState.Complete;
    }

    void WaitForPanel<T>()
    {
        game.Until(() => Navigation.CurrentPanel is T && Navigation.CurrentPanel.IsFullyActive());
        // Exactly one usable back button means that the previous screen has given up its own and
        // that the new one accepts input.
        game.Until(() => game.Resolve<BackButtonController>().ActiveButtons is [{ Button.IsUsable: true }]);
    }

    /// <summary>
    /// Returns null if the scene has no such component, which some tests use to check that a banner
    /// is absent.
    /// </summary>
    T? Find<T>() where T : Component => game.World.Scenes.Find<T>();
}
