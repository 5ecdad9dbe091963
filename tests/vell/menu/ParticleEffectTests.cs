using Vell.Framework.Presentation;
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public sealed class ParticleEffectTests : IDisposable
{
    readonly TestServiceScene scene = new();

    public void Dispose() => scene.Dispose();

    ParticleEffect Play(string name, Transform parent) => scene.Services.Resolve<ParticleEffectLibrary>()
        .GetFactoryForProfile(scene.Test.World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/" + name)).Create(parent, 3, Layers.UI);

    [Fact]
    public void A_particle_effect_outlives_its_parent_and_returns_to_the_pool_when_it_has_faded()
    {
        var parent = scene.Scene.Create("Parent");
        var effect = Play("CoinBurst", parent.Transform);
        Assert.True(effect.HasBegunFinish.IsResolved());
        scene.Test.RunSeconds(.2);
        parent.Destroy();
        scene.Test.RunSeconds(.3);
        Assert.True(effect.IsAlive() && effect.IsActiveAndEnabled);
        scene.Test.RunSeconds(1);
        Assert.False(effect.IsActiveAndEnabled);

        var reusedEffect = Play("CoinBurst", scene.Scene.Create("Other").Transform);
        Assert.Same(effect, reusedEffect);
        Assert.False(reusedEffect.HasBegunFinish.Result.IsFinished);
    }

    [Fact]
    public void An_endless_particle_effect_plays_until_it_is_released_and_can_be_ended_at_once()
    {
        var parent = scene.Scene.Create("Parent").Transform;
        var effect = Play("Sparkles", parent);
        int releases = 0;
        effect.OnRelease += () => releases++;
        scene.Test.RunSeconds(3);
        Assert.Equal((true, 0), (effect.HasBegunFinish.IsPending(), releases));

        var lens = effect.BeginRelease(false);
        scene.Test.Step(2);
        Assert.Equal(0, releases);
        Assert.Same(lens, effect.BeginRelease(true));
        lens.Finish();
        Assert.Equal((1, false), (releases, effect.IsActiveAndEnabled));
    }

    [Fact]
    public void A_particle_effect_whose_parent_was_inactive_for_a_while_still_returns_to_the_pool()
    {
        var parent = scene.Scene.Create("Parent");
        var effect = Play("CoinBurst", parent.Transform);
        parent.SetActive(false);
        scene.Test.RunSeconds(2);
        parent.SetActive(true);
        scene.Test.RunSeconds(3);
        Assert.False(effect.Object.IsActive);
    }
}
