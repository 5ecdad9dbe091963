using Kestra.Vantrel.ArtFader;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Presentation;
using Vell.Arena;

namespace Vell.Tests.Arena;

public sealed class AnimationRigTests : IDisposable
{
    readonly TestWorld test = new();
    readonly SceneObject model = new("Model");

    public void Dispose() => test.Dispose();

    sealed record Info(float? RotationRateMultiplier, int? StaminaCount) : ITorkInstanceInfo;

    [Theory]
    [InlineData(false, null, null, 1, 0)]
    [InlineData(true, null, null, 1, 1)]
    [InlineData(true, 1, null, 1, .9f)]
    [InlineData(true, 0, 2f, .5f, .8f)]
    public void What_glows_on_a_model_follows_its_stamina(bool isKnown, int? stamina, float? multiplier, float lens, float expected)
    {
        var sparks = model.Add<ParticleSystem>(system => system.Style.Rate = 20);
        var glow = model.Add<ArtFaderColorLens>();
        model.Add<TorkAnimationRig>(rig => (rig.rotationParticleSystems, rig.colorLenses) = ([sparks], [glow]));
        var rig = Make(isKnown ? new Info(multiplier, stamina) : null);
        rig.CreateRotationRateLens().SetData(lens);
        test.Step(3);
        Assert.Equal((20 * expected, expected), (rig.Get<ParticleSystem>()!.Style.Rate, rig.Get<ArtFaderColorLens>()!.LensColor.A));
        Assert.Equal(20, sparks.Style.Rate);
    }

    [Fact]
    public void The_effect_that_matters_most_is_seen_and_then_the_next()
    {
        var (burn, freeze) = (new ParticleEffectScriptable(), new ParticleEffectScriptable());
        model.Add<TorkAnimationRig>(rig => rig.CustomEffects = [new() { Id = "burn", Effect = burn }]);
        var rig = Make(null);
        Assert.Null(rig.RequestParticleEffect("drown", 0));
        var first = rig.RequestParticleEffect("burn", 1)!;
        rig.RequestParticleEffect(freeze, 1);
        rig.RequestParticleEffect(new ParticleEffectScriptable(), 2);
        Assert.Same(burn, Assert.Single(rig.CurrentParticleEffects));
        first.Finish();
        Assert.Same(freeze, Assert.Single(rig.CurrentParticleEffects));
        Assert.True(rig.PlayAnimation("bow").IsRejected());
    }

    [Fact]
    public void A_trail_stays_behind_when_the_model_takes_off_and_fades()
    {
        var trail = new SceneObject("Trail").Add<TrailRenderer>();
        model.Add<TorkAnimationRig>(rig => rig.TrailTemplate = trail);
        var rig = Make(null);
        IDestructibleLens[] touches = [rig.CreateGroundTrailLens(), rig.CreateGroundTrailLens()];
        Move(5);
        var left = Assert.Single(rig.Object.GetAllInChildren<TrailRenderer>());
        touches[0].Finish();
        Assert.True(left.Transform.Parent == rig.Transform);
        touches[1].Finish();
        Move(5);
        Assert.True(left.Transform.Parent == null && left.IsAlive());
        test.Seconds(1);
        Assert.False(left.IsAlive());

        void Move(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                rig.Transform.Position += Vector3.UnitX;
                test.Step();
            }
        }
    }

    [Fact]
    public void The_art_turns_until_it_is_held_at_an_angle()
    {
        var art = model.CreateChild("Art").Transform;
        model.Add<TorkAnimationRig>(rig => (rig.RotatableTorkArt, rig.BaseRotationRate) = (art, 60));
        var rig = Make(new Info(null, null));
        test.Step(30);
        float angle = rig.RotatableTorkArt!.LocalEulerAngles.Z;
        Assert.InRange(angle, 20, 40);
        rig.CreateRotationAngleLens(0).SetData(5);
        var held = rig.CreateRotationAngleLens(1);
        held.SetData(7);
        test.Step();
        Assert.Equal(7, rig.RotatableTorkArt.LocalEulerAngles.Z, .01f);
        held.Finish();
        test.Step();
        Assert.Equal(5, rig.RotatableTorkArt.LocalEulerAngles.Z, .01f);
    }

    TorkAnimationRig Make(ITorkInstanceInfo? info) =>
        test.Scene.Container.CreateSubContainer(own =>
        {
            if (info != null) own.Bind<ITorkInstanceInfo>().ToInstance(info);
        }).Instantiator.Copy<TorkAnimationRig>(model);
}
