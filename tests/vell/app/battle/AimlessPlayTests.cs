using System.Runtime.CompilerServices;
using Vell.App;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>Plays whole battles with random taps, drags and Escape presses.</summary>
public class AimlessPlayTests
{
    const int Width = 562, Height = 1101;

    readonly Random random = new(5);
    readonly InputState input = new();
    Vector2 place;
    bool isTouching;

    [Fact]
    public void Random_input_over_three_battles_causes_no_error_and_leaks_no_battle()
    {
        var game = new VellGame(seed: 5, server: TestServer.Shared.Address);
        game.World.Screen = new(Width, Height);
        game.Open(BattleScene.Name);
        var firstBattle = FirstBattle(game.World);
        int battles = 0;
        game.World.Scenes.Find(StartScene.Name)!.Container.Resolve<AsyncLoadManager>().OnSceneLoaded += _ => battles++;
        for (int frame = 0; battles < 3; frame++)
        {
            Assert.True(frame < 30 * 3600, "The player is stuck");
            Move();
            game.World.Frame(1 / 30d, input);
        }
        GC.Collect();
        Assert.False(firstBattle.IsAlive);
        game.Quit();
        Assert.Equal(0, game.ErrorCount);
    }

    /// <summary>Returns a weak reference to the first battle. A method of its own, so that no local variable keeps the battle alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference FirstBattle(World world)
    {
        for (int frame = 0; world.Scenes.Find(BattleScene.Name) == null; frame++)
        {
            Assert.True(frame < 30 * 60, "The battle never begins");
            world.Frame(1 / 30d, input);
        }
        return new(world.Scenes.Find(BattleScene.Name));
    }

    void Move()
    {
        input.Touches.Clear();
        input.KeysPressed.Clear();
        if (random.Next(150) == 0) input.KeysPressed.Add(Key.Escape);
        if (random.Next(5) == 0)
        {
            place = new(random.Next(Width), random.Next(Height));
            Touch(!isTouching ? TouchPhase.Began : random.Next(2) == 0 ? TouchPhase.Moved : TouchPhase.Ended);
        }
        else if (isTouching) Touch(TouchPhase.Stationary);
    }

    void Touch(TouchPhase phase)
    {
        input.Touches.Add(new(0, phase, place));
        isTouching = phase != TouchPhase.Ended;
    }
}
