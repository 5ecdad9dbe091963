/*
 * Checks that a long suspension restarts the game and that the loading screen shown on resuming
 * goes away again. The constructor connects a scene to a scripted server, counts restart signals
 * in a field and runs for a second, so that each test begins with a started game. The tests then
 * pause and resume the world, with time passing on its manual clock or with the services destroyed
 * right after resuming.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Tests.Menu;

namespace Vell.Tests.Online;

public sealed class SuspensionTests : IDisposable
{
    readonly ScriptedServer server = new();
    readonly TestServiceScene scene;
    readonly LoadingPanel loadingPanel;
    int restarts;

    public SuspensionTests()
    {
        // The script runs when a request arrives, so it can use the scene that is assigned only on
        // the next line, and it answers with the world's time at that moment.
        server.Script = (_, _) => new($$"""{ "details": { "datenow": "{{scene!.Test.World.Time.UtcNow:yyyy-MM-ddTHH:mm:ss.fffZ}}", "countrycode": "ZZ" } }""");
        scene = new(new(server.Address, MessageEncrypterDecrypter.DefaultKeyBase));
        loadingPanel = scene.Copy<LoadingPanel>(LoadingPanelTemplate.Path);
        scene.Services.Signals.Declare<RequestRestartGameSignal>();
        scene.Services.Signals.Subscribe<RequestRestartGameSignal>(_ => restarts++);
        scene.Services.Bind<LoadingPanel>().ToInstance(loadingPanel);
        // The test's cases lie 100 seconds to either side of this limit: 3500 causes no restart,
        // 3700 causes one.
        scene.Services.Bind<SuspendedGameRestartConfig>().ToInstance(new() { SuspendedSecondsBeforeRestart = 3600 });
        scene.Services.Bind<LiveContentDay>().ToInstance(new(scene.Test.World.Time.UtcNow.Date));
        scene.Services.Install<SuspendedGameRestoreInstaller>();
        scene.Services.Resolve<SuspendedGameRestoreService>();
        scene.Test.RunSeconds(1);
    }

    public void Dispose()
    {
        scene.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData(3500, false, 0)]
    [InlineData(3700, false, 1)]
    [InlineData(3700, true, 1)]
    public void The_game_restarts_after_it_was_suspended_for_more_than_an_hour(int seconds, bool computerSleeps, int expectedRestarts)
    {
        // The game wasn't paused, so this has no effect.
        scene.Test.World.Pause(paused: false);
        Assert.Empty(server.Requests);

        var clock = (ManualClock)scene.Test.World.Time.Clock;
        // A computer that sleeps reports the pause only after it has woken up. If the game is paused already, the second report has no effect.
        if (computerSleeps) clock.Sleep(TimeSpan.FromSeconds(seconds));
        else
        {
            scene.Test.World.Pause(paused: true);
            clock.Advance(TimeSpan.FromSeconds(seconds));
        }
        scene.Test.World.Pause(paused: true);
        scene.Test.World.Pause(paused: false);
        // The screen has to be there before the next step, even after 3500 seconds, when no
        // restart follows.
        Assert.True(loadingPanel.IsDisplayingLoadScreen);
        scene.Test.RunSeconds(1);

        Assert.Equal(expectedRestarts, restarts);
        Assert.True(loadingPanel.IsOffscreen);
    }

    [Fact]
    public void Destroying_the_services_while_the_game_resumes_leaves_no_loading_screen()
    {
        scene.Test.World.Pause(paused: true);
        scene.Test.World.Pause(paused: false);
        // No step lies between resuming and this, so the services are destroyed before the world
        // has moved on.
        scene.Services.Resolve<SuspendedGameRestoreService>().Object.Destroy();
        scene.Services.Resolve<ServerTimeSyncService>().Object.Destroy();
        scene.Test.RunSeconds(1);

        Assert.True(loadingPanel.IsOffscreen);
    }
}
