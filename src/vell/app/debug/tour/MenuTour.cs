/*
 * Tours the menu scene as one long coroutine: Run first shows windows that it opens itself, then
 * visits the tabs in order, then calls one method per special screen. Visit, Open and GoBack do
 * the navigation by tapping through the robot and waiting for the current panel to settle. Some
 * methods change the player's progress or collection to make screens available, and VisitSelection
 * puts the team back afterwards. Most methods expect to start where a tab can be tapped, so a new
 * one should go back to such a state before it ends.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.Util;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Goes through all tabs and the screens that open from them, by touching the screen as a player would.</summary>
sealed class MenuTour(Scene start, ScreenPhotos photos)
{
    public static readonly TourStop Stop = new(MenuScene.Name, static (scene, photos) => new MenuTour(scene, photos).Run());

    readonly World world = start.World;
    readonly Robot robot = start.World.Container.Resolve<Robot>();

    /// <summary>
    /// Has no null check, so it can be used only after the first wait in Run and before
    /// TravelToTournament leaves the scene.
    /// </summary>
    Scene Menu => world.Scenes.Find(MenuScene.Name)!;
    /// <summary>
    /// The tournament steps are left out if there are no live galaxies, as they would otherwise
    /// wait for a panel that has nothing to show.
    /// </summary>
    bool HasTournaments => Menu.Container.Resolve<VellGalaxyMapDatabase>().LiveGalaxies.Count > 0;
    NavigablePanelScriptable PlayTab => Menu.Container.Resolve<VellNavigablePanelDatabase>().Play!;

    IEnumerator Run()
    {
        yield return new WaitUntil(() => world.Scenes.Find(MenuScene.Name) is { HasServices: true } && start.Find<LoadingPanel>()!.IsOffscreen);
        var navigation = Menu.Container.Resolve<PanelNavigationController>();
        yield return new WaitRealSeconds(1);
        // Waits for the notifications about challenges to end: the windows that the tour opens itself wouldn't hold them back.
        var notifications = Menu.Container.Resolve<TimedChallengeNotificationPanel>().Object;
        // Also passes at once if there are no notifications, since All is true for an empty list.
        yield return new WaitUntil(() => notifications.GetAllInChildren<TimedChallengeNotificationPanelNotification>().All(static notification => notification.IsDoneShowing()));
        var title = Menu.Container.Resolve<TitleCardPanel>();
        title.SetActive(true, skipIn: false);
        yield return new WaitRealSeconds(.8f);
        yield return photos.Take("menu_title");
        yield return robot.Tap(title);
        // The tap ends the title card, and waiting until it is gone keeps it out of the next
        // picture.
        yield return new WaitUntil(() => !title.IsAlive());
        var birthday = Menu.Container.Resolve<AgeGateModal.Factory>().Create();
        yield return new WaitRealSeconds(.8f);
        yield return photos.Take("menu_birthday");
        birthday.CloseModal();
        yield return new WaitRealSeconds(.5f);
        var leaveModal = Menu.Container.Resolve<LeaveGameModal>();
        leaveModal.OpenModal();
        yield return new WaitRealSeconds(.6f);
        yield return photos.Take("menu_leave");
        leaveModal.CloseModal();
        // An open modal would take the taps on the tabs that follow.
        yield return new WaitUntil(() => leaveModal.ModalFullyClosed.Current);
        foreach (var tab in navigation.Tabs)
        {
            yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(tab)!);
            // A tapped tab is ready when navigation is at the root, with no screen opened on top,
            // and accepts input again.
            yield return new WaitUntil(() => navigation.AtRoot && !navigation.NonInteractive);
            yield return new WaitRealSeconds(.5f);
            // The asset name makes the picture's name: the tab "Options" gives menu_options.
            yield return photos.Take("menu_" + tab.AssetName.ToLowerInvariant());
            if (navigation.GetPanel(tab) is NavigableTeamPanel team) yield return HighlightSlot(team.teamSelectorComp.TorkSlots[^1]);
            if (tab.AssetName != "Options") continue;
            // Takes three pictures: menu_account, menu_account_password and menu_account_link.
            yield return Visit(navigation, tab, "Entry0", "menu_account", "Password", "Link");
            yield return Visit(navigation, tab, "Entry1", "menu_code");
            yield return Visit(navigation, tab, "Entry3", "menu_credits");
            // The debug entry is only visited if its factory is registered, since looking for a
            // missing button would throw.
            if (Menu.Container.Has<DebugDepthPanel.Factory>()) yield return Visit(navigation, tab, "Debug", "menu_debug");
        }
        yield return new ShopVisit(Menu, robot, photos).Run();
        yield return HighlightTab(navigation);
        yield return VisitLiveEvents(navigation);
        yield return VisitQuickPlay(navigation);
        yield return VisitSelection(navigation);
        yield return VisitCrystals(navigation);
        if (HasTournaments) yield return TravelToTournament(navigation);
    }

    /// <summary>Highlights a place of the team, as the tutorial does.</summary>
    IEnumerator HighlightSlot(FillableSlot slot)
    {
        slot.ConfigureHighlight(new DiscernibleStruct<bool>(true));
        yield return new WaitRealSeconds(.6f);
        yield return photos.Take("menu_team_tutorial");
        // Null removes the highlight, so that later pictures of the team don't show it.
        slot.ConfigureHighlight(null);
    }

    /// <summary>Opens a screen by its button, then further screens from there, and goes back.</summary>
    IEnumerator Visit(PanelNavigationController navigation, NavigablePanelScriptable tab, string button, string photo, params string[] furtherButtons)
    {
        // The first button is searched on the tab's own panel, the further ones on the panel that
        // has become current. Going back after each further screen returns to the one that holds
        // the next button.
        yield return Open(navigation, (Component)navigation.GetPanel(tab), button, photo);
        foreach (string furtherButton in furtherButtons)
        {
            yield return Open(navigation, (Component)navigation.CurrentPanel, furtherButton, $"{photo}_{furtherButton.ToLowerInvariant()}");
            yield return GoBack(navigation);
        }
        yield return GoBack(navigation);
    }

    IEnumerator Open(PanelNavigationController navigation, Component panel, string button, string photo)
    {
        // Has to be read before the tap, as the wait below recognizes the new screen by its
        // difference from this one.
        var previousPanel = navigation.CurrentPanel;
        // Buttons are found by object name, and First throws if none matches, so a renamed button
        // stops the tour here.
        yield return robot.Tap(panel.Object.GetAllInChildren<Button>().First(candidate => candidate.Object.Name == button));
        yield return new WaitUntil(() => navigation.CurrentPanel != previousPanel && navigation.CurrentPanel.IsFullyActive());
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take(photo);
    }

    IEnumerator GoBack(PanelNavigationController navigation)
    {
        // The last active back button belongs to the topmost screen.
        yield return robot.Tap(Menu.Container.Resolve<BackButtonController>().ActiveButtons[^1].Button);
        yield return new WaitUntil(() => navigation.CurrentPanel.IsFullyActive());
        yield return new WaitRealSeconds(.3f);
    }

    /// <summary>Points out a tab and locks the others, as the tutorial does.</summary>
    IEnumerator HighlightTab(PanelNavigationController navigation)
    {
        var tab = navigation.Tabs[1];
        navigation.NavOverlay.ConfigureLocks(tab);
        navigation.NavOverlay.ConfigureHighlight(tab, new DiscernibleStruct<bool>(true));
        yield return new WaitRealSeconds(1);
        yield return photos.Take("menu_way");
        var tabPixel = Camera.Main!.WorldToScreen(navigation.NavOverlay.GetTrayButtonTransform(tab)!.Position);
        // This is half the size of the opening, as it is both subtracted from and added to the
        // centre. On a screen of 1000 by 2000 pixels it is (90, 100), so the opening measures 180
        // by 200.
        var size = new Vector2(.09f, .05f) * new Vector2(world.Screen.Width, world.Screen.Height);
        // Darkens everything but the tab.
        var mask = Menu.Container.Resolve<ReverseMaskContainer.Factory>().Create(new Vector2(tabPixel.X, tabPixel.Y) - size, new Vector2(tabPixel.X, tabPixel.Y) + size);
        yield return new WaitRealSeconds(.3f);
        yield return photos.Take("menu_mask");
        // The mask has to go before the tour continues, or it would darken the following pictures.
        mask.Close();
        // Null ends the locks and the highlight.
        navigation.NavOverlay.ConfigureLocks(null);
        navigation.NavOverlay.ConfigureHighlight(tab: null, highlight: null);
    }

    /// <summary>Visits what is there for a limited time: an announcement leads to the tournaments, the home tab to the challenges.</summary>
    IEnumerator VisitLiveEvents(PanelNavigationController navigation)
    {
        // The event maps open only after this bout, so it is marked as won before the announcement
        // or the play tab leads there.
        SetWon(((NavigablePlayPanel)navigation.GetPanel(PlayTab)).EventMapUnlockedAfterUrl);
        var announcements = Menu.Container.Resolve<GRBAnnouncementDatabase>();
        // Keeps only the announcements that lead to the tournaments, because FollowAnnouncement
        // waits for the tournament panel after tapping the banner and would wait in vain after any
        // other.
        announcements.OrderedAnnouncements = new(
            announcements.Announcements.Values.Where(static announcement => announcement.Link!.AnnouncementType == LiveOpsAnnouncementType.GoToTournamentScreen));
        if (HasTournaments) yield return FollowAnnouncement(navigation);

        // The first tab is the home tab.
        yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(navigation.Tabs[0])!);
        yield return new WaitUntil(() => navigation.AtRoot && !navigation.NonInteractive);
        yield return new WaitRealSeconds(.5f);
        yield return robot.Tap(((NavigableHomePanel)navigation.CurrentPanel).dailyChallengeButton.button);
        // Checks the type too, since the home panel is still current and active right after the
        // tap.
        yield return new WaitUntil(() => navigation.CurrentPanel is TimedChallengePanel panel && panel.IsFullyActive());
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("menu_challenges");
        yield return GoBack(navigation);
    }

    IEnumerator FollowAnnouncement(PanelNavigationController navigation)
    {
        var banners = Menu.Container.Resolve<BannerDisplayService>();
        banners.TryCreateBanner().Result.Show();
        // No banner opens if the content has no announcement for the tour's date, or none that suits the player.
        yield return new WaitUntil(() => banners.IsFinished || Menu.Find<LiveOpsBanner>() is { InteractionGroup.Interactable: true });
        // Ends only this method. VisitLiveEvents goes on with the home tab, which it taps in
        // either case.
        if (banners.IsFinished) yield break;
        yield return photos.Take("menu_announcement");
        yield return robot.Tap(Menu.Find<LiveOpsBanner>()!.Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Engage"));
        yield return new WaitUntil(() => navigation.CurrentPanel is TournamentPanel panel && panel.IsFullyActive());
        yield return GoBack(navigation);
    }

    /// <summary>Leaves the menu, so it has to come last.</summary>
    IEnumerator TravelToTournament(PanelNavigationController navigation)
    {
        yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(PlayTab)!);
        yield return new WaitUntil(() => navigation.AtRoot && !navigation.NonInteractive);
        ((NavigablePlayPanel)navigation.GetPanel(PlayTab)).GoToLiveMaps();
        yield return new WaitUntil(() => navigation.CurrentPanel is TournamentPanel panel && panel.IsFullyActive());
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("menu_tournaments");
        // Opens the first tournament in the list. The tap leads out of the menu and into the map
        // scene.
        yield return robot.Tap(((Component)navigation.CurrentPanel).Object.GetAllInChildren<TournamentPanelButton>()[0]);
        yield return new WaitUntil(() => world.Scenes.Find(MapScene.Name) is { HasServices: true } && start.Find<LoadingPanel>()!.IsOffscreen);
        yield return new WaitRealSeconds(3);
        yield return photos.Take("map_tournament");
    }

    IEnumerator VisitQuickPlay(PanelNavigationController navigation)
    {
        // Unlocks quick play before the play tab is opened, so that the opening is photographed
        // with it available.
        SetWon(Menu.Container.Resolve<QuickPlaySettingsScriptable>().quickPlayUnlockedAfterUrl);
        yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(PlayTab)!);
        // A fixed time instead of a wait for the panel, because the picture is meant to show the
        // tab while it is still opening.
        yield return new WaitRealSeconds(.9f);
        yield return photos.Take("menu_play_opens");
        // Goes on only when the overlay has stopped blocking input, so that the opening has ended
        // before the panel changes.
        yield return new WaitUntil(() => !Menu.Container.Resolve<IInputBlockingOverlay>().IsBlocking);
        ((NavigablePlayPanel)navigation.GetPanel(PlayTab)).GoToQuickPlay();
        yield return new WaitUntil(() => navigation.CurrentPanel is QuickplayPanel panel && panel.IsFullyActive());
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("menu_quick_play");
        yield return GoBack(navigation);
    }

    /// <summary>Marks a bout as won, as if the player had come so far.</summary>
    void SetWon(WorldMapNodeUrl node) =>
        Menu.Container.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(node.GalaxyId)!.CreateNodeSave(node.ZoneId, node.NodeId).State = WorldMapNodeState.Complete;

    /// <summary>Shows the crystal that is being unlocked on the home tab, and the list of the others.</summary>
    IEnumerator VisitCrystals(PanelNavigationController navigation)
    {
        // The crystals are added before the home tab is tapped, so that it already shows them when
        // it opens.
        new CollectionFiller(Menu.Container).AddCrystals();
        var home = navigation.Tabs[0];
        yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(home)!);
        yield return new WaitUntil(() => navigation.AtRoot && !navigation.NonInteractive);
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("menu_home_crystal");
        yield return Open(navigation, (Component)navigation.GetPanel(home), "Tap", "menu_crystals");
        yield return GoBack(navigation);
    }

    /// <summary>Shows the alien in the first place of the team, and another one that could take this place.</summary>
    IEnumerator VisitSelection(PanelNavigationController navigation)
    {
        // Read before the collection is filled and other aliens can take the places, as the end of
        // this method restores the team from it.
        string[] ownTeam = Menu.Container.Resolve<Inventory>().GetAliensLoadOutInstanceIds();
        new CollectionFiller(Menu.Container).AddAliens(count: 37);
        var team = navigation.Tabs.First(static tab => tab.AssetName == "Team");
        yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(team)!);
        yield return new WaitUntil(() => navigation.AtRoot && !navigation.NonInteractive);
        var selector = ((NavigableTeamPanel)navigation.GetPanel(team)).teamSelectorComp;
        selector.autoEquipButton.Object.SetActive(true);
        // Waits for all slots to be active and fully loaded, or the picture could show places that
        // are still empty.
        yield return new WaitUntil(() => selector.AllSlots.All(static slot => slot is { Active: true, IsFullyLoaded: true }));
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("menu_team_best");
        yield return Open(navigation, (Component)navigation.GetPanel(team), "Alien0", "menu_selection");
        // Picks the sixth entry, so the list needs at least six. The aliens added above provide
        // for that.
        yield return robot.Tap(((Component)navigation.CurrentPanel).Object.GetAllInChildren<SelectionButton>()[5].Button);
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("menu_selection_focus");
        yield return Open(navigation, (Component)navigation.CurrentPanel, "Info", "menu_selection_info");
        // Goes back twice, from the info to the selection and from there to the team.
        yield return GoBack(navigation);
        yield return GoBack(navigation);
        // Restores the player's own team, as the server doesn't know the other aliens and the tour goes on with fights.
        var profile = Menu.Container.Resolve<ProfileInterface>();
        // The index is the place in the team, and an empty id means an empty place. From "a", ""
        // and "b", places 0 and 2 are equipped again and place 1 is cleared, which also removes an
        // alien put there meanwhile.
        for (int i = 0; i < ownTeam.Length; i++)
            if (string.IsNullOrEmpty(ownTeam[i])) profile.UnequipAlien(i);
            else profile.EquipAlien(i, ownTeam[i]);
        // Waits for the changes to be written out, so that the following steps don't begin with
        // the borrowed team.
        yield return profile.FlushAll().ToYieldInstruction();
    }
}
