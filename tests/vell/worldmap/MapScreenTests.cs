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

/// <summary>The star map as the player sees and touches it.</summary>
public class MapScreenTests
{
    [Fact]
    public void Touches_alone_clear_a_planet_and_lead_to_the_next_and_the_map_knows_it_after_a_restart()
    {
        string folder = Path.Combine(TestServer.Shared.Folder, "map");
        using (var game = new TestGame(MapScene.Name, dataFolder: folder))
        {
            game.Robot.IsPlaying = game.WinsAtOnce = true;
            game.Until(() => States(game, zone: 1) is [WorldMapNodeState.UnlockedUnvisited, ..], seconds: 900);
        }
        using var again = new TestGame(MapScene.Name, dataFolder: folder);
        again.Until(() => States(again, zone: 1) is [WorldMapNodeState.UnlockedUnvisited, WorldMapNodeState.Locked, ..]);
        Assert.All(States(again, zone: 0), static state => Assert.Equal(WorldMapNodeState.Complete, state));
    }

    [Fact]
    public void Testers_win_a_whole_planet_at_once_also_with_impatient_fingers()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var menu = game.World.Scenes.Find<ProgressionMapDebugMenu>()!;
        // Two rows of victories would pay with the same coins, and the server takes no debts.
        menu.OnPressCompleteZone();
        menu.OnPressCompleteZone();
        game.Until(() => States(game, zone: 0).All(static state => state == WorldMapNodeState.Complete));
        Assert.Equal(MapScene.Name, game.World.Scenes.Active!.Name);
    }

    [Fact]
    public void A_finger_drags_the_map_and_pulls_it_on_to_the_next_planet_once_the_way_is_free()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        var map = game.Resolve<IWorldMapStructureProvider>();

        game.Do(game.Robot.Drag([At(.9f), At(.6f)]));
        Assert.InRange(scrolling.Progress, .01f, .99f);
        // The same from a node that is open, which isn't selected by it.
        scrolling.SnapTo(scrolling.DragAreaMinX);
        game.Step(60);
        var node = Robot.PixelOrDefault(game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!);
        game.Do(game.Robot.Drag([node, node - new Vector2(game.World.Screen.Width * .3f, 0)]));
        Assert.InRange(scrolling.Progress, .01f, .99f);
        Assert.Null(game.Resolve<ISelectedNodeProvider>().SelectedNodePromise);
        scrolling.SnapTo(scrolling.DragAreaMaxX);
        game.Do(game.Robot.Drag([At(.98f), At(.02f)]));
        game.Step(60);
        Assert.Equal((1, map.Zones[0].Id), (scrolling.Progress, ShownZone()));

        scrolling.SnapTo(scrolling.DragAreaMaxX);
        using (game.Resolve<WorldMapDebugProvider>().RequestSkipQueuedActions())
            foreach (var done in map.Zones[0].Nodes) done.Complete();
        // The first arrow is lit and heard at once, though nobody moves the map.
        var (lights, heard) = (game.Resolve<ProgressionMapPanel>().ZoneIndicators.nextZoneIndicator.arrows, new HashSet<Voice>());
        for (int frame = 0; frame < 60; frame++)
        {
            game.Step();
            heard.UnionWith(game.World.Sound.Voices.Where(static voice => voice.Clip.Name == "audio/effects/zone_arrow_1"));
        }
        Assert.Equal((lights[0].colorActivated, 1), (lights[0].imageFill.Color, heard.Count));
        WaitForMap(game);
        game.Do(game.Robot.Drag([At(.98f), At(.02f)]));
        // Vell comes to the new path from its beginning.
        game.Until(() => ShownZone() == map.Zones[1].Id);
        Assert.True(game.Resolve<MapTraveller>().Transform.Position.X < game.Resolve<ProgressionMapArea>().GetFirstNodeWorldX());
        WaitForMap(game);
        Assert.Equal((0, map.Zones[1].Id), (scrolling.Progress, ShownZone()));
        Assert.Equal(WorldMapNodeState.UnlockedUnvisited, map.Zones[1].Nodes[0].State);

        // On a planet where all is done, Vell rests where he fought last.
        game.Do(game.Robot.Drag([At(.02f), At(.98f)]));
        WaitForMap(game);
        Assert.Equal(map.Zones[0].Id, ShownZone());
        var area = game.Resolve<ProgressionMapArea>();
        Assert.Equal(area.GetLastNodeWorldX(), game.Resolve<MapTraveller>().Transform.Position.X, .01f);

        // A tap on the arrows does as well.
        game.Step(60);
        game.Tap(game.Resolve<ProgressionMapPanel>().ZoneIndicators.nextZoneIndicator);
        game.Until(() => ShownZone() == map.Zones[1].Id, seconds: 5);

        Microsoft.Xna.Framework.Vector2 At(float x) => new(game.World.Screen.Width * x, game.World.Screen.Height * .3f);
        string ShownZone() => game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!.Node!.ParentZoneId;
    }

    [Fact]
    public void A_flick_sends_the_map_as_far_on_slow_computers_and_after_a_hitch()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        float far = Flick(1 / 60d, 1 / 60d);
        Assert.InRange(far, .2f, .8f);
        Assert.InRange(Flick(1 / 20d, 1 / 20d) / far, .95f, 1.05f);
        Assert.InRange(Flick(.25, 1 / 60d) / far, .95f, 1.05f);
        // Most of its way lies in the frame in which it lifts: the second, or a later one.
        Assert.InRange(Flick(.25, .25) / far, .75f, 1.05f);
        Assert.InRange(Flick(.1, .05, .4) / far, .75f, 1.05f);

        float Flick(params ReadOnlySpan<double> frames)
        {
            scrolling.SnapTo(scrolling.DragAreaMinX);
            game.Step(30);
            var size = new Vector2(game.World.Screen.Width, game.World.Screen.Height);
            game.Fingers.Flick(game.World, size * new Vector2(.8f, .3f), size * new Vector2(.6f, .3f), frames);
            game.Step(90);
            return scrolling.Progress;
        }
    }

    [Fact]
    public void A_finger_that_has_rested_stops_the_map_and_the_next_flick_goes_its_own_way()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        float width = game.World.Screen.Width, y = game.World.Screen.Height * .3f;
        Drag(.9f, .5f, .08f);
        game.Step(60);
        float rests = scrolling.Progress;
        // It slips a little as it lifts.
        game.Fingers.Up(5, new(width * .5f - 5, y));
        game.Step(60);
        Assert.Equal(rests, scrolling.Progress, .02f);

        Drag(.9f, .5f, .1f);
        game.Fingers.Up(5, new(width * .4f, y));
        game.Step();
        float left = scrolling.Progress;
        Drag(.4f, .43f, .03f);
        game.Fingers.Up(5, new(width * .46f, y));
        game.Step(60);
        Assert.True(scrolling.Progress < left);

        void Drag(float from, float to, float step)
        {
            game.Fingers.Down(5, new(width * from, y));
            game.Step();
            for (float x = from; MathF.Abs(x - to) > .01f; game.Step()) game.Fingers.Move(5, new(width * (x += MathF.CopySign(step, to - from)), y));
        }
    }

    [Fact]
    public void The_planet_turns_with_its_nodes_also_in_a_long_frame()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var (scrolling, globe) = (game.Resolve<VellWorldMapScrollingController>(), game.Resolve<MapBackdrop>().globe);
        scrolling.SetScrollPosition((scrolling.DragAreaMinX + scrolling.DragAreaMaxX) / 2, clampToDragArea: true);
        game.World.Frame(.25);
        float turn = globe.LocalEulerAngles.Z;
        game.World.Frame(.0001);
        Assert.Equal(turn, globe.LocalEulerAngles.Z, .1f);
    }

    [Fact]
    public void A_finger_that_pulls_on_while_the_map_shows_something_books_no_journeys()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var map = game.Resolve<IWorldMapStructureProvider>();
        using (game.Resolve<WorldMapDebugProvider>().RequestSkipQueuedActions())
            foreach (var node in map.Zones[0].Nodes) node.Complete();
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        scrolling.SnapTo(scrolling.DragAreaMaxX);
        int flights = 0;
        scrolling.OnWillTransitionToZone += _ => flights++;
        var shown = new SimplePrioritizedAction("shown", 5000);
        shown.OnStart += static () => { };
        float x = game.World.Screen.Width * .98f, y = game.World.Screen.Height * .3f;
        game.Fingers.Down(5, new(x, y));
        game.Step(2);
        game.Resolve<VellWorldMapActionQueue>().Enqueue(shown);
        for (int i = 0; i < 30; i++)
        {
            game.Fingers.Move(5, new(x -= game.World.Screen.Width * .03f, y));
            game.Step();
        }
        game.Fingers.Up(5, new(x, y));
        game.Step(2);
        shown.Finish();
        WaitForMap(game);
        Assert.Equal(0, flights);
    }

    /// <summary>After the sixth the player would be asked for the birthday.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_game_that_ends_while_a_won_node_gets_its_tea_ends_in_silence(int won)
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var nodes = game.Resolve<IWorldMapStructureProvider>().Zones[0].Nodes;
        using (game.Resolve<WorldMapDebugProvider>().RequestSkipQueuedActions())
            foreach (var before in nodes.Take(won)) before.Complete();
        nodes[won].Complete();
        var post = game.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>()[won].Transform.Find("Post/Picture")!.Get<Image>()!;
        game.Until(() => post.Sprite!.Name == "kit/icons/tea");
        game.Step(2);
    }

    [Fact]
    public void The_options_open_over_the_map_and_Escape_closes_nothing_else()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        game.Tap(game.Resolve<ProgressionMapPanel>().Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Options"));
        var options = game.Resolve<ProgressionMapOptionsModal>();
        game.Until(() => options.ModalFullyOpen);
        game.Step(10);
        game.Tap(options.cloudAccountButton.Get<Button>()!);
        var login = game.Resolve<AccountLinkModal>();
        game.Until(() => login.ModalFullyOpen);
        game.Press(Key.Escape);
        game.Until(() => login.ModalFullyClosed.Current && options.ModalFullyClosed.Current);
        game.Step(30);
        Assert.Equal(MapScene.Name, game.World.Scenes.Active!.Name);
    }

    [Fact]
    public void A_lesson_on_the_map_keeps_the_player_there()
    {
        using var device = new DeviceFolder();
        using (var before = new TestGame(MenuScene.Name, dataFolder: device.Path))
            foreach (string step in (ReadOnlySpan<string>)["first_bout", "first_crystal", "second_bout"])
            {
                var stored = before.Resolve<ProfileAttributes>().SetTutorialFlag(step);
                before.Until(stored.IsResolved);
            }
        using var game = new TestGame(MapScene.Name, dataFolder: device.Path, isLed: true);
        WaitForMap(game);
        game.Tap(game.Resolve<ProgressionMapPanel>().Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Options"));
        var options = game.Resolve<ProgressionMapOptionsModal>();
        game.Until(() => options.ModalFullyOpen);
        game.Step(10);
        game.Press(Key.Escape);
        game.Until(() => options.ModalFullyClosed.Current);
        game.Step(10);

        game.Press(Key.Escape);
        game.Tap(game.Resolve<GameHud>().HardCurrencyAnimator);
        game.Step(60);
        Assert.Equal(MapScene.Name, game.World.Scenes.Active!.Name);
    }

    [Theory]
    [InlineData(true, MenuScene.Name)]
    [InlineData(false, BattleScene.Name)]
    public void Of_Escape_and_the_battle_button_the_first_one_counts(bool escapesFirst, string scene)
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        game.Tap(game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!);
        var panel = game.Resolve<ProgressionMapPanel>();
        game.Until(() => panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests));
        game.Step(30);
        var button = Robot.PixelOrDefault(panel.battleButton);
        game.Fingers.Down(5, button);
        game.Step(2);
        if (escapesFirst) game.Press(Key.Escape);
        game.Fingers.Up(5, button);
        game.Step();
        game.Press(Key.Escape);
        game.Until(() => game.World.Scenes.Active is { HasContextRun: true } active && active.Name == scene);
        Assert.Equal(escapesFirst, game.World.Scenes.Active!.Container.Resolve<PendingEncounterManager>().PendingEncounter == null);
    }

    [Fact]
    public void Every_service_finds_what_it_needs_and_nobody_fights_without_a_team()
    {
        using var game = new TestGame(MapScene.Name);
        game.World.Scenes.Find(MapScene.Name)!.Container.CreateSingles();
        WaitForMap(game);
        var panel = game.Resolve<ProgressionMapPanel>();
        var node = game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!;
        game.Tap(node);
        game.Until(() => panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests));
        Assert.True(panel.battleButton.Interactable);
        Assert.Null(Hand());

        foreach (var slot in game.Resolve<IReadableInventory>().GetAlienLoadOut().Cast<Slot>()) slot.Set("");
        node.SelectionPromise!.Resolve(NodeDeselectionReason.DismissedByUI);
        game.Tap(node);
        Assert.False(panel.battleButton.Interactable);

        // A hand points at the team's button for as long as that can be seen.
        game.Until(() => Hand() != null, seconds: 2);
        game.Tap(panel.equipButton);
        game.Until(() => Hand() == null, seconds: 2);

        PointyFinger? Hand() => game.World.Scenes.Find<PointyFinger>();
    }

    [Fact]
    public void Who_taps_everything_twice_keeps_the_bout_that_was_selected()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        game.World.Scenes.Find<ProgressionMapDebugMenu>()!.OnPressUnlockZone();
        WaitForMap(game);
        // The map glides to it.
        var node = game.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>()[1];
        TapTwice(node);
        var panel = game.Resolve<ProgressionMapPanel>();
        game.Until(() => panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests));
        panel.OpenOptions();
        game.Step(60);
        TapTwice(game.World.Scenes.Find<ProgressionMapOptionsModal>()!.Object.GetAllInChildren<Button>().Find(static button => button.Name == "Close")!);
        TapTwice(panel.equipButton);
        TapTwice(game.Resolve<BackButtonController>().ActiveButtons[^1].Button);
        TapTwice(panel.equipButton);
        // Behind it lies another node.
        TapTwice(game.World.Scenes.Find<ProgressionMapEquipPanel>()!._teamSelectorComp.TorkSlots[2].Button!);
        Assert.Same(node, game.Resolve<ISelectedNodeProvider>().SelectedNode);

        void TapTwice(Component target)
        {
            game.Step(60);
            var place = Robot.PixelOrDefault(target);
            for (int i = 0; i < 2; i++)
            {
                game.Fingers.Down(5, place);
                game.Step(2);
                game.Fingers.Up(5, place);
                game.Step(12);
            }
        }
    }

    [Fact]
    public void The_panel_about_a_bout_tells_once_that_it_rises_and_once_that_it_lowers()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var panel = game.Resolve<ProgressionMapPanel>();
        List<string> told = [];
        (panel.DispatcherFocusPanelIn, panel.DispatcherFocusPanelOut) = (Tells("in"), Tells("out"));
        var node = (VellMapNodeEncounter)game.Resolve<IWorldMapStructureProvider>().Zones[0].Nodes[0];

        panel.CloseFocus(NodeDeselectionReason.TransitionedZones);
        panel.FocusOnEncounter(node);
        panel.CloseFocus(NodeDeselectionReason.SelectedNewNode);
        panel.FocusOnEncounter(node);
        panel.CloseFocus(NodeDeselectionReason.TappedOnEmptySpace);

        Assert.Equal(["in", "out"], told);

        BaseDispatcher Tells(string word)
        {
            var dispatcher = game.Resolve<Instantiator>().Create<BaseDispatcher>();
            dispatcher.OnDispatch += () => told.Add(word);
            return dispatcher;
        }
    }

    [Theory]
    [InlineData(-5, 6, 0, 1)]
    [InlineData(-5, 17, 0, 2)]
    [InlineData(.5f, 6, .5f, 1)]
    public void A_zone_says_which_picture_is_behind_it_and_how_far_that_reaches_down_and_up(float min, float max, float bottom, float top)
    {
        const string Picture = "kit/backgrounds/lagoon_1_far";
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var backdrop = game.Resolve<MapBackdrop>();
        var background = new WorldMapZoneBackground { backgroundWeakAsset = new("Resources/" + Picture), MinAnchor = min, MaxAnchor = max };
        backdrop.Show(new(new WorldMapZoneData("", "", [], lotteryReward: null, environment: null, background), []));
        Assert.Equal(Picture, backdrop.nebula.Sprite!.Name);
        game.Step(2);
        var (sky, nebula) = (backdrop.sky.Rect, backdrop.nebula.Rect);
        Assert.Equal(top - bottom, nebula.Rect.Height / sky.Rect.Height, .001f);
        Assert.Equal((top + bottom) / 2 - .5f, sky.ToLocal(nebula.Position).Y / ((UIRect)sky.Parent!).Rect.Height, .001f);
    }

    [Fact]
    public void A_map_under_the_finger_needs_no_memory()
    {
        using var game = new TestGame(MapScene.Name);
        WaitForMap(game);
        var scrolling = game.Resolve<VellWorldMapScrollingController>();
        scrolling.SnapTo((scrolling.DragAreaMinX + scrolling.DragAreaMaxX) / 2);
        game.Step(30);
        float x = game.World.Screen.Width * .9f, y = game.World.Screen.Height * .3f;
        game.Fingers.Down(5, new(x, y));
        Drag(20);
        Assert.Equal(0, Memory.AllocatedBy(() => Drag(20)));

        // Nor does one at rest whose arrows show.
        game.Fingers.Up(5, new(x, y));
        scrolling.SnapTo(scrolling.DragAreaMaxX);
        game.Step(60);
        Assert.Equal(0, Memory.AllocatedBy(() => game.Step(20)));

        void Drag(int frames)
        {
            for (; frames > 0; frames--)
            {
                game.Fingers.Move(5, new(x -= 4, y));
                game.Step();
            }
        }
    }

    /// <summary>Until the map has shown all that it has to show.</summary>
    internal static void WaitForMap(TestGame game)
    {
        var queue = game.Resolve<VellWorldMapActionQueue>();
        game.Step(5);
        game.Robot.IsPlaying = false;
        game.Until(() =>
        {
            if (game.Robot.DialogueBox is { } speech) game.Tap(speech);
            return !queue.IsExecuting && !queue.HasPending && game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>() != null;
        });
    }

    static WorldMapNodeState[] States(TestGame game, int zone) => game.World.Scenes.Find(MapScene.Name) is { HasContextRun: true } map
        && map.Container.Resolve<VellWorldMapInitializer>().Zones is { Count: > 0 } zones ? [.. zones[zone].Nodes.Select(static node => node.State)] : [];
}
