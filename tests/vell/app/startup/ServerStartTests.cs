/*
 * Runs whole games against a server and checks accounts, updates, refused changes and lost
 * connections. The server is a TestServer of the test's own, the shared one or a separate process.
 * A data folder plays the part of a device: games that are given the same folder continue with the
 * same stored account. Tests cut the connection with TestServer.Restart, which changes the
 * address, and step the game with Until because answers and modals arrive over several frames.
 * Where no battle can be reached at first, the game is created with waitsForScene: false.
 */
using Kestra.Vantrel.IAP;
using Vell.App;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Server;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>Starts whole games, most of them on a server of their own.</summary>
public class ServerStartTests
{
    /// <summary>The number of aliens that a new player gets.</summary>
    const int FirstTeamSize = 2;

    [Fact]
    public void An_account_with_a_password_can_be_used_on_a_second_device_and_stays_on_the_first()
    {
        using var server = new TestServer();
        var folder = Directory.CreateTempSubdirectory("vell-");
        // Letters outside of the Latin alphabet must work, too.
        string player, password = "Реликт 7";
        using (var firstDevice = new TestGame(dataFolder: folder.FullName, server: server.Address))
        {
            player = GetPlayerId(firstDevice);
            var passwordChange = firstDevice.Resolve<IUserProfileLinker>().ChangePassword(password);
            // The answer comes in while the game is stepped, so the result may be read only once
            // the promise is no longer pending.
            firstDevice.Until(() => !passwordChange.IsPending());
            Assert.Equal(ChangePasswordResult.Success, passwordChange.Result.Result);
        }

        using (var secondDevice = new TestGame(server: server.Address))
        {
            // The second device must begin with an account of its own, or the equal IDs after the
            // restart would prove nothing.
            Assert.NotEqual(player, GetPlayerId(secondDevice));
            var link = secondDevice.Resolve<IUserProfileLinker>().LinkToExistingAccount(player, password);
            secondDevice.Until(() => !link.IsPending());
            secondDevice.Resolve<SignalBus>().Fire<RequestRestartGameSignal>();
            // Waits for the old battle to go first. Otherwise the next wait could pass at once and
            // the ID would be read before the restart.
            secondDevice.Until(() => secondDevice.World.Scenes.Find(BattleScene.Name) == null);
            secondDevice.Until(() => secondDevice.World.Scenes.Active?.Name == BattleScene.Name);
            Assert.Equal(player, GetPlayerId(secondDevice));
            Assert.Equal(FirstTeamSize, secondDevice.Resolve<IReadableInventory>().GetNumEquippedAliens());
        }

        // Uses the first device's folder again, to show that linking the second device did not
        // lock the first one out.
        using (var restartedGame = new TestGame(dataFolder: folder.FullName, server: server.Address)) Assert.Equal(player, GetPlayerId(restartedGame));
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(true, "Your way back to your aliens", "but only here.", "Your game lives only on this device")]
    [InlineData(false, "Take your aliens anywhere", "Set a password to keep it safe.", "The game's server keeps")]
    public void The_account_texts_promise_other_devices_only_if_the_server_is_not_part_of_the_game(
        bool isInProcess, string expectedSubtitle, string expectedAdvice, string expectedPrivacyText)
    {
        // Both cases use the same shared server and differ only in this flag, so the flag alone
        // decides which texts appear.
        using var game = TestGame.InMenu(server: TestServer.Shared.Address with { IsInProcess = isInProcess });
        var (options, menu) = (game.World.Scenes.Find<NavigableOptionsPanel>()!, game.Resolve<PanelNavigationController>());
        // Finds the tab whose panel is the options panel and taps its tray button. The cast to
        // object makes this a comparison of references.
        game.Tap(menu.NavOverlay.GetTrayButtonTransform(menu.Tabs.First(tab => menu.GetPanel(tab) == (object)options))!);
        // Waits for the end of the transition as well, since the navigation is not interactive
        // until then.
        game.Until(() => menu.CurrentPanel == (object)options && !menu.NonInteractive);
        Assert.Equal(!isInProcess, options.accountLinkWarning.IsActive);
        options.OpenCloudAccount();
        game.Until(() => game.World.Scenes.Find<CloudAccountPanel>()?.IsFullyActive() == true);
        var account = game.World.Scenes.Find<CloudAccountPanel>()!;
        Assert.Equal(expectedSubtitle, account.Object.GetInChildren<AccountSubtitle>()!.label.Text);
        Assert.EndsWith(expectedAdvice, account.accountStatusText.Text);

        options.OpenPrivacyPolicy();
        Assert.StartsWith(expectedPrivacyText, game.World.Scenes.Find<MessageModal>()!.modalMessage.Text);

        var passwordChange = game.Resolve<IUserProfileLinker>().ChangePassword("Relic 7");
        game.Until(() => !passwordChange.IsPending());
        // The hint that asks for a password is gone.
        Assert.False(game.Resolve<BreadcrumbManager>().AccountSecure.Current);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_outdated_game_offers_an_update_and_can_go_on_unless_the_update_is_required(bool isRequired)
    {
        // Sets exactly one of the two versions to 99.0 and leaves the other null, so the update is
        // either offered or required, never both.
        using var server = new TestServer(options => (options.LatestVersion, options.RequiredVersion) = (isRequired ? null : new(99, 0), isRequired ? new(99, 0) : null));
        using var game = new TestGame(server: server.Address, waitsForScene: false);
        OnlineAppUpdateModal? offer = null;
        // The assignment inside the condition keeps the modal of the last poll, so offer is the
        // fully open one afterwards.
        game.Until(() => (offer = game.World.Scenes.Find<OnlineAppUpdateModal>()) is { ModalFullyOpen: true });
        Assert.Contains("99", offer!.descriptionText.Text);
        // This button lets the player go on without the update, so it must be hidden when the
        // update is required.
        Assert.Equal(!isRequired, offer.confirmButton.Object.IsActive);
        if (isRequired) return;

        game.Tap(offer.confirmButton);
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
    }

    [Fact]
    public void A_game_can_be_played_on_a_server_that_runs_as_a_separate_program()
    {
        using var folder = new DeviceFolder();
        // Declared after the folder and before the game. Disposal runs in reverse, so the game
        // closes first, then the server, and the folder goes last.
        using var server = new ServerProcess(folder.Path);
        using var game = new TestGame(server: server.Address);
        Assert.Equal(FirstTeamSize, game.Resolve<IReadableInventory>().GetNumEquippedAliens());
    }

    [Fact]
    public void A_closing_game_finishes_its_last_requests_to_a_separate_server()
    {
        // The flag makes the game treat the shared server as a separate program.
        var game = new VellGame(server: TestServer.Shared.Address with { IsInProcess = false });
        bool isFinished = false;
        game.World.RunInBackground(async () =>
        {
            // Still running when Quit is called, so isFinished can be true afterwards only if Quit
            // has waited for the work.
            await Task.Delay(200);
            return isFinished = true;
        });
        game.Quit();
        Assert.True(isFinished);
    }

    [Fact]
    public void If_the_first_team_is_refused_the_player_sees_an_error_and_gets_it_after_a_restart()
    {
        // Keeps the options object of the server, so that the limit can be raised later while the
        // server is running.
        ServerOptions options = null!;
        // A new player gets more coins than this server allows.
        using var server = new TestServer(serverOptions => (options = serverOptions).HighestAmount = 1);
        using var game = new TestGame(server: server.Address, waitsForScene: false) { ExpectsErrors = true };
        game.Until(() => game.World.Scenes.Find<OnlineSyncErrorModal>() is { ModalFullyOpen: true });
        Assert.True(game.World.Scenes.Find<LoadingPanel>()!.IsDisplayingLoadScreen);
        Assert.Null(game.World.Scenes.Find(BattleScene.Name));

        // Raised before the tap, because the restart sends the first team again.
        options.HighestAmount = 1000;
        game.Tap(game.World.Scenes.Find<OnlineSyncErrorModal>()!.Object.GetInChildren<Button>()!);
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
        Assert.Equal(FirstTeamSize, game.Resolve<IReadableInventory>().GetNumEquippedAliens());
    }

    [Fact]
    public void A_win_without_a_connection_is_delivered_at_the_next_start_and_only_once()
    {
        using var server = new TestServer();
        using DeviceFolder folder = new(), copy = new();
        string player;
        int coins;
        using (var firstGame = Start(folder))
        {
            (player, coins) = (GetPlayerId(firstGame), GetCoins(firstGame));
            // The restarted server has another address, so the game can no longer reach it.
            server.Restart();
            firstGame.FightUntilDefeatOf(loser: Side.Right);
            // The question shows that sending the win has failed. The game is closed right after
            // it, with the win still in its folder.
            firstGame.Until(() => firstGame.World.Scenes.Find<OnlineRetryModal>() != null);
        }
        // Copied between the two games: the first has closed its files, and the second has not yet
        // sent the win.
        foreach (string file in Directory.GetFiles(folder.Path)) File.Copy(file, Path.Combine(copy.Path, Path.GetFileName(file)));

        using (var secondGame = Start(folder))
        {
            Assert.Equal(player, GetPlayerId(secondGame));
            // More coins than before the fight mean that the stored win was delivered during this
            // start.
            Assert.True(GetCoins(secondGame) > coins);
            // Adds some coins.
            var change = secondGame.Resolve<ProfileInterface>().ApplyDebugUpdate();
            secondGame.Until(() => !change.IsPending());
            // Read again after the debug change, so the expected sum contains the win once and the
            // added coins.
            coins = GetCoins(secondGame);
        }

        // This copy still has the win to send, but the player has played on with the original.
        using var copiedGame = Start(copy);
        // If the copy's win were counted a second time, the copy would have more coins than the
        // original. If the copy's old state replaced the newer one, the added coins would be
        // missing.
        Assert.Equal((player, coins), (GetPlayerId(copiedGame), GetCoins(copiedGame)));

        // Reads the address at each call, so games started after the server's restart reach it
        // again.
        TestGame Start(DeviceFolder device) => new(dataFolder: device.Path, server: server.Address);
        static int GetCoins(TestGame game) => game.Resolve<IReadableInventory>().GetCurrency(CurrencyType.BasicCurrency);
    }

    [Fact]
    public void A_purchase_with_an_account_in_use_on_another_device_shows_an_error_that_says_so()
    {
        using var server = new TestServer();
        using var game = new TestGame(MenuScene.Name, server: server.Address) { ExpectsErrors = true };
        var store = game.Resolve<StorePurchaseService>();
        game.Until(() => store.IsInitialized);
        var account = game.Resolve<IUserProfileStoredCredentials>();
        // Signs in with the game's own ID and secret, and so acts as a second device on the same
        // account.
        var tablet = new TestPlayer(server.Address) { Id = account.StoredUserID!, Secret = account.StoredSecretKey! };
        // Tries again, because a change that the game is still sending may end the tablet's session first.
        do tablet.Start();
        while (tablet.Modify("{}").Status != (int)ProfileStatusCode.Success);

        // Only opens the store sheet. The purchase goes on when Buy is called on it.
        store.TryPurchaseWithSku("gems.pocket");
        game.World.Scenes.Find<StoreSheet>()!.Buy();

        game.Until(() => game.World.Scenes.Find<OnlineSyncErrorModal>() is { ModalFullyOpen: true });
        Assert.Contains("another device", game.World.Scenes.Find<OnlineSyncErrorModal>()!.textMessage.Text);
    }

    [Fact]
    public void A_restart_without_a_connection_shows_the_retry_question_again_after_each_answer()
    {
        using var server = new TestServer();
        using var game = new TestGame(server: server.Address);
        // The game keeps the old address, so from here on its requests fail.
        server.Restart();
        game.Resolve<SignalBus>().Fire<RequestRestartGameSignal>();
        for (int i = 0; i < 3; i++)
        {
            OnlineRetryModal? question = null;
            game.Until(() => (question = game.World.Scenes.Find<OnlineRetryModal>()) is { ModalFullyOpen: true });
            Assert.True(game.World.Scenes.Find<LoadingPanel>()!.IsDisplayingLoadScreen);
            // Alternates between "no" and "yes". The buttons make a sound, although no menu is loaded yet.
            game.Robot.StartRoutine(game.Robot.Tap(question!.Object.GetAllInChildren<Button>()[i % 2]));
            // The tap runs as a routine beside these steps, so the sound can be caught while it is
            // playing.
            game.Until(() => game.World.Sound.Voices.Any(static voice => voice.Group.Name == "Menu"));
            // Waits until this modal is gone, so the next round finds a new question and not the
            // one just answered.
            game.Until(() => !question!.IsAlive());
        }
        // The start scene with the loading screen stays. Each attempt loads the ignition scene again, with new services. The scenes that need the server
        // never follow.
        Assert.Equal([StartScene.Name], game.World.Scenes.Loaded.Select(static scene => scene.Name).Where(static name => name != SystemIgnitionScene.Name));
    }

    static string GetPlayerId(TestGame game) => game.Resolve<ISessionCredentialsProvider>().UserID!;
}
