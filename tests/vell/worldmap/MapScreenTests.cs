/*
 * Plays the real map scene in a complete test game with simulated fingers, keys and, in some
 * tests, a robot that plays by itself. Most tests first call WaitForMap, which stops the robot and
 * lets the map's action queue run empty, since queued animations would otherwise interfere with
 * the input. They then drag, tap or complete nodes directly, step the game by frames and check the
 * scroll progress, the node states or the active scene. Scroll progress runs from 0 at the
 * beginning of a planet to 1 at its end.
 */
using Kestra.Vantrel;
using Vell.App;
using Vell.App.Debug;
using Vell.Framework.Presentation;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Testing;
using Vell.Tests.App;

namespace Vell.Tests.WorldMap;

/// <summary>Tests the star map by touch.</summary>
public class MapScreenTests
{
    [Fact]
    public void Completing_a_planet_unlocks_the_next_one_and_a_restart_changes_nothing()
    {
        // Both games use this folder, so the second one starts from what the first one has stored.
        string folder = Path.Combine(TestServer.Shared.Folder, "map");
        using (var game = new TestGame(MapScene.Name, dataFolder: folder))
        {
            game.Robot.IsPlaying = game.WinsAtOnce = true;
            // The first node of the second planet opens only after the whole first planet is won,
            // so this single state shows that the robot is done. The long limit leaves time for
            // all those bouts.
            game.Until(() => GetNodeStates(game, zone: 1) is [WorldMapNodeState.UnlockedUnvisited, ..], seconds: 900);
        }
        using var restartedGame = new TestGame(MapScene.Name, dataFolder: folder);
        // The second node must still be locked. A restart that counted a win twice would open it.
        restartedGame.Until(() => GetNodeStates(restartedGame, zone: 1) is [WorldMapNodeState.UnlockedUnvisited, WorldMapNodeState.Locked, ..]);
        Assert.All(GetNodeStates(restartedGame, zone: 0), static state => Assert.Equal(WorldMapNodeState.Complete, state));
    }

    [Fact]
    public void A_won_node_changes_only_when_the_loading_screen_no_longer_hides_it()
    {
        using var game = new TestGame(MapScene.Name);
        game.Robot.IsPlaying = game.WinsAtOnce = true;
        // The wait ends as soon as the state is seen to change, so the next line checks the
        // loading panel at that moment and not some time later.
        game.Until(() => GetNodeStates(game, zone: 0) is [WorldMapNodeState.Complete, ..]);
        Assert.True(game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
    }

    [Fact]
    public void The_debug_button_completes_a_planet_even_if_it_is_pressed_twice()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var menu = game.World.Scenes.Find<ProgressionMapDebugMenu>()!;
        // Each win also pays for level-ups. Two series of wins at once would spend the same coins, and the server allows no debts.
        menu.OnPressCompleteZone();
        // The second press comes in the same frame, while the first series of wins is still under
        // way.
        menu.OnPressCompleteZone();
        game.Until(() => GetNodeStates(game, zone: 0).All(static state => state == WorldMapNodeState.Complete));
        Assert.Equal(MapScene.Name, game.World.Scenes.Active!.Name);
    }

    [Fact]
    public void Dragging_scrolls_the_map_and_leads_to_the_next_planet_only_once_that_is_unlocked()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        var map = game.Resolve<IWorldMapStructureProvider>();

