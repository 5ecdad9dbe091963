/*
 * Starts whole games and checks that the player's state survives starts, quits, restarts and
 * scenes that fail to load. A restart is requested with RequestRestartGameSignal, after which a
 * test steps the game until the expected scene is active again. Describe reduces the player to a
 * few strings, so that the states before and after can be compared. Two further tests use
 * reflection on the assembly of VellGame to find scenes that are not registered and component
 * methods that nothing calls.
 */
using System.Reflection;
using Vell.App;
using Vell.App.Debug;
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

public class GameStartTests
{
    [Fact]
    public void Every_scene_that_is_defined_is_registered()
    {
        using var game = new TestGame(BoardScene.Name);
        // Collects the public static properties of type SceneDefinition from all types of the
        // assembly, so a new definition is checked without a change here.
        var definitions = typeof(VellGame).Assembly.GetTypes().SelectMany(static type => type.GetProperties(BindingFlags.Public | BindingFlags.Static))
            .Where(static property => property.PropertyType == typeof(SceneDefinition));
        Assert.All(definitions, definition => Assert.True(game.World.Scenes.IsRegistered(((SceneDefinition)definition.GetValue(null)!).Name),
            $"{definition.DeclaringType!.Name}.{definition.Name} must be listed in VellGame.Scenes"));
    }

