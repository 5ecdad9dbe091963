/*
 * Tests a pool that creates objects with a factory and reuses them after their release. Claim
 * returns a released object if there is one and calls the factory otherwise, while Warm fills the
 * pool in advance. Destroying a pooled object with GameplayDestroy, directly or with its parent,
 * brings it back to the pool. A recorder logs the callbacks that an object gets on the way.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class PoolingServiceTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_pool_returns_the_last_released_object_ready_for_use()
    {
        var pool = test.Add<PoolingService>("pool");
        var parent = test.Scene.Create("home").Transform;
        int createdCount = 0;

        pool.Warm(CreateRecorder, 2);
        var first = pool.Claim(CreateRecorder, parent, new(1, 2, 3));
        // Both objects come from Warm. Claim took one of them and created none.
        Assert.Equal(2, createdCount);
        Assert.Same(parent, first.Transform.Parent);
        Assert.Equal(new Vector3(1, 2, 3), first.Transform.Position);
        // Warming only puts the object into the pool. Its initialisation waits for the first
        // claim.
        Assert.Equal(["pooled", "initialized", "enabled"], first.Log);

        // Releasing an object twice has no further effect.
        first.Log.Clear();
        pool.Release(first);
        pool.Release(first);
        Assert.False(first.Object.IsActive);
        // Objects with an identifier are pooled separately.
        Assert.NotSame(first, pool.Claim(CreateRecorder, Vector3.Zero, identifier: "highRes"));
        // Another warmed object is still in the pool, but the one released last is preferred.
        Assert.Same(first, pool.Claim(CreateRecorder, Vector3.Zero));
        // "pooled" appears once for two releases. From the second claim on, an object is
        // reinitialised after being enabled and isn't initialised again.
        Assert.Equal(["pooled", "enabled", "reinitialized"], first.Log);
        // Two objects were created by Warm and the third for the identifier "highRes", as the
        // pooled ones have none.
        Assert.Equal(3, createdCount);

        Recorder CreateRecorder()
        {
            createdCount++;
            return new SceneObject("pooled").Add<Recorder>();
        }
    }

    [Fact]
    public void Destroying_a_hierarchy_returns_its_pooled_parts_to_their_pool()
    {
        var pool = test.Add<PoolingService>("pool");
        var panel = test.Scene.Create("panel");
        var part = pool.Claim(CreateRecorder, panel.Transform, Vector3.Zero, identifier: "variant");

        // The second call must do no harm.
        panel.GameplayDestroy();
        panel.GameplayDestroy();
        test.Step();

        Assert.False(panel.IsAlive());
        // The panel is gone, but its part left it in time and is found under the identifier that
        // it was claimed with.
        Assert.Same(part, pool.Claim(CreateRecorder, Vector3.Zero, identifier: "variant"));

        // An inactive part that is destroyed by itself is returned as well.
        part.Object.SetActive(false);
        part.Object.GameplayDestroy();
        Assert.Same(part, pool.Claim(CreateRecorder, Vector3.Zero, identifier: "variant"));
        Assert.True(part.IsAlive());

        static Recorder CreateRecorder() => new SceneObject("pooled").Add<Recorder>();
    }

    /// <summary>
    /// Logs each stage of an object's life in the pool, so that the tests can check their order.
    /// </summary>
    sealed class Recorder : VantrelReinitializableBehaviour, IPoolEntered
    {
        public readonly List<string> Log = [];

        public void OnEnterPool() => Log.Add("pooled");
        protected override void Initialized() => Log.Add("initialized");
        protected override void InitializedThenEnabled() => Log.Add("enabled");
        protected override void Reinitialized() => Log.Add("reinitialized");
    }
}