        // A drag to the left moves the map forward. Both limits exclude the ends, so the map has
        // moved but hasn't run to the end of the planet.
        game.Do(game.Robot.Drag([PixelAt(.9f), PixelAt(.6f)]));
        Assert.InRange(scrolling.Progress, .01f, .99f);
        // A drag that begins on an open node scrolls the map, too, and doesn't select the node.
        scrolling.SnapTo(scrolling.DragAreaMinX);
        game.Step(60);
        var node = Robot.PixelOrDefault(game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!);
        // The drag starts exactly on the node and covers 30 % of the screen's width, too far for a
        // tap.
        game.Do(game.Robot.Drag([node, node - new Vector2(game.World.Screen.Width * .3f, 0)]));
        Assert.InRange(scrolling.Progress, .01f, .99f);
        Assert.Null(game.Resolve<ISelectedNodeProvider>().SelectedNodePromise);
        scrolling.SnapTo(scrolling.DragAreaMaxX);
        // The next planet is still locked here, so even a drag across almost the whole screen must
        // not leave this one.
        game.Do(game.Robot.Drag([PixelAt(.98f), PixelAt(.02f)]));
        game.Step(60);
        // The map stays at the end of the first planet.
        Assert.Equal((1, map.Zones[0].Id), (scrolling.Progress, GetShownZoneId()));

        scrolling.SnapTo(scrolling.DragAreaMaxX);
        // While the request is held, the completed nodes' queued actions are skipped. It is
        // released right after the loop, so that the following transitions run as usual.
        using (game.Resolve<WorldMapDebugProvider>().RequestSkipQueuedActions())
            foreach (var completedNode in map.Zones[0].Nodes) completedNode.Complete();
        // The first arrow lights up and is heard at once, although nobody moves the map.
        var (arrows, voices) = (game.Resolve<ProgressionMapPanel>().ZoneIndicators.nextZoneIndicator.arrows, new HashSet<Voice>());
        // The set collects the voices over all frames because a short sound could be over by the
        // end. One voice that lasts for several frames is counted once, so a second entry would
        // mean that the sound was started again.
        for (int frame = 0; frame < 60; frame++)
        {
            game.Step();
            voices.UnionWith(game.World.Sound.Voices.Where(static voice => voice.Clip.Name == "audio/effects/zone_arrow_1"));
        }
        Assert.Equal(arrows[0].colorActivated, arrows[0].imageFill.Color);
        Assert.Single(voices);
        WaitForMap(game);
        // The same drag as before now leads to the next planet, because its first node is
        // unlocked.
        game.Do(game.Robot.Drag([PixelAt(.98f), PixelAt(.02f)]));
        // Vell, the hero who travels on the map, enters the new path at its beginning.
        game.Until(() => GetShownZoneId() == map.Zones[1].Id);
        // This is checked as soon as the new planet is shown, before WaitForMap gives Vell the
        // time to walk to the first node.
        Assert.True(game.Resolve<MapTraveller>().Transform.Position.X < game.Resolve<ProgressionMapArea>().GetFirstNodeWorldX());
        WaitForMap(game);
        Assert.Equal((0, map.Zones[1].Id), (scrolling.Progress, GetShownZoneId()));
        Assert.Equal(WorldMapNodeState.UnlockedUnvisited, map.Zones[1].Nodes[0].State);

        // On a planet where all bouts are won, Vell stands at the last node.
        game.Do(game.Robot.Drag([PixelAt(.02f), PixelAt(.98f)]));
        // The drag to the right leads back to the first planet. The check of the position has to
        // wait until the flight and the queue are over.
        WaitForMap(game);
        Assert.Equal(map.Zones[0].Id, GetShownZoneId());
        var area = game.Resolve<ProgressionMapArea>();
        Assert.Equal(area.GetLastNodeWorldX(), game.Resolve<MapTraveller>().Transform.Position.X, .01f);

        // A tap on the arrows leads to the next planet, too.
        game.Step(60);
        game.Tap(game.Resolve<ProgressionMapPanel>().ZoneIndicators.nextZoneIndicator);
        game.Until(() => GetShownZoneId() == map.Zones[1].Id, seconds: 5);

