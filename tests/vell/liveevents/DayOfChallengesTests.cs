using Vell.App;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Server.Testing;
using Vell.Tests.App;

namespace Vell.Tests.LiveEvents;

public class DayOfChallengesTests
{
    [Fact]
    public void A_new_player_can_complete_the_daily_challenges_and_claim_their_rewards_with_one_tap()
    {
        string folder = Directory.CreateTempSubdirectory("vell-day-").FullName;
        using var server = new TestServer();
        // The challenges of this day ask for three won battles and an opened crystal.
        server.Clock.Advance(TimeSpan.FromDays(2));
        // The player begins with the tutorial, as every new player does.
        using (var morningGame = new TestGame(BattleScene.Name, dataFolder: folder, server: server.Address, hasTutorial: true))
        {
            morningGame.Robot.IsPlaying = morningGame.WinsAtOnce = true;
            morningGame.Until(() => morningGame.World.Scenes.Active is { HasServices: true, Name: MapScene.Name or MenuScene.Name } scene
                && GetDailyChallenge(scene).ChallengeCompleted.Current, seconds: 900);
        }

        using (var eveningGame = TestGame.InMenu(folder, server.Address))
        {
            // The game gets the server's time with the next tick of its clock.
            eveningGame.Until(() => GetDailyChallenge(eveningGame.World.Scenes.Active!).ChallengeCompleted.Current);
            var navigation = eveningGame.Resolve<PanelNavigationController>();
            // The robot closes the windows that appear at the start, and then opens the tab with the battles.
            eveningGame.Robot.IsPlaying = true;
            eveningGame.Until(() => navigation.CurrentPanel is NavigablePlayPanel);
            eveningGame.Robot.IsPlaying = false;
            eveningGame.Step(30);
            // The first tab is the home screen.
            eveningGame.Tap(navigation.NavOverlay.GetTrayButtonTransform(navigation.Tabs[0])!);
            eveningGame.Until(() => navigation is { CurrentPanel: NavigableHomePanel, NonInteractive: false });
            int gems = GetGems();
            eveningGame.Tap(((NavigableHomePanel)navigation.CurrentPanel).dailyChallengeButton.button);
            eveningGame.Until(() => navigation.CurrentPanel is TimedChallengePanel panel && panel.IsFullyActive());
            // Waits until the list has stopped moving.
            eveningGame.Step(30);
            eveningGame.Tap(((TimedChallengePanel)navigation.CurrentPanel).claimAllButton);
            eveningGame.Until(() => GetDailyChallenge(eveningGame.World.Scenes.Active!).RewardAccepted.Current);
            // The crystal's challenge gives 3 gems, and all challenges of the day together give 5 more.
            Assert.True(GetGems() >= gems + 3 + 5);

            int GetGems() => eveningGame.Resolve<IReadableInventory>().GetCurrency(CurrencyType.PremiumCurrency);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_player_who_is_online_when_a_new_day_begins_completes_its_login_challenge()
    {
        using var server = new TestServer();
        // The server's clock starts at noon, so it is now a few minutes before midnight.
        server.Clock.Advance(TimeSpan.FromHours(11.9));
        using var game = TestGame.InMenu(server: server.Address);
        var navigation = game.Resolve<PanelNavigationController>();
        var yesterday = GetDailyChallenge(game.World.Scenes.Active!);
        game.Until(IsLoginChallengeComplete);
        // A visit is counted when a tab appears. The challenge panel hides the home screen until after midnight, so that it appears again on the new day.
        ((NavigableHomePanel)navigation.CurrentPanel).DiveToChallengePanel();
        // The game's clock advances by the same ten minutes in a single long frame.
        server.Clock.Advance(TimeSpan.FromMinutes(10));
        game.World.Frame(600);
        game.Until(() => GetDailyChallenge(game.World.Scenes.Active!) != yesterday);
        navigation.PopPanel();
        game.Until(IsLoginChallengeComplete);

        bool IsLoginChallengeComplete() => GetDailyChallenge(game.World.Scenes.Active!).SubChallenges.Single(static challenge => challenge.LocalizedId == "challenge_login").ChallengeCompleted.Current;
    }

    [Fact]
    public void With_an_overridden_date_a_challenge_of_that_day_becomes_claimable()
    {
        // Starting the game completes the login challenge of the day.
        using var summerGame = TestGame.InMenu(launch: launch => launch.TimeOverrideUTC = new(2030, 7, 6, 12, 0, 0, DateTimeKind.Utc));
        summerGame.Until(() => summerGame.Resolve<TimedChallengeService>().NbrOfClaimableChallenges.Current > 0, seconds: 5);
    }

    static TimedChallengeGroup GetDailyChallenge(Scene scene) => (TimedChallengeGroup)scene.Container.Resolve<TimedChallengeService>().GetDailyChallenges()[0];
}
