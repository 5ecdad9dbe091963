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
    public void It_lets_go_of_its_parent_and_returns_when_nothing_is_seen_any_more()
    {
        var parent = scene.Scene.Create("Parent");
        var effect = Play("CoinBurst", parent.Transform);
        Assert.True(effect.HasBegunFinish.IsResolved());
        scene.Test.Seconds(.2);
        parent.Destroy();
        scene.Test.Seconds(.3);
        Assert.True(effect.IsAlive() && effect.IsActiveAndEnabled);
        scene.Test.Seconds(1);
        Assert.False(effect.IsActiveAndEnabled);

        var again = Play("CoinBurst", scene.Scene.Create("Other").Transform);
        Assert.Same(effect, again);
        Assert.False(again.HasBegunFinish.Result.IsFinished);
    }

    [Fact]
    public void An_endless_one_stays_until_it_is_asked_to_go_and_can_be_cut_short()
    {
        var parent = scene.Scene.Create("Parent").Transform;
        var effect = Play("Sparkles", parent);
        int releases = 0;
        effect.OnRelease += () => releases++;
        scene.Test.Seconds(3);
        Assert.Equal((true, 0), (effect.HasBegunFinish.IsPending(), releases));

        var lens = effect.BeginRelease(false);
        scene.Test.Step(2);
        Assert.Equal(0, releases);
        Assert.Same(lens, effect.BeginRelease(true));
        lens.Finish();
        Assert.Equal((1, false), (releases, effect.IsActiveAndEnabled));
    }

    [Fact]
    public void One_whose_parent_is_switched_off_for_a_while_still_returns()
    {
        var parent = scene.Scene.Create("Parent");
        var effect = Play("CoinBurst", parent.Transform);
        parent.SetActive(false);
        scene.Test.Seconds(2);
        parent.SetActive(true);
        scene.Test.Seconds(3);
        Assert.False(effect.Object.IsActive);
    }
}