        // Expects a fraction of the screen's width.
        Microsoft.Xna.Framework.Vector2 PixelAt(float x) => new(game.World.Screen.Width * x, game.World.Screen.Height * .3f);
        // Takes the zone from a node view that is really on the map, so it tells what the player
        // sees and not what some service regards as current.
        string GetShownZoneId() => game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!.Node!.ParentZoneId;
    }

    [Fact]
    public void A_flick_scrolls_the_map_equally_far_at_low_frame_rates_and_after_a_long_frame()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        // The flick at 60 frames per second is the measure for the others, which are divided by
        // it. A ratio of 1 means the same distance.
        float distance = Flick(1 / 60d, 1 / 60d);
        Assert.InRange(distance, .2f, .8f);
        // At 20 frames per second, the distance may differ by 5 % at most.
        Assert.InRange(Flick(1 / 20d, 1 / 20d) / distance, .95f, 1.05f);
        Assert.InRange(Flick(.25, 1 / 60d) / distance, .95f, 1.05f);
        // Here the finger covers most of its way in the frame in which it is lifted: the second one, or a later one.
        Assert.InRange(Flick(.25, .25) / distance, .75f, 1.05f);
        // The finger's speed is harder to tell from so few long frames, so up to a quarter of the
        // distance may be lost, but hardly any may be added.
        Assert.InRange(Flick(.1, .05, .4) / distance, .75f, 1.05f);

        // The arguments are the lengths of the frames in seconds. Each flick starts at the
        // beginning of the planet, so the final progress is also the distance.
        float Flick(params ReadOnlySpan<double> frames)
        {
            scrolling.SnapTo(scrolling.DragAreaMinX);
            game.Step(30);
            var size = new Vector2(game.World.Screen.Width, game.World.Screen.Height);
            game.Fingers.Flick(game.World, size * new Vector2(.8f, .3f), size * new Vector2(.6f, .3f), frames);
            // The map goes on gliding after the finger is lifted, and these frames let it come to
            // rest before it is measured.
            game.Step(90);
            return scrolling.Progress;
        }
    }

    [Fact]
    public void A_finger_at_rest_stops_the_map_and_the_next_flick_goes_in_its_own_direction()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        float width = game.World.Screen.Width, y = game.World.Screen.Height * .3f;
        // The finger goes from .9 to .5 in five steps of .08 and then rests on the screen. The
        // speed of the drag must be forgotten during the 60 frames that follow.
        Drag(.9f, .5f, step: .08f);
        game.Step(60);
        float restingProgress = scrolling.Progress;
        // The finger slips a little while it is lifted.
        game.Fingers.Up(new(width * .5f - 5, y));
        game.Step(60);
        // The slip of five pixels may move the map slightly but must not send it gliding.
        Assert.Equal(restingProgress, scrolling.Progress, .02f);

        // This time the finger is lifted while it moves on to the left, so the map is gliding
        // forward when the next drag begins.
        Drag(.9f, .5f, step: .1f);
        game.Fingers.Up(new(width * .4f, y));
        game.Step();
        float previousProgress = scrolling.Progress;
        // The finger now goes to the right, from .4 over .43 to .46. The map must therefore end up
        // further back than it was, whatever is left of the earlier speed.
        Drag(.4f, .43f, step: .03f);
        game.Fingers.Up(new(width * .46f, y));
        game.Step(60);
        Assert.True(scrolling.Progress < previousProgress);

        // All arguments are fractions of the screen's width. The finger moves by one step in each frame and isn't lifted.
        void Drag(float from, float to, float step)
        {
            game.Fingers.Down(new(width * from, y));
            game.Step();
            // The position changes within the call of Move, and the step of the game follows each
            // move. The tolerance of .01 absorbs rounding errors. The distance must be a multiple
            // of the step: from .9 to .5 with a step of .3, the finger would pass its goal and the
            // loop would not end.
            for (float x = from; MathF.Abs(x - to) > .01f; game.Step()) game.Fingers.Move(new(width * (x += MathF.CopySign(step, to - from)), y));
        }
    }

    [Fact]
    public void The_planet_turns_together_with_its_nodes_even_in_a_long_frame()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var (scrolling, globe) = (game.Resolve<VellWorldMapScrollingController>(), game.Resolve<MapBackdrop>().globe);
        scrolling.SetScrollPosition((scrolling.DragAreaMinX + scrolling.DragAreaMaxX) / 2, clampToDragArea: true);
        // The long frame should apply the whole turn that belongs to the new scroll position. If
        // the globe followed one frame late, the tiny frame after it would still turn it.
        game.World.Frame(.25);
        float turn = globe.LocalEulerAngles.Z;
        game.World.Frame(.0001);
        Assert.Equal(turn, globe.LocalEulerAngles.Z, .1f);
    }

    [Fact]
    public void Dragging_during_a_queued_action_starts_no_flight_to_the_next_planet_afterwards()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var map = game.Resolve<IWorldMapStructureProvider>();
        // The first planet is completed so that the next one is open. Otherwise no flight could
        // start, and the test would prove nothing.
        using (game.Resolve<WorldMapDebugProvider>().RequestSkipQueuedActions())
            foreach (var node in map.Zones[0].Nodes) node.Complete();
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        scrolling.SnapTo(scrolling.DragAreaMaxX);
        int flightCount = 0;
        // The handler is attached after the map has come to rest, so it counts only flights caused
        // by the following drag.
        scrolling.OnWillTransitionToZone += _ => flightCount++;
        // Without a handler, the action would end at once.
        var action = new SimplePrioritizedAction("shown", priority: 5000);
        action.OnStart += static () => { };
        float x = game.World.Screen.Width * .98f, y = game.World.Screen.Height * .3f;
        game.Fingers.Down(new(x, y));
        game.Step(2);
        // The action starts while the finger is already down, so the drag begins before the queue
        // is busy and goes on during the action.
        game.Resolve<VellWorldMapActionQueue>().Enqueue(action);
        for (int i = 0; i < 30; i++)
        {
            // Thirty moves of 3 % take the finger from .98 to .08 of the width, a distance that
            // would otherwise lead to the next planet.
            game.Fingers.Move(new(x -= game.World.Screen.Width * .03f, y));
            game.Step();
        }
        game.Fingers.Up(new(x, y));
        game.Step(2);
        // The action ends after the finger has been lifted. If the drag had been remembered, the
        // flight would start now, and WaitForMap leaves it time to do so.
        action.Finish();
        WaitForMap(game);
        Assert.Equal(0, flightCount);
    }

    /// <summary>A cup of tea marks each node that was won. After the sixth win, the game also asks for the player's birthday.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void Closing_the_game_while_a_won_node_receives_its_tea_icon_causes_no_error(int wonCount)
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var nodes = game.Resolve<IWorldMapStructureProvider>().Zones[0].Nodes;
        // The earlier wins skip their animations. With a count of 5, the node completed below is
        // the sixth win, which also brings up the question about the birthday.
        using (game.Resolve<WorldMapDebugProvider>().RequestSkipQueuedActions())
            foreach (var node in nodes.Take(wonCount)) node.Complete();
        // This win lies outside the request, so its animation is played.
        nodes[wonCount].Complete();
        // The views are in the same order as the nodes, so the same index finds the picture of the
        // node just won.
        var postImage = game.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>()[wonCount].Transform.Find("Post/Picture")!.Get<Image>()!;
        game.Until(() => postImage.Sprite!.Name == "kit/icons/tea");
        // The icon has just been set and its animation is still running when the method ends and
        // disposes the game. There is no assertion: an error during the closing would fail the
        // test.
        game.Step(2);
    }

    [Fact]
    public void Escape_closes_the_map_options_and_the_login_over_them_but_not_the_map()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        game.Tap(game.Resolve<ProgressionMapPanel>().Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Options"));
        var options = game.Resolve<ProgressionMapOptionsModal>();
        // The button is tapped only when the window is fully open, as it may still be moving or
        // not respond before.
        game.Until(() => options.ModalFullyOpen);
        game.Step(10);
        game.Tap(options.cloudAccountButton.Get<Button>()!);
        var login = game.Resolve<AccountLinkModal>();
        game.Until(() => login.ModalFullyOpen);
        game.Press(Key.Escape);
        // A single key press has to close both windows, the login and the options beneath it.
        game.Until(() => login.ModalFullyClosed.Current && options.ModalFullyClosed.Current);
        // If the key press also reached the map, the game would leave the scene within these
        // frames.
        game.Step(30);
        Assert.Equal(MapScene.Name, game.World.Scenes.Active!.Name);
    }

    [Fact]
    public void During_a_lesson_on_the_map_neither_Escape_nor_the_currency_display_leads_away()
    {
        // The first game only stores which lessons are over. The second one starts as for real players, and therefore has the tutorial.
        using var device = new DeviceFolder();
        using (var tutorialGame = new TestGame(MenuScene.Name, dataFolder: device.Path))
            foreach (string step in (ReadOnlySpan<string>)["first_bout", "first_crystal", "second_bout"])
            {
                var request = tutorialGame.Resolve<ProfileAttributes>().SetTutorialFlag(step);
                // Each step must be stored before the next one is sent and before the game is
                // closed, or the second game would begin with a different lesson.
                tutorialGame.Until(request.IsResolved);
            }
        using var game = new TestGame(MapScene.Name, dataFolder: device.Path, hasTutorial: true);
        WaitForMap(game);
        game.Tap(game.Resolve<ProgressionMapPanel>().Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Options"));
        var options = game.Resolve<ProgressionMapOptionsModal>();
        game.Until(() => options.ModalFullyOpen);
        game.Step(10);
        game.Press(Key.Escape);
        // Escape still closes a window during the lesson. That makes the next press meaningful:
        // with no window open, it would normally leave the map.
        game.Until(() => options.ModalFullyClosed.Current);
        game.Step(10);

        game.Press(Key.Escape);
        // The display of the gems, which otherwise leads to the shop.
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Step(60);
        Assert.Equal(MapScene.Name, game.World.Scenes.Active!.Name);
    }

    [Theory]
    [InlineData(true, MenuScene.Name)]
    [InlineData(false, BattleScene.Name)]
    public void If_Escape_and_the_battle_button_are_used_at_the_same_time_the_first_one_counts(bool escapesFirst, string scene)
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        game.Tap(game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!);
        var panel = game.Resolve<ProgressionMapPanel>();
        game.Until(() => panel.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState));
        game.Step(30);
        // The pixel is determined once, so the finger is lifted where it was put down even if the
        // panel has begun to move.
        var button = Robot.PixelOrDefault(panel.battleButton);
        game.Fingers.Down(button);
        game.Step(2);
        // Here Escape comes while the finger is still down, so the leaving of the map begins
        // before the tap is complete. In the other case, the tap is complete before the Escape
        // below.
        if (escapesFirst) game.Press(Key.Escape);
        game.Fingers.Up(button);
        game.Step();
        game.Press(Key.Escape);
        // A scene can be active before its services exist, and the next line needs its container.
        game.Until(() => game.World.Scenes.Active is { HasServices: true } active && active.Name == scene);
        // A pending encounter would show that the battle button had an effect although Escape came
        // first.
        Assert.Equal(escapesFirst, game.World.Scenes.Active!.Container.Resolve<PendingEncounterManager>().PendingEncounter == null);
    }

    [Fact]
    public void All_map_services_can_be_created_and_without_a_team_the_battle_button_is_disabled()
    {
        using var game = new TestGame(MapScene.Name);
        // Creates the services that are otherwise made only on demand, so that a missing binding
        // shows up here.
        game.World.Scenes.Find(MapScene.Name)!.Container.CreateSingles();
        WaitForMap(game);
        var panel = game.Resolve<ProgressionMapPanel>();
        var node = game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!;
        game.Tap(node);
        game.Until(() => panel.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState));
        Assert.True(panel.battleButton.Interactable);
        Assert.Null(FindHand());

        foreach (var slot in game.Resolve<IReadableInventory>().GetAlienLoadOut().Cast<Slot>()) slot.Set("");
        // Deselects the node.
        node.SelectionPromise!.Resolve(NodeDeselectionReason.DismissedByUI);
        // The panel is opened anew, because the team has changed since the first tap.
        game.Tap(node);
        Assert.False(panel.battleButton.Interactable);

        // A hand points at the team button as long as the button is visible.
        game.Until(() => FindHand() != null, seconds: 2);
        game.Tap(panel.equipButton);
        game.Until(() => FindHand() == null, seconds: 2);

        // Searches again at each call, as the hand appears and disappears during the test.
        PointyFinger? FindHand() => game.World.Scenes.Find<PointyFinger>();
    }

    [Fact]
    public void Double_taps_on_the_map_and_its_panels_do_not_change_the_selected_node()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        // More than the first node must be open, since the test selects the second one.
        game.World.Scenes.Find<ProgressionMapDebugMenu>()!.OnPressUnlockZone();
        WaitForMap(game);
        // The map scrolls to this node after the first tap.
        var node = game.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>()[1];
        TapTwice(node);
        var panel = game.Resolve<ProgressionMapPanel>();
        game.Until(() => panel.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState));
        panel.OpenOptions();
        game.Step(60);
        TapTwice(game.World.Scenes.Find<ProgressionMapOptionsModal>()!.Object.GetAllInChildren<Button>().Find(static button => button.Name == "Close")!);
        TapTwice(panel.equipButton);
        TapTwice(game.Resolve<BackButtonController>().ActiveButtons[^1].Button);
        TapTwice(panel.equipButton);
        // Another node lies behind this slot.
        TapTwice(game.World.Scenes.Find<ProgressionMapEquipPanel>()!._teamSelectorComp.TorkSlots[2].Button!);
        // It is still the node of the first double tap, although the second tap of each pair may
        // have hit whatever appeared or lay behind the button.
        Assert.Same(node, game.Resolve<ISelectedNodeProvider>().SelectedNode);

        void TapTwice(Component target)
        {
            // The pause lets the last animation end and keeps the taps on different targets apart.
            game.Step(60);
            // Both taps go to the same pixel, even if the first one has moved or closed the
            // target. That is how a hasty player would tap.
            var pixel = Robot.PixelOrDefault(target);
            for (int i = 0; i < 2; i++)
            {
                game.Fingers.Down(pixel);
                game.Step(2);
                game.Fingers.Up(pixel);
                game.Step(12);
            }
        }
    }

    [Fact]
    public void The_bout_panel_dispatches_once_when_it_opens_and_once_when_it_closes()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var panel = game.Resolve<ProgressionMapPanel>();
        List<string> calls = [];
        (panel.DispatcherFocusPanelIn, panel.DispatcherFocusPanelOut) = (CreateDispatcher("in"), CreateDispatcher("out"));
        var node = (VellMapNodeEncounter)game.Resolve<IWorldMapStructureProvider>().Zones[0].Nodes[0];

        // The panel isn't open yet.
        panel.CloseFocus(NodeDeselectionReason.TransitionedZones);
        panel.FocusOnEncounter(node);
        // The panel stays open if the player selects another node.
        panel.CloseFocus(NodeDeselectionReason.SelectedNewNode);
        panel.FocusOnEncounter(node);
        // Of the four calls since the panel was first focused, only this one closes it. The list
        // must then hold one "in" and one "out", and the early CloseFocus must have left no trace.
        panel.CloseFocus(NodeDeselectionReason.TappedOnEmptySpace);

        Assert.Equal(["in", "out"], calls);

        BaseDispatcher CreateDispatcher(string name)
        {
            var dispatcher = game.Resolve<Instantiator>().Create<BaseDispatcher>();
            dispatcher.OnDispatch += () => calls.Add(name);
            return dispatcher;
        }
    }

    /// <param name="min">The picture's lower edge as authored, where the screen reaches from -5 to 6.</param>
    /// <param name="max">The picture's upper edge, in the same way.</param>
    /// <param name="bottom">The lower edge as a fraction of the screen's height.</param>
    /// <param name="top">The upper edge, in the same way.</param>
    [Theory]
    [InlineData(-5, 6, 0, 1)]
    [InlineData(-5, 17, 0, 2)]
    [InlineData(.5f, 6, .5f, 1)]
    public void A_zone_defines_its_background_picture_and_how_far_that_reaches_down_and_up(float min, float max, float bottom, float top)
    {
        const string Picture = "kit/backgrounds/lagoon_1_far";
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var backdrop = game.Resolve<MapBackdrop>();
        var background = new WorldMapZoneBackground { backgroundWeakAsset = new("Resources/" + Picture), MinAnchor = min, MaxAnchor = max };
        backdrop.Show(new(new WorldMapZoneData("", "", [], lotteryReward: null, environment: null, background), []));
        Assert.Equal(Picture, backdrop.nebula.Sprite!.Name);
        // The layout needs these frames before the rectangles can be measured.
        game.Step(2);
        var (sky, nebula) = (backdrop.sky.Rect, backdrop.nebula.Rect);
        // The authored screen is 11 units high, so an edge becomes (edge + 5) / 11. For -5 and 17
        // this gives 0 and 2, a picture twice as high as the screen.
        Assert.Equal(top - bottom, nebula.Rect.Height / sky.Rect.Height, .001f);
        // Compares the picture's centre with the middle of the screen, which is at .5. The edges 0
        // and 2 have their centre at 1, half a screen above the middle.
        Assert.Equal((top + bottom) / 2 - .5f, sky.ToLocal(nebula.Position).Y / ((UIRect)sky.Parent!).Rect.Height, .001f);
    }

    [Fact]
    public void Dragging_the_map_allocates_no_memory()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        // In the middle of the planet, the short drags reach neither end, so the measurement
        // covers plain scrolling.
        scrolling.SnapTo((scrolling.DragAreaMinX + scrolling.DragAreaMaxX) / 2);
        game.Step(30);
        float x = game.World.Screen.Width * .9f, y = game.World.Screen.Height * .3f;
        game.Fingers.Down(new(x, y));
        // The first drag is a warm-up. Memory that is allocated once, at first use, must not count
        // in the measured drag.
        Drag(20);
        Assert.Equal(0, Memory.AllocatedBy(() => Drag(20)));

        // A resting map whose arrows are shown allocates nothing, either.
        game.Fingers.Up(new(x, y));
        scrolling.SnapTo(scrolling.DragAreaMaxX);
        game.Step(60);
        Assert.Equal(0, Memory.AllocatedBy(() => game.Step(20)));

        // The position x is shared with the method above, so the second drag goes on where the
        // first one stopped. Twenty frames move the finger by 80 pixels.
        void Drag(int frames)
        {
            for (; frames > 0; frames--)
            {
                game.Fingers.Move(new(x -= 4, y));
                game.Step();
            }
        }
    }

    /// <summary>Stops the robot, and waits until the map has shown everything in its queue. Taps through dialogues on the way.</summary>
    internal static void WaitForMap(TestGame game)
    {
        var queue = game.Resolve<VellWorldMapActionQueue>();
        // The scene gets a few frames to fill its queue. Right after the start, an empty queue
        // wouldn't mean that everything has been shown.
        game.Step(5);
        game.Robot.IsPlaying = false;
        game.Until(() =>
        {
            if (game.Robot.DialogueBox is { } speech) game.Tap(speech);
            // The queue alone isn't enough: the nodes of a planet must also be there, because the
            // callers look them up at once.
            return !queue.IsExecuting && !queue.HasPending && game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>() != null;
        });
    }

    /// <summary>
    /// Returns an empty array while the map's scene, its services or its zones don't exist yet, so
    /// it can be polled during loading and battles. List patterns such as [Complete, ..] don't
    /// match an empty array, but All is true for it, so a caller that uses All must have waited for
    /// the map first.
    /// </summary>
    static WorldMapNodeState[] GetNodeStates(TestGame game, int zone) => game.World.Scenes.Find(MapScene.Name) is { HasServices: true } map
        && map.Container.Resolve<VellWorldMapInitializer>().Zones is { Count: > 0 } zones ? [.. zones[zone].Nodes.Select(static node => node.State)] : [];
}
