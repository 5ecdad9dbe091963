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
    public void The_sparks_and_glow_of_a_model_follow_its_stamina_and_rotation_rate(bool isKnown, int? stamina, float? multiplier, float lens, float expected)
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
    public void A_model_shows_one_particle_effect_at_a_time_by_priority_and_order_of_request()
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
    public void A_ground_trail_stays_behind_and_fades_when_the_model_leaves_the_ground()
    {
        var trail = new SceneObject("Trail").Add<TrailRenderer>();
        model.Add<TorkAnimationRig>(rig => rig.TrailTemplate = trail);
        var rig = Make(null);
        IDestructibleLens[] touches = [rig.CreateGroundTrailLens(), rig.CreateGroundTrailLens()];
        Move(5);
        var groundTrail = Assert.Single(rig.Object.GetAllInChildren<TrailRenderer>());
        touches[0].Finish();
        Assert.True(groundTrail.Transform.Parent == rig.Transform);
        touches[1].Finish();
        Move(5);
        Assert.True(groundTrail.Transform.Parent == null && groundTrail.IsAlive());
        test.RunSeconds(1);
        Assert.False(groundTrail.IsAlive());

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
    public void The_art_of_a_model_rotates_until_a_lens_holds_it_at_an_angle()
    {
        var art = model.CreateChild("Art").Transform;
        model.Add<TorkAnimationRig>(rig => (rig.RotatableTorkArt, rig.BaseRotationRate) = (art, 60));
        var rig = Make(new Info(null, null));
        test.Step(30);
        float angle = rig.RotatableTorkArt!.LocalEulerAngles.Z;
        Assert.InRange(angle, 20, 40);
        rig.CreateRotationAngleLens(0).SetData(5);
        var angleLens = rig.CreateRotationAngleLens(1);
        angleLens.SetData(7);
        test.Step();
        Assert.Equal(7, rig.RotatableTorkArt.LocalEulerAngles.Z, .01f);
        angleLens.Finish();
        test.Step();
        Assert.Equal(5, rig.RotatableTorkArt.LocalEulerAngles.Z, .01f);
    }

    TorkAnimationRig Make(ITorkInstanceInfo? info) =>
        test.Scene.Container.CreateSubContainer(container =>
        {
            if (info != null) container.Bind<ITorkInstanceInfo>().ToInstance(info);
        }).Instantiator.Copy<TorkAnimationRig>(model);
}
