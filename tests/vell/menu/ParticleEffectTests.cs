/*
 * Checks the life of pooled particle effects: one that plays once and ends by itself, and one that
 * plays until BeginRelease is called. Play gets an effect from the library's factory for its
 * profile, so a second call with the same name can return an object that was used before. An
 * effect that is back in the pool is inactive but not destroyed.
 */
using Vell.Framework.Presentation;
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public sealed class ParticleEffectTests : IDisposable
{
    readonly TestServiceScene scene = new();

    public void Dispose() => scene.Dispose();

    ParticleEffect Play(string name, Transform parent) => scene.Services.Resolve<ParticleEffectLibrary>()
        .GetFactoryForProfile(scene.Test.World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/" + name)).Create(parent, sortingLayer: 3, Layers.UI);

    [Fact]
    public void A_particle_effect_outlives_its_parent_and_returns_to_the_pool_when_it_has_faded()
    {
        var parent = scene.Scene.Create("Parent");
        var effect = Play("CoinBurst", parent.Transform);
        // The effect plays only once, so the promise that its release has begun is resolved from the start.
        Assert.True(effect.HasBegunFinish.IsResolved());
        scene.Test.RunSeconds(.2);
        parent.Destroy();
        scene.Test.RunSeconds(.3);
        // Half a second after its start the effect still plays, although its parent was destroyed
        // after 0.2 seconds.
        Assert.True(effect.IsAlive() && effect.IsActiveAndEnabled);
        scene.Test.RunSeconds(1);
        Assert.False(effect.IsActiveAndEnabled);

        var reusedEffect = Play("CoinBurst", scene.Scene.Create("Other").Transform);
        Assert.Same(effect, reusedEffect);
        // The promise has a new lens, which lasts until the effect returns to the pool again.
        Assert.False(reusedEffect.HasBegunFinish.Result.IsFinished);
    }

    [Fact]
    public void An_endless_particle_effect_plays_until_its_release_which_can_be_finished_at_once()
    {
        var parent = scene.Scene.Create("Parent").Transform;
        var effect = Play("Sparkles", parent);
        int releases = 0;
        effect.OnRelease += () => releases++;
        scene.Test.RunSeconds(3);
        Assert.True(effect.HasBegunFinish.IsPending());
        Assert.Equal(0, releases);

        // Without an instant finish, the effect stays in use until the returned lens is finished.
        var lens = effect.BeginRelease(finishInstantly: false);
        scene.Test.Step(2);
        Assert.Equal(0, releases);
        // A second call changes nothing.
        Assert.Same(lens, effect.BeginRelease(finishInstantly: true));
        lens.Finish();
        // The release happens within Finish, without another frame, and is reported once.
        Assert.Equal(1, releases);
        Assert.False(effect.IsActiveAndEnabled);
    }

    [Fact]
    public void A_particle_effect_whose_parent_was_inactive_for_a_while_still_returns_to_the_pool()
    {
        var parent = scene.Scene.Create("Parent");
        var effect = Play("CoinBurst", parent.Transform);
        parent.SetActive(false);
        // Two seconds are longer than the whole effect, which is over after 1.5 seconds at the
        // latest in the test above. Its end thus falls into the time when its parent is inactive.
        scene.Test.RunSeconds(2);
        parent.SetActive(true);
        scene.Test.RunSeconds(3);
        Assert.False(effect.Object.IsActive);
    }
}
