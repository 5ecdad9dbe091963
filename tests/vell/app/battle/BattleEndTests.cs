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
    public void A_won_bout_pays_coins_and_experience_that_are_still_there_after_the_next_start()
    {
        using var folder = new DeviceFolder();
        int before;
        string after;
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            before = Coins(game);
            game.FightTo(Side.Right);
            game.Until(() => Coins(game) > before);
            after = Describe(game);
        }
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            Assert.Equal(after, Describe(game));
            Assert.All(game.Resolve<Inventory>().GetEquipedAliens(), static alien => Assert.True(alien.Progress.XP.Current > 0));
        }
    }

    [Fact]
    public void A_win_counts_whenever_the_game_is_closed_after_the_last_blow_and_a_defeat_stays_one()
    {
        string won = CloseWhen(Side.Right, static game => game.World.Scenes.Find<BattleResultPanel>(includeInactive: false) != null);
        Assert.Equal(won, CloseWhen(Side.Right, static game => game.Resolve<VellCombatSystem>().IsDecided));
        Assert.Equal(won, CloseWhen(Side.Right, static game => IsOver(game) && game.Robot.DialogueBox != null));
        Assert.NotEqual(won, CloseWhen(Side.Left, IsOver));

        static bool IsOver(TestGame game) => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Result;

        static string CloseWhen(Side loser, Func<TestGame, bool> moment)
        {
            using var folder = new DeviceFolder();
            using (var game = new TestGame(dataFolder: folder.Path, isLed: true))
            {
                game.FightTo(loser);
                game.Until(() => moment(game));
            }
            using (var game = TestGame.InMenu(folder.Path)) return Describe(game);
        }
    }

    [Fact]
    public void Whoever_listens_to_the_end_of_a_bout_and_fails_takes_no_win_from_the_player()
    {
        using var game = new TestGame { ExpectsErrors = true };
        int before = Coins(game);
        game.Resolve<IEncounterInstance>().CompletionPromise.Done(static _ => throw new InvalidOperationException("bad day"));
        game.Resolve<BattleEndManager>().OnBattleEndReward += static (_, _) => throw new InvalidOperationException("worse day");

        Win(game);

        Assert.True(Coins(game) > before);
    }

    [Fact]
    public void An_alien_that_rises_on_the_result_panel_is_stronger_in_the_next_bout_whatever_else_is_tapped()
    {
        using var game = new TestGame();
        var first = game.Resolve<IEncounterInstance>();
        int before = Coins(game);
        var panel = Win(game);
        int earned = Coins(game) - before;
        game.Until(() => panel.IsWaiting);
        var alien = panel.Object.GetInChildren<ExpVisualizerComp>()!;
        for (int i = 0; i < 6; i++) game.Tap(alien.levelUpButtonArea);
        game.Until(() => alien.LevelUpIcon.IsActive);
        for (int i = 0; i < 4; i++) game.Tap(alien.levelUpButtonArea);
        while (game.World.Scenes.Find(BattleScene.Name) is { } battle && battle.Find<BattleResultPanel>() != null) game.Tap(panel);

        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<IEncounterInstance>() != first);
        var (weak, strong) = (first.LeftTeam.Aliens[0], game.Resolve<IEncounterInstance>().LeftTeam.Aliens[0]);
        Assert.Equal((weak.InstanceID, 2), (strong.InstanceID, strong.Progress.Level.Current));
        Assert.True(strong.Stats.GetStat(AlienStatType.Health).TotalStatValue > weak.Stats.GetStat(AlienStatType.Health).TotalStatValue);
        int price = game.Resolve<GameConstantsScriptable>().EconomyScriptable.GetLevelUpgradeCost(1, CurrencyType.BasicCurrency);
        Assert.Equal(before + earned - price, Coins(game));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_taught_to_raise_an_alien_is_shown_where_and_may_keep_the_money(bool pays)
    {
        using var game = new TestGame();
        game.Resolve<BattleResultPanel.Factory>().RequestTutorial("tutorial_level_01");
        var panel = Win(game);
        game.Until(() => panel.IsWaiting && game.Robot.DialogueBox != null);
        // The speech takes every tap.
        game.Step(30);
        Assert.Null(game.World.Scenes.Find<PointyFinger>());
        while (game.Robot.DialogueBox is { } speech) game.Tap(speech);
        game.Step(15);
        game.Tap(panel);
        game.Until(() => panel.State == BattleResultPanelState.WaitingToFinish);
        var alien = panel.Object.GetInChildren<ExpVisualizerComp>()!;
        game.Until(() => game.World.Scenes.Find<PointyFinger>() != null);
        var hand = game.World.Scenes.Find<PointyFinger>()!;
        Assert.True(hand.depthHandler.Layer > panel.Object.Get<CameraDepthSorterCanvas>()!.Layer);
        Assert.Equal(Robot.PixelOrDefault(alien.levelUpButtonArea), new(hand.ScreenCoordinates[0].X, hand.ScreenCoordinates[0].Y));

        if (pays)
        {
            for (int i = 0; i < 6; i++) game.Tap(alien.levelUpButtonArea);
            game.Until(() => alien.LevelUpIcon.IsActive);
            game.Step(2);
        }
        else
        {
            game.Tap(panel);
            game.Step(20);
            Assert.Equal(BattleResultPanelState.WaitingToFinish, panel.State);
        }
        game.Tap(panel);
        Assert.Equal(BattleResultPanelState.Finishing, panel.State);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_video_brings_the_coins_of_the_bout_once_more_unless_the_server_refuses(bool isRefused)
    {
        ServerOptions rules = null!;
        using var server = new TestServer(options => rules = options);
        using var game = new TestGame(server: server.Address) { ExpectsErrors = isRefused };
        int before = Coins(game);
        var panel = Win(game);
        game.Until(() => panel.IsWaiting);
        int earned = Coins(game) - before;
        Assert.Equal($"+{earned}<style=BasicCurrency></style>", panel.rewardVideoCurrencyRewardText.Text);
        game.Tap(panel);
        game.Until(() => panel.State == BattleResultPanelState.WaitingToFinish);
        int learned = Learned();

        for (int i = 0; i < 3; i++) game.Tap(panel.rewardVideoButton);
        game.Until(() => game.World.Scenes.Find<RewardVideoPanel>(includeInactive: false) is { IsFullyActive: true });
        game.Tap(game.World.Scenes.Find<RewardVideoPanel>()!.Object.GetAllInChildren<Button>().Single(static button => button.Object.Name == "Watch"));
        game.Until(() => game.World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true });
        if (isRefused) rules.HighestAmount = Coins(game);
        game.Tap(game.World.Scenes.Find<HouseAdScreen>()!.close);
        game.Until(() => panel.canvasGroup.Interactable);

        int more = isRefused ? 0 : earned;
        Assert.Equal((before + earned + more, more, isRefused), (Coins(game), panel.CheckFloatingCurrency(CurrencyType.BasicCurrency), panel.rewardVideoButton.Object.IsActive));
        Assert.Equal(before + earned, game.Resolve<GameHud>().Object.GetInChildren<CurrencyDisplay>()!.ShownAmount);
        Assert.Equal(isRefused ? learned : 2 * learned, Learned());

        int Learned() => int.Parse(panel.Object.GetInChildren<ExpVisualizerComp>()!.AddedXPText.Text.Replace(" XP", ""));
    }

    [Fact]
    public void A_lost_connection_delays_the_win_and_does_not_lose_it()
    {
        var (server, keyBase) = TestServer.Shared.Address;
        using var line = new TcpProxy(server);
        using var game = new TestGame(server: new(line.Address, keyBase));
        int before = Coins(game);
        game.FightTo(Side.Right);
        line.IsCut = true;
        game.Until(() => game.World.Scenes.Find<OnlineRetryModal>() is { ModalFullyOpen: true });
        line.IsCut = false;
        game.Tap(game.World.Scenes.Find<OnlineRetryModal>()!.Object.GetAllInChildren<Button>().Single(static button => button.Object.Name == "Follower1"));
        game.Until(() => game.World.Scenes.Find<BattleResultPanel>(includeInactive: false) is { IsVictory: true });
        Assert.True(Coins(game) > before);
    }

    [Fact]
    public void Winners_need_not_be_called_like_their_drawings()
    {
        using var game = new TestGame();
        var content = game.World.Resources;
        content.Mount(new TestContent(
            ("Hero.json", """{ "type": "CharacterBaseScriptable", "_baseID": "somebody", "_highResUIAsset": { "_spriteWeakAsset": "fighters/umbra" } }"""),
            ("Alien.json", """{ "type": "AlienBaseScriptable", "_baseID": "something", "alienBaseAssets": { "_alienSkeletonUI": { "_skeletonData": "fighters/orbix" } } }""")));
        game.Robot.IsPlaying = true;
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        var team = game.Resolve<IEncounterInstance>().LeftTeam;
        team.Characters[0].CharacterRecipe.Representation = new CharacterRepresentation("", "", content.Load<CharacterBaseScriptable>("Hero"));
        foreach (var alien in team.Aliens) alien.Representation = new AlienRepresentation("", "", "", content.Load<AlienBaseScriptable>("Alien"));
        Assert.Equal(["fighters/orbix", "fighters/umbra"], Win(game).Object.GetAllInChildren<SkeletonGraphic>().Select(static figure => figure.Data?.Name).Order());
    }

    [Fact]
    public void Aliens_that_nobody_leads_any_more_go_on_from_battle_to_battle()
    {
        using var game = new TestGame();
        game.Resolve<ProfileInterface>().UnequipCharacter(0);
        game.FightTo(Side.Right);
        game.Until(() => game.World.Scenes.Find(BattleScene.Name) is { HasContextRun: true } next
            && next.Container.Resolve<IEncounterInstance>().LeftTeam.Characters.Count == 0);
        Assert.True(Win(game).IsVictory);
    }

    /// <summary>Up to the result panel, with nobody left at the screen.</summary>
    static BattleResultPanel Win(TestGame game)
    {
        game.FightTo(Side.Right);
        BattleResultPanel? panel = null;
        game.Until(() => (panel = game.World.Scenes.Find<BattleResultPanel>(includeInactive: false)) != null);
        game.Robot.IsPlaying = false;
        return panel!;
    }

    static int Coins(TestGame game) => game.Resolve<Inventory>().GetCurrency(CurrencyType.BasicCurrency);

    static string Describe(TestGame game) => $"{Coins(game)} coins, " + string.Join(", ", game.Resolve<Inventory>().GetAllAliens()
        .Select(static alien => $"{alien.Representation.LocalizedName} {alien.Progress.Level.Current} {alien.Progress.XP.Current}"));
}