    /// <summary>Finds callbacks that have another name than those of <see cref="Component"/>. A call contains the token of its method.</summary>
    [Fact]
    public void Every_private_method_of_a_component_is_called()
    {
        // DeclaredOnly leaves inherited methods out, so a method is examined with the type that
        // declares it.
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var component in typeof(VellGame).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Component)) && !type.ContainsGenericParameters))
        {
            // Gathers the raw IL of the component and of its nested types at any depth, because
            // the bodies of lambdas and iterators can live in nested types. A method without a
            // body gives null, which OfType drops.
            byte[][] code = [.. GetWithNested(component).SelectMany(static type => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                .Select(static method => method.GetMethodBody()?.GetILAsByteArray()).OfType<byte[]>()];
            // A private method can be called by name only from its own type and the types nested
            // in it, so their code is enough to search. Methods with any attribute are exempt, and
            // so are async and iterator methods, which C# marks with one. The token is sought as
            // its four raw bytes at any offset, without decoding instructions.
            foreach (var method in component.GetMethods(Own).Where(static method => method is { IsPrivate: true, IsStatic: false, IsVirtual: false, IsGenericMethod: false } && !method.IsDefined(typeof(Attribute))))
                Assert.True(code.Any(bytes => bytes.AsSpan().IndexOf(BitConverter.GetBytes(method.MetadataToken)) >= 0),
                    $"{component.Name}.{method.Name} is never called. The callbacks of a component are listed at the head of Component.cs");
        }

        // Yields the type itself first, then its nested types, with the same done for each of
        // them.
        static IEnumerable<Type> GetWithNested(Type type) => type.GetNestedTypes(BindingFlags.Public | BindingFlags.NonPublic).SelectMany(GetWithNested).Prepend(type);
    }

    [Fact]
    public void A_new_player_gets_a_team_and_keeps_it_and_the_account_after_a_restart()
    {
        using var folder = new DeviceFolder();
        string[] firstStart = Play(), secondStart = Play();

        Assert.Equal(firstStart, secondStart);
        // The account, the coins and two aliens.
        Assert.Equal(4, firstStart.Length);

        // The game is disposed before this returns, so the second call starts from what the first
        // one left in the folder.
        string[] Play()
        {
            using var game = new TestGame(dataFolder: folder.Path);
            return Describe(game);
        }
    }

    [Fact]
    public void The_game_can_be_restarted_at_any_moment_without_changing_the_player()
    {
        using var game = new TestGame();
        // Taken before the first restart, as the state that must still hold after the last one.
        string[] player = Describe(game);
        // The signals and the loader are fetched once and used through all the restarts below, so
        // they have to belong to something that a restart leaves loaded.
        var signals = game.World.Scenes.Find(StartScene.Name)!.Container.Signals;
        var loader = game.Resolve<AsyncLoadManager>();
        // Restarts after each frame on the way from the first scene into a battle.
        for (int frame = 0; frame < 24; frame++) RestartAfter(frame);
        // Restarts while one battle is being replaced by the next.
        for (int frame = 0; frame < 16; frame += 3)
        {
            // The result of TryLoadSceneAsync is not looked at, so the test first waits until the
            // loader reports that a load can begin. Otherwise the restart might hit an idle battle
            // instead of a replacement.
            game.Until(() => IsInBattle() && loader.CanBeginAsyncLoad);
            loader.TryLoadSceneAsync(BattleScene.Name);
            // The values are 0, 3, 6, 9, 12 and 15, so six replacements are interrupted, each
            // three frames later than the one before.
            RestartAfter(frame);
        }
        game.Until(IsInBattle);
        game.Press(Key.Escape);
        RestartAfter(30);

        // Reaching the combat phase shows that the game can still be played after all the
        // interruptions, not only that its scene is loaded.
        game.Robot.IsPlaying = true;
        game.Until(() => IsInBattle() && game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        // Compares the whole list in order, so a scene left over from an interrupted start would
        // show up as an extra entry.
        Assert.Equal([StartScene.Name, SystemIgnitionScene.Name, BootstrapScene.Name, BattleScene.Name], game.World.Scenes.Loaded.Select(static scene => scene.Name));
        Assert.True(game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        Assert.Equal(player, Describe(game));

        // Lets the given number of frames pass before the request. With 0 the signals are fired at
        // once, in the state that the previous call left.
        void RestartAfter(int frames)
        {
            game.Step(frames);
            // The second request must not cause another restart.
            signals.Fire<RequestRestartGameSignal>();
            signals.Fire<RequestRestartGameSignal>();
            game.Step();
        }

        bool IsInBattle() => IsIn(game, BattleScene.Name);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_profile_change_sent_just_before_a_restart_is_applied_exactly_once(int framesBeforeRestart)
    {
        using var game = new TestGame(MenuScene.Name);
        var inventory = game.Resolve<Inventory>();
        int coins = inventory.GetCurrency(CurrencyType.BasicCurrency), gems = inventory.GetCurrency(CurrencyType.PremiumCurrency);
        // Adds 7 coins and removes a gem.
        game.Resolve<ProfileInterface>().ApplyDebugUpdate();
        // With 0 the restart is requested in the same frame as the change; 1 and 2 give the change
        // that many frames of a head start.
        game.Step(framesBeforeRestart);
        game.Resolve<SignalBus>().Fire<RequestRestartGameSignal>();
        // The old menu may still be active right after the signal. Without this wait, the next one
        // could pass at once and the test would read the state before the restart.
        game.Until(() => !IsIn(game, MenuScene.Name));
        game.Until(() => IsIn(game, MenuScene.Name));

        // Resolved again, because the instance from before the restart need not be the one that
        // the restarted game uses.
        inventory = game.Resolve<Inventory>();
        // A lost change would leave the coins as they were, and a change applied twice would add
        // 14.
        Assert.Equal(coins + 7, inventory.GetCurrency(CurrencyType.BasicCurrency));
        Assert.Equal(gems - 1, inventory.GetCurrency(CurrencyType.PremiumCurrency));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Choices_on_a_screen_that_is_still_open_are_stored_when_the_game_quits_or_restarts(bool quits)
    {
        using var folder = new DeviceFolder();
        // Not a using declaration, because the quitting case assigns a second game to this
        // variable. Whichever game is last is disposed at the end of the test.
        var game = new TestGame(MenuScene.Name, dataFolder: folder.Path);
        // Leaves one of the two aliens in the team.
        game.Resolve<ProfileInterface>().UnequipAlien(0);
        game.Resolve<PersistantPreferenceManager>().EnableAutosellAlien = AutosellType.ONE_STAR;
        if (quits)
        {
            // The first game must be closed before the next one opens the same folder. Nothing is
            // stepped after the choices, so closing has to store them.
            game.Dispose();
            game = new(MenuScene.Name, dataFolder: folder.Path);
        }
        else
        {
            game.Resolve<SignalBus>().Fire<RequestRestartGameSignal>();
            game.Until(() => !IsIn(game, MenuScene.Name));
            game.Until(() => IsIn(game, MenuScene.Name));
        }

        Assert.Equal(1, game.Resolve<IReadableInventory>().GetNumEquippedAliens());
        Assert.Equal(AutosellType.ONE_STAR, game.Resolve<PersistantPreferenceManager>().EnableAutosellAlien);
        game.Dispose();
    }

    [Theory]
    [InlineData("SceneSession", false)]
    [InlineData("SceneBootstrap", false)]
    [InlineData("SceneBattle", false)]
    [InlineData("SceneBattle", true)]
    public void A_scene_that_fails_to_load_shows_an_error_from_which_the_game_can_be_restarted(string scene, bool isLoadedBefore)
    {
        // Does not wait for a scene, because in three of the cases the start cannot get as far as
        // a battle.
        using var game = new TestGame(waitsForScene: false) { ExpectsErrors = true };
        // Kept so that it can be registered again once the error has been shown.
        var workingScene = Array.Find(VellGame.Scenes, definition => definition.Name == scene)!;
        // Has the name and the parent of the working scene, so it takes the same place in the
        // loading order and differs only in that building it throws.
        var brokenScene = new SceneDefinition(scene, static _ => throw new FormatException("bad day")) { Parent = workingScene.Parent };
        if (isLoadedBefore) game.Until(() => IsIn(game, BattleScene.Name));
        // Replaces the definition of the same name. In the last case a battle has already been
        // loaded with the working one, so the failure comes when the next battle is loaded, not at
        // the start.
        game.World.Scenes.Register(brokenScene);
        if (isLoadedBefore) game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(scene);
        game.Until(() => game.World.Scenes.Find<OnlineSyncErrorModal>() is { ModalFullyOpen: true });
        Assert.True(game.World.Scenes.Find<LoadingPanel>()!.IsDisplayingLoadScreen);

        // Must happen before the tap, because the restart that the button causes loads this scene
        // again.
        game.World.Scenes.Register(workingScene);
        game.Tap(game.World.Scenes.Find<OnlineSyncErrorModal>()!.Object.GetInChildren<Button>()!);
        game.Until(() => IsIn(game, BattleScene.Name) && game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
    }

    [Fact]
    public void Launch_options_set_the_language_time_endpoint_and_safe_area_and_start_a_quick_bout()
    {
        var overriddenTime = new DateTime(2031, 2, 28, 23, 0, 0, DateTimeKind.Utc);
        using var game = new TestGame(launch: launch =>
        {
            (launch.TimeOverrideUTC, launch.LanguageOverride) = (overriddenTime, DeviceLanguage.Korean);
            (launch.FlowConfiguration, launch.SafeAreaActivenessConfig) = (FlowConfiguration.CombatOnly, SafeAreaActivenessConfig.Portrait);
            (launch.OnlineEndpointSourceOverride, launch.SaveProfileOption) = (VellOnlineEndpointSource.Staging, SaveProfileOption.StartAfterTutorial);
        });
        // The game's clock may run on from the overridden time while the game starts, so ten
        // seconds of difference are allowed.
        Assert.Equal(overriddenTime, game.Resolve<ITimeService>().CurrentGlobalUTCDateTime, TimeSpan.FromSeconds(10));
        Assert.Equal("ko", game.Resolve<LocalizationLanguageProvider>().Language);
        Assert.IsType<EncounterSourceQuickPlay>(game.Resolve<IEncounterInstance>().EncounterSource);
        Assert.True(game.Resolve<SafeAreaConfig>().SafeAreaOn);
        Assert.Equal("stg", game.Resolve<VellOnlineEndpoint>().Abbreviation);

        // The save option resets the profile at the first start only, not at a restart.
        string[] player = Describe(game);
        game.Resolve<SignalBus>().Fire<RequestRestartGameSignal>();
        game.Until(() => !IsIn(game, BattleScene.Name));
        game.Until(() => IsIn(game, BattleScene.Name));
        Assert.Equal(player, Describe(game));
    }

    static bool IsIn(TestGame game, string scene) => game.World.Scenes.Active?.Name == scene;

    /// <summary>Lists the account, the coins and the aliens of the team.</summary>
    static string[] Describe(TestGame game)
    {
        var inventory = game.Resolve<Inventory>();
        // The instance ID is included beside the base ID, so a team of the same kinds but with
        // other instances does not count as unchanged.
        return [game.Resolve<ISessionCredentialsProvider>().UserID!, $"{inventory.GetCurrency(CurrencyType.BasicCurrency)}",
            .. inventory.GetEquipedAliens().Select(static alien => $"{alien.ItemInformation.InstanceID} {alien.Representation.AlienBase.BaseID}")];
    }
}
