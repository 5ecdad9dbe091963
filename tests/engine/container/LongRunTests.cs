using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Containers;

/// <summary>Runs alone, because it measures the memory of the whole process.</summary>
[CollectionDefinition("Long run", DisableParallelization = true)]
public sealed class LongRun;

/// <summary>Plays a small game (start, base, battle) that fires, hits and restarts for an hour of game time, in several worlds at once.</summary>
[Collection("Long run")]
public sealed class LongRunTests
{
    const int Worlds = 4, FramesPerSecond = 20;
    const double Hour = 3600;

    /// <summary>In bytes, for all worlds together.</summary>
    const long AllowedGrowth = 300_000;

    [Fact]
    public void Memory_does_not_grow_during_an_hour_of_battles_and_restarts()
    {
        // All worlds wait here at half time and at the end, while this thread measures the memory.
        using var barrier = new Barrier(Worlds + 1);
        var scores = new int[Worlds];
        Exception? failure = null;
        var threads = new Thread[Worlds];
        for (int i = 0; i < Worlds; i++)
        {
            int index = i;
            threads[i] = new(() =>
            {
                try
                {
                    scores[index] = Play(barrier);
                }
                catch (Exception exception)
                {
                    failure = exception;
                    barrier.RemoveParticipant();
                }
            });
            threads[i].Start();
        }

        long memoryAtHalfTime = MeasureMemory(barrier), memoryAtTheEnd = MeasureMemory(barrier);
        foreach (var thread in threads) thread.Join();

        Assert.Null(failure);
        Assert.InRange(memoryAtTheEnd - memoryAtHalfTime, long.MinValue, AllowedGrowth);
        // The battles really took place, and all worlds played the same ones.
        Assert.True(scores[0] > 10_000);
        Assert.All(scores, score => Assert.Equal(scores[0], score));
    }

    /// <summary>Measures the memory in use while all worlds wait at the barrier.</summary>
    static long MeasureMemory(Barrier barrier)
    {
        barrier.SignalAndWait();
        long memory = GC.GetTotalMemory(forceFullCollection: true);
        barrier.SignalAndWait();
        return memory;
    }

    static int Play(Barrier barrier)
    {
        using var test = new TestWorld();
        var score = new Score();
        var scenes = test.World.Scenes;
        test.World.Container.Bind<Score>().ToInstance(score);
        scenes.Register(new("Start", scene => scene.Create("Restarter").Add<Restarter>())
        {
            Install = c => c.Signals.Declare<RestartSignal>(),
        });
        scenes.Register(new("Base", _ => { }) { Parent = "Start", Install = c => c.Bind<Armoury>().Single().Eager() });
        scenes.Register(new("Battle", scene => scene.Create("Gun").Add<Gun>()) { Parent = "Base", Install = InstallBattle });
        scenes.Load("Start");
        scenes.Load("Base");
        scenes.Load("Battle");

        for (int half = 0; half < 2; half++)
        {
            test.RunSeconds(Hour / 2, frame: 1d / FramesPerSecond);
            test.Entries.Clear();
            // The memory is measured between these two calls.
            barrier.SignalAndWait();
            barrier.SignalAndWait();
        }
        return score.Hits;
    }

    static void InstallBattle(Container c)
    {
        var shot = new SceneObject("Shot");
        shot.Add<Projectile>();
        shot.CreateChild("Trail").Add<Trail>();
        c.BindPool<Projectile.Pool>().ToComponentOfTemplate(shot).Size(3);
        c.BindFactory<Spark.Factory>();
        c.Bind<Battle>().Single().Eager();
    }

    readonly record struct RestartSignal;

    sealed class Score
    {
        public int Hits;
    }

    sealed class Armoury : IDisposable
    {
        /// <summary>Large enough that the measurement shows whether armouries stay in memory after a restart.</summary>
        readonly byte[] weapons = new byte[10_000];
        public bool IsOpen { get; private set; } = true;
        public int Count => weapons.Length;
        public void Dispose() => IsOpen = false;
    }

    /// <summary>Subscribes to a signal and never unsubscribes, as many services do.</summary>
    sealed class Battle
    {
        readonly Armoury armoury;

        /// <summary>Gets an entry with each restart signal. A battle has ended once there is one.</summary>
        readonly List<object> restarts = [];

        public Battle(SignalBus signals, Armoury armoury)
        {
            this.armoury = armoury;
            signals.Subscribe<RestartSignal>(_ => restarts.Add(this));
        }

        public bool CanFire => armoury is { IsOpen: true, Count: > 0 } && restarts.Count == 0;
    }

    sealed class Restarter : Component
    {
        [Inject] readonly SignalBus signals = null!;

        protected override void Created() => signals.Subscribe<RestartSignal>(_ => StartRoutine(Restart()));

        System.Collections.IEnumerator Restart()
        {
            yield return World.Scenes.UnloadAsync(World.Scenes.Find("Battle")!);
            yield return World.Scenes.UnloadAsync(World.Scenes.Find("Base")!);
            yield return World.Scenes.LoadAsync("Base");
            yield return World.Scenes.LoadAsync("Battle");
        }
    }

    sealed class Gun : Component
    {
        const int FixedFramesPerBattle = 500;

        [Inject] readonly Projectile.Pool shots = null!;
        [Inject] readonly SignalBus signals = null!;
        [Inject] readonly Battle battle = null!;

        int fixedFrames;

        protected override void FixedFrame()
        {
            if (battle.CanFire && World.Random.Range(0, 10) == 0) shots.Spawn(Transform.Position);
            if (++fixedFrames == FixedFramesPerBattle) signals.Fire<RestartSignal>();
        }
    }

    sealed class Spark : Component
    {
        [Inject] readonly float heat;

        protected override void Frame()
        {
            if (heat > 0) Object.Destroy();
        }

        public sealed class Factory : Factory<float, Spark>;
    }

    sealed class Trail : Component
    {
        [Inject] readonly Battle battle = null!;

        protected override void LateFrame() => Transform.LocalPosition = battle.CanFire ? Vector3.Zero : Vector3.One;
    }

    sealed class Projectile : Component
    {
        const float TargetX = 1;

        [Inject] readonly Pool pool = null!;
        [Inject] readonly Spark.Factory sparks = null!;
        [Inject] readonly Score score = null!;

        protected override void Frame()
        {
            Transform.LocalPosition += new Vector3(World.Time.Delta, 0, 0);
            if (Transform.LocalPosition.X < TargetX) return;
            score.Hits++;
            sparks.Create(.5f);
            pool.Despawn(this);
        }

        public sealed class Pool : MemoryPool<Vector3, Projectile>
        {
            protected override void Spawned(Vector3 first, Projectile item) => item.Transform.LocalPosition = first;
        }
    }
}
