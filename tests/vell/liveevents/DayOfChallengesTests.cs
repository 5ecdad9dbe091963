using Vell.App;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Server.Testing;
using Vell.Tests.App;

namespace Vell.Tests.LiveEvents;

public class DayOfChallengesTests
{
    [Fact]
    public void The_first_hour_finishes_the_days_challenges_and_a_tap_brings_their_rewards()
    {
        string folder = Directory.CreateTempSubdirectory("vell-day-").FullName;
        using var server = new TestServer();
        // A day that asks for three won bouts and a crystal.
        server.Clock.Advance(TimeSpan.FromDays(2));
        using (var morning = new TestGame(BattleScene.Name, dataFolder: folder, server: server.Address, isLed: true))
        {
            morning.Robot.IsPlaying = morning.WinsAtOnce = true;
            morning.Until(() => morning.World.Scenes.Active is { HasContextRun: true, Name: MapScene.Name or MenuScene.Name } scene && Day(scene).ChallengeCompleted.Current, seconds: 900);
        }

        using (var evening = TestGame.InMenu(folder, server.Address))
        {
            // The server's time comes with the next tick of the clock.
            evening.Until(() => Day(evening.World.Scenes.Active!).ChallengeCompleted.Current);
            var navigation = evening.Resolve<PanelNavigationController>();
            // The robot answers whatever greets it, until it is on its way to a bout.
            evening.Robot.IsPlaying = true;
            evening.Until(() => navigation.CurrentPanel is NavigablePlayPanel);
            evening.Robot.IsPlaying = false;
            evening.Step(30);
            evening.Tap(navigation.NavOverlay.GetTrayButtonTransform(navigation.Tabs[0])!);
            evening.Until(() => navigation is { CurrentPanel: NavigableHomePanel, NonInteractive: false });
            int gems = Gems();
            evening.Tap(((NavigableHomePanel)navigation.CurrentPanel).dailyChallengeButton.button);
            evening.Until(() => navigation.CurrentPanel is TimedChallengePanel panel && panel.IsFullyActive());
            // Until the list stands still.
            evening.Step(30);
            evening.Tap(((TimedChallengePanel)navigation.CurrentPanel).claimAllButton);
            evening.Until(() => Day(evening.World.Scenes.Active!).RewardAccepted.Current);
            Assert.True(Gems() >= gems + 8);

            int Gems() => evening.Resolve<IReadableInventory>().GetCurrency(CurrencyType.PremiumCurrency);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Who_is_there_when_a_day_begins_has_come_by_on_that_day_too()
    {
        using var server = new TestServer();
        server.Clock.Advance(TimeSpan.FromHours(11.9));
        using var game = TestGame.InMenu(server: server.Address);
        var navigation = game.Resolve<PanelNavigationController>();
        var yesterday = Day(game.World.Scenes.Active!);
        game.Until(HasComeBy);
        ((NavigableHomePanel)navigation.CurrentPanel).DiveToChallengePanel();
        server.Clock.Advance(TimeSpan.FromMinutes(10));
        game.World.Frame(600);
        game.Until(() => Day(game.World.Scenes.Active!) != yesterday);
        navigation.PopPanel();
        game.Until(HasComeBy);

        bool HasComeBy() => Day(game.World.Scenes.Active!).SubChallenges.Single(static challenge => challenge.LocalizedId == "challenge_login").ChallengeCompleted.Current;
    }

    [Fact]
    public void What_testers_do_counts_on_the_day_that_they_have_chosen()
    {
        using var summer = TestGame.InMenu(launch: launch => launch.TimeOverrideUTC = new(2030, 7, 6, 12, 0, 0, DateTimeKind.Utc));
        summer.Until(() => summer.Resolve<TimedChallengeService>().NbrOfClaimableChallenges.Current > 0, seconds: 5);
    }

    static TimedChallengeGroup Day(Scene scene) => (TimedChallengeGroup)scene.Container.Resolve<TimedChallengeService>().GetDailyChallenges()[0];
}
