/*
 * Plays whole battles in a TestGame and checks what they leave behind: coins, experience, levels,
 * the result panel and the next battle. Most tests go through WinFight, which lets the robot fight
 * until the right side is beaten and returns the visible result panel with the robot stopped, so
 * that only the test taps from then on. GetCoins is read before the fight and again afterwards, so
 * that the tests compare differences and not fixed amounts. Where a result must outlast the game,
 * two games use the same DeviceFolder one after the other, and Describe turns the profile into a
 * string that can be compared.
 */
using Kestra.Vantrel;
using Vell.App;
using Vell.App.Debug;
using Vell.Framework.Presentation;
using Vell.Game.Ads;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server;
using Vell.Server.Testing;

namespace Vell.Tests.App;

public class BattleEndTests
{
    [Fact]
    public void Coins_and_experience_from_a_won_bout_survive_a_restart()
    {
        using var folder = new DeviceFolder();
        int coinsBefore;
        string profileAfter;
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            coinsBefore = GetCoins(game);
            game.FightUntilDefeatOf(loser: Side.Right);
            // The reward can arrive some frames after the defeat. Without this wait, the profile
            // might be described before the payment.
            game.Until(() => GetCoins(game) > coinsBefore);
            profileAfter = Describe(game);
        }
        // The first game is disposed at the end of its block, so this one knows only what was
        // stored in the folder.
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            Assert.Equal(profileAfter, Describe(game));
            // Equal descriptions would also result if nobody had gained experience, so this is
            // checked on its own.
            Assert.All(game.Resolve<Inventory>().GetEquipedAliens(), static alien => Assert.True(alien.Progress.XP.Current > 0));
        }
    }

    [Fact]
    public void A_win_or_defeat_is_kept_whenever_the_game_is_closed_after_the_last_blow()
    {
        // The player is on the left.
        string afterWin = CloseWhen(Side.Right, static game => game.World.Scenes.Find<BattleResultPanel>(includeInactive: false) != null);
        // Here the game closes before the panel is waited for, so an equal profile means that the
        // reward doesn't depend on the player seeing the panel.
        Assert.Equal(afterWin, CloseWhen(Side.Right, static game => game.Resolve<VellCombatSystem>().IsDecided));
        Assert.Equal(afterWin, CloseWhen(Side.Right, static game => IsOver(game) && game.Robot.DialogueBox != null));
        // Without this check, the comparisons above would also hold if a battle changed nothing at
        // all.
        Assert.NotEqual(afterWin, CloseWhen(Side.Left, IsOver));

        static bool IsOver(TestGame game) => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Result;

        // Returns the profile after a restart.
        static string CloseWhen(Side loser, Func<TestGame, bool> condition)
        {
            // Each call has its own folder, so no run sees the progress of another and the
            // returned strings can be compared.
            using var folder = new DeviceFolder();
            // The game starts as it does for players, so a new one begins with the first battle of the tutorial.
            using (var game = new TestGame(dataFolder: folder.Path, hasTutorial: true))
            {
                game.FightUntilDefeatOf(loser);
                // Until returns as soon as the condition holds, and the end of the block then
                // disposes the game. This stands for closing it at that moment.
                game.Until(() => condition(game));
            }
            using (var game = TestGame.InMenu(folder.Path)) return Describe(game);
        }
    }

    [Fact]
    public void The_reward_for_a_win_is_paid_even_if_event_handlers_throw()
    {
        using var game = new TestGame { ExpectsErrors = true };
        int coinsBefore = GetCoins(game);
        // One handler throws when the encounter completes and the other when the reward is
        // announced, so both places are tried in one win.
        game.Resolve<IEncounterInstance>().CompletionPromise.Done(static _ => throw new InvalidOperationException("bad day"));
        game.Resolve<BattleEndManager>().OnBattleEndReward += static (_, _) => throw new InvalidOperationException("worse day");

        WinFight(game);

        Assert.True(GetCoins(game) > coinsBefore);
    }

    [Fact]
    public void A_level_up_on_the_result_panel_is_paid_once_and_counts_in_the_next_bout()
    {
        using var game = new TestGame();
        // Kept for two purposes: a different instance later shows that the next bout has begun,
        // and its first alien still provides the health from before the level-up.
        var firstEncounter = game.Resolve<IEncounterInstance>();
        int coinsBefore = GetCoins(game);
        var panel = WinFight(game);
        // Must be read before the level is bought, because the last assertion counts the earnings
        // and the price separately.
        int earnedCoins = GetCoins(game) - coinsBefore;
        game.Until(() => panel.IsWaiting);
        var alien = panel.Object.GetInChildren<ExpVisualizerComp>()!;
        // Two taps buy a level: one asks, the other confirms. The other taps must not buy another level.
        for (int tap = 0; tap < 6; tap++) game.Tap(alien.levelUpButtonArea);
        game.Until(() => alien.LevelUpIcon.IsActive);
        // With the six above, ten taps land on the button. If every two of them bought a level,
        // the alien could end above level 2 and more than one price would be missing.
        for (int tap = 0; tap < 4; tap++) game.Tap(alien.levelUpButtonArea);
        // Taps beside the button close the panel.
        while (game.World.Scenes.Find(BattleScene.Name) is { } battle && battle.Find<BattleResultPanel>() != null) game.Tap(panel);

        // The finished battle has the same scene name as the next one, so the name alone would be
        // true too early. The other encounter is what proves the change.
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<IEncounterInstance>() != firstEncounter);
        var (oldAlien, levelledAlien) = (firstEncounter.LeftTeam.Aliens[0], game.Resolve<IEncounterInstance>().LeftTeam.Aliens[0]);
        // Makes sure that both variables show the same alien, as the comparison of health would
        // mean nothing otherwise.
        Assert.Equal(oldAlien.InstanceID, levelledAlien.InstanceID);
        Assert.Equal(2, levelledAlien.Progress.Level.Current);
        Assert.True(levelledAlien.Stats.GetStat(AlienStatType.Health).TotalStatValue > oldAlien.Stats.GetStat(AlienStatType.Health).TotalStatValue);
        // The price of the step from level 1 to level 2. With 100 coins before, 50 earned and a
        // price of 30, exactly 120 must be left, so a second purchase or a second payment of the
        // reward would be noticed.
        int price = game.Resolve<GameConstantsScriptable>().EconomyScriptable.GetLevelUpgradeCost(level: 1, CurrencyType.BasicCurrency);
        Assert.Equal(coinsBefore + earnedCoins - price, GetCoins(game));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_level_up_lesson_points_at_the_button_but_does_not_force_the_player_to_pay(bool pays)
    {
        using var game = new TestGame();
        // Requested before the fight is won, since WinFight returns only when the panel is already
        // open.
        game.Resolve<BattleResultPanel.Factory>().RequestTutorial("tutorial_level_01");
        var panel = WinFight(game);
        game.Until(() => panel.IsWaiting && game.Robot.DialogueBox != null);
        // The speech takes every tap, so nothing is pointed at yet.
        game.Step(30);
        Assert.Null(game.World.Scenes.Find<PointyFinger>());
        while (game.Robot.DialogueBox is { } speech) game.Tap(speech);
        game.Step(15);
        // Moves the panel on to WaitingToFinish, where the hand is expected. In the case without a
        // purchase, this is the first of the taps on the panel.
        game.Tap(panel);
        game.Until(() => panel.State == BattleResultPanelState.WaitingToFinish);
        var alien = panel.Object.GetInChildren<ExpVisualizerComp>()!;
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);
        var hand = game.World.Scenes.Find<PointyFinger>()!;
        // On a lower layer, the hand would be hidden behind the panel.
        Assert.True(hand.depthHandler.Layer > panel.Object.Get<CameraDepthSorterCanvas>()!.Layer);
        // Compares the hand with the point that the robot would tap, so the hand must point to
        // where a tap really works.
        Assert.Equal(Robot.PixelOrDefault(alien.levelUpButtonArea), new(hand.ScreenCoordinates[0].X, hand.ScreenCoordinates[0].Y));

        if (pays)
        {
            for (int tap = 0; tap < 6; tap++) game.Tap(alien.levelUpButtonArea);
            game.Until(() => alien.LevelUpIcon.IsActive);
            game.Step(2);
        }
        else
        {
            // During the lesson, only the second tap leaves the panel without a purchase.
            game.Tap(panel);
            game.Step(20);
            Assert.Equal(BattleResultPanelState.WaitingToFinish, panel.State);
        }
        // Both cases end here. After a purchase, this single tap must be enough. Without one, it
        // is the second tap in this state, and the first has changed nothing.
        game.Tap(panel);
        Assert.Equal(BattleResultPanelState.Finishing, panel.State);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_video_after_a_win_doubles_its_coins_and_experience_unless_the_server_refuses(bool isRefused)
    {
        ServerOptions serverOptions = null!;
        // The callback hands out the options so that the test can still change them while the
        // server runs. The limit depends on coins that are only known after the fight.
        using var server = new TestServer(options => serverOptions = options);
        using var game = new TestGame(server: server.Address) { ExpectsErrors = isRefused };
        int coinsBefore = GetCoins(game);
        var panel = WinFight(game);
        game.Until(() => panel.IsWaiting);
        int earnedCoins = GetCoins(game) - coinsBefore;
        // The offer names the amount already earned, because the video pays the same sum once
        // more.
        Assert.Equal($"+{earnedCoins}<style=BasicCurrency></style>", panel.rewardVideoCurrencyRewardText.Text);
        game.Tap(panel);
        game.Until(() => panel.State == BattleResultPanelState.WaitingToFinish);
        int earnedExperience = GetShownExperience();

        // Hasty taps must not open the offer several times.
        for (int tap = 0; tap < 3; tap++) game.Tap(panel.rewardVideoButton);
        game.Until(() => game.World.Scenes.Find<RewardVideoPanel>(includeInactive: false) is { IsFullyActive: true });
        game.Tap(game.World.Scenes.Find<RewardVideoPanel>()!.Object.GetAllInChildren<Button>().Single(static button => button.Object.Name == "Watch"));
        game.Until(() => game.World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true });
        // The server refuses any further coins if the player has reached the limit.
        if (isRefused) serverOptions.HighestAmount = GetCoins(game);
        game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
        game.Until(() => panel.canvasGroup.Interactable);

        int bonus = isRefused ? 0 : earnedCoins;
        // With 100 coins before and 40 earned, the player must own 180 after the bonus and 140
        // after a refusal.
        Assert.Equal(coinsBefore + earnedCoins + bonus, GetCoins(game));
        // The button stays only after a refusal. Once the bonus is paid it is gone, so the same
        // win can't be doubled again.
        Assert.Equal(isRefused, panel.rewardVideoButton.Object.IsActive);
        // The bonus is still on its way to the total at the top of the screen.
        Assert.Equal(bonus, panel.CheckFloatingCurrency(CurrencyType.BasicCurrency));
        Assert.Equal(coinsBefore + earnedCoins, game.Resolve<GameHud>().Object.GetInChildren<CurrencyDisplay>()!.ShownAmount);
        Assert.Equal(isRefused ? earnedExperience : 2 * earnedExperience, GetShownExperience());

        // Parses the text on the panel, so "25 XP" gives 25. Any other wording makes the test fail
        // with a format error.
        int GetShownExperience() => int.Parse(panel.Object.GetInChildren<ExpVisualizerComp>()!.AddedXPText.Text.Replace(" XP", ""));
    }

    [Fact]
    public void A_win_during_a_lost_connection_is_rewarded_after_a_retry()
    {
        var (server, keyBase) = TestServer.Shared.Address;
        using var proxy = new TcpProxy(server);
        // Only the address is exchanged for the proxy's. The key base stays that of the shared
        // server, which the game still talks to through a line that the test can cut.
        using var game = new TestGame(server: new(proxy.Address, keyBase));
        int coinsBefore = GetCoins(game);
        game.FightUntilDefeatOf(loser: Side.Right);
        // The line is cut only after the defeat, so the fight itself isn't disturbed and the
        // trouble begins with what follows it.
        proxy.IsCut = true;
        game.Until(() => game.World.Scenes.Find<OnlineRetryModal>() is { ModalFullyOpen: true });
        // The line must work again before the button is tapped, or the new attempt would fail as
        // well.
        proxy.IsCut = false;
        // The button that tries again.
        game.Tap(game.World.Scenes.Find<OnlineRetryModal>()!.Object.GetAllInChildren<Button>().Single(static button => button.Object.Name == "Follower1"));
        game.Until(() => game.World.Scenes.Find<BattleResultPanel>(includeInactive: false) is { IsVictory: true });
        Assert.True(GetCoins(game) > coinsBefore);
    }

    [Fact]
    public void The_result_panel_finds_the_drawings_of_fighters_whose_IDs_differ_from_the_file_names()
    {
        using var game = new TestGame();
        var content = game.World.Resources;
        // The IDs "somebody" and "something" match neither the file names nor the drawings, so the
        // panel can find the figures only through the paths inside the files.
        content.Mount(new TestContent(
            ("Hero.json", """{ "type": "CharacterBaseScriptable", "_baseID": "somebody", "_highResUIAsset": { "_spriteWeakAsset": "fighters/umbra" } }"""),
            ("Alien.json", """{ "type": "AlienBaseScriptable", "_baseID": "something", "alienBaseAssets": { "_alienSkeletonUI": { "_skeletonData": "fighters/orbix" } } }""")));
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        var team = game.Resolve<IEncounterInstance>().LeftTeam;
        team.Characters[0].CharacterRecipe.Representation = new CharacterRepresentation("", "", content.Load<CharacterBaseScriptable>("Hero"));
        // All aliens get the same drawing, so it doesn't matter which of them the panel shows.
        foreach (var alien in team.Aliens) alien.Representation = new AlienRepresentation("", "", "", content.Load<AlienBaseScriptable>("Alien"));
        // Sorting makes the order of the figures on the panel irrelevant. A figure without data
        // would give a null name and fail the comparison.
        Assert.Equal(["fighters/orbix", "fighters/umbra"], WinFight(game).Object.GetAllInChildren<SkeletonGraphic>().Select(static figure => figure.Data?.Name).Order());
    }

    [Fact]
    public void A_team_without_a_hero_can_still_win_a_battle()
    {
        using var game = new TestGame();
        game.Resolve<ProfileInterface>().UnequipCharacter(0);
        // The current battle still has the hero, the next one doesn't.
        game.FightUntilDefeatOf(loser: Side.Right);
        // The services are checked first, because the container is needed to look at the
        // encounter. The empty team then tells the new battle from the old one.
        game.Until(() => game.World.Scenes.Find(BattleScene.Name) is { HasServices: true } next
            && next.Container.Resolve<IEncounterInstance>().LeftTeam.Characters.Count == 0);
        Assert.True(WinFight(game).IsVictory);
    }

    /// <summary>Wins the fight, waits for the result panel and stops the robot.</summary>
    static BattleResultPanel WinFight(TestGame game)
    {
        game.FightUntilDefeatOf(loser: Side.Right);
        BattleResultPanel? panel = null;
        // The condition also stores the panel, so the one returned is the one that ended the wait.
        // A panel that exists but is still inactive doesn't count.
        game.Until(() => (panel = game.World.Scenes.Find<BattleResultPanel>(includeInactive: false)) != null);
        // Otherwise the robot would play on and could tap the panel away before the test has
        // looked at it.
        game.Robot.IsPlaying = false;
        return panel!;
    }

    static int GetCoins(TestGame game) => game.Resolve<Inventory>().GetCurrency(CurrencyType.BasicCurrency);

    /// <summary>Lists everything that a battle can change in the player's profile.</summary>
    static string Describe(TestGame game) => $"{GetCoins(game)} coins, " + string.Join(", ", game.Resolve<Inventory>().GetAllAliens()
        .Select(static alien => $"{alien.Representation.LocalizedName} {alien.Progress.Level.Current} {alien.Progress.XP.Current}"));
}
