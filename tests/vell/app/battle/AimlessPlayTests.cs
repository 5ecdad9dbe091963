using System.Runtime.CompilerServices;
using Vell.App;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>Plays whole battles with random taps, drags and Escape presses.</summary>
public class AimlessPlayTests
{
    /// <summary>The size of the screen.</summary>
    const int Width = 562, Height = 1101;

    const int FramesPerSecond = 30;

    readonly Random random = new(5);
    readonly InputState input = new();
    Vector2 fingerPosition;
    bool isTouching;

    [Fact]
    public void Random_input_over_three_battles_causes_no_error_and_leaks_no_battle()
    {
        var game = new VellGame(seed: 5, server: TestServer.Shared.Address);
        game.World.Screen = new(Width, Height);
        game.Open(BattleScene.Name);
        var firstBattle = WaitForFirstBattle(game.World);
        // Each battle leads into the next one, so a scene is loaded whenever a battle has ended.
        int endedBattles = 0;
        game.World.Scenes.Find(StartScene.Name)!.Container.Resolve<AsyncLoadManager>().OnSceneLoaded += _ => endedBattles++;
        for (int frame = 0; endedBattles < 3; frame++)
        {
            Assert.True(frame < FramesPerSecond * 3600, "The player is stuck");
            SendRandomInput();
            game.World.Frame(1d / FramesPerSecond, input);
        }
        GC.Collect();
        Assert.False(firstBattle.IsAlive);
        game.Quit();
        Assert.Equal(0, game.ErrorCount);
    }

    /// <summary>Returns a weak reference to the first battle. A method of its own, so that no local variable keeps the battle alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference WaitForFirstBattle(World world)
    {
        for (int frame = 0; world.Scenes.Find(BattleScene.Name) == null; frame++)
        {
            Assert.True(frame < FramesPerSecond * 60, "The battle never begins");
            world.Frame(1d / FramesPerSecond, input);
        }
        return new(world.Scenes.Find(BattleScene.Name));
    }

    void SendRandomInput()
    {
        input.Touches.Clear();
        input.KeysPressed.Clear();
        if (random.Next(150) == 0) input.KeysPressed.Add(Key.Escape);
        if (random.Next(5) == 0)
        {
            fingerPosition = new(random.Next(Width), random.Next(Height));
            Touch(!isTouching ? TouchPhase.Began : random.Next(2) == 0 ? TouchPhase.Moved : TouchPhase.Ended);
        }
        else if (isTouching) Touch(TouchPhase.Stationary);
    }

    void Touch(TouchPhase phase)
    {
        input.Touches.Add(new(Id: 0, phase, fingerPosition));
        isTouching = phase != TouchPhase.Ended;
    }
}
