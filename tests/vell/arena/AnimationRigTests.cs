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

    sealed record TorkInfo(float? RotationRateMultiplier, int? StaminaCount) : ITorkInstanceInfo;

    /// <summary>
    /// A model outside of a fight has neither sparks nor a glow. Otherwise, the factor is 1, .9 with a single charge of stamina left, and .8
    /// without any, multiplied by the rotation rate and the lens.
    /// </summary>
    [Theory]
    [InlineData(false, null, null, 1, 0)]
    [InlineData(true, null, null, 1, 1)]
    [InlineData(true, 1, null, 1, .9f)]
    [InlineData(true, 0, 2f, .5f, .8f)]
    public void The_sparks_and_glow_of_a_model_follow_its_stamina_and_rotation_rate(
        bool isInFight, int? stamina, float? rotationRate, float lensFactor, float expectedFactor)
    {
        const int FullRate = 20;
        var sparks = model.Add<ParticleSystem>(system => system.Style.Rate = FullRate);
        var glow = model.Add<ArtFaderColorLens>();
        model.Add<TorkAnimationRig>(rig => (rig.rotationParticleSystems, rig.colorLenses) = ([sparks], [glow]));
        var rig = CreateRig(isInFight ? new TorkInfo(rotationRate, stamina) : null);
        rig.CreateRotationRateLens().SetData(lensFactor);
        test.Step(3);
        Assert.Equal(FullRate * expectedFactor, rig.Get<ParticleSystem>()!.Style.Rate);
        Assert.Equal(expectedFactor, rig.Get<ArtFaderColorLens>()!.LensColor.A);
        // The template, of which the rig is a copy, stays as it is.
        Assert.Equal(FullRate, sparks.Style.Rate);
    }

    [Fact]
    public void A_model_shows_one_particle_effect_at_a_time_by_priority_and_order_of_request()
    {
        var (burn, freeze) = (new ParticleEffectScriptable(), new ParticleEffectScriptable());
        model.Add<TorkAnimationRig>(rig => rig.CustomEffects = [new() { Id = "burn", Effect = burn }]);
        var rig = CreateRig(info: null);
        Assert.Null(rig.RequestParticleEffect("drown", priority: 0));
        // The lowest number comes first.
        var burnLens = rig.RequestParticleEffect("burn", priority: 1)!;
        rig.RequestParticleEffect(freeze, priority: 1);
        rig.RequestParticleEffect(new ParticleEffectScriptable(), priority: 2);
        Assert.Same(burn, Assert.Single(rig.CurrentParticleEffects));
        burnLens.Finish();
        Assert.Same(freeze, Assert.Single(rig.CurrentParticleEffects));
        // The model has no such animation.
        Assert.True(rig.PlayAnimation("bow").IsRejected());
    }

    [Fact]
    public void A_ground_trail_stays_behind_and_fades_when_the_model_leaves_the_ground()
    {
        var trail = new SceneObject("Trail").Add<TrailRenderer>();
        model.Add<TorkAnimationRig>(rig => rig.TrailTemplate = trail);
        var rig = CreateRig(info: null);
        // The model is on the ground as long as there is a lens.
        IDestructibleLens[] groundLenses = [rig.CreateGroundTrailLens(), rig.CreateGroundTrailLens()];
        Move(5);
        var groundTrail = Assert.Single(rig.Object.GetAllInChildren<TrailRenderer>());
        groundLenses[0].Finish();
        Assert.True(groundTrail.Transform.Parent == rig.Transform);
        groundLenses[1].Finish();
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
        var rig = CreateRig(new TorkInfo(RotationRateMultiplier: null, StaminaCount: null));
        // Half a second, in which the art turns by about 30 degrees.
        test.Step(30);
        float angle = rig.RotatableTorkArt!.LocalEulerAngles.Z;
        Assert.InRange(angle, 20, 40);
        rig.CreateRotationAngleLens(priority: 0).SetData(5);
        var angleLens = rig.CreateRotationAngleLens(priority: 1);
        angleLens.SetData(7);
        test.Step();
        Assert.Equal(7, rig.RotatableTorkArt.LocalEulerAngles.Z, .01f);
        angleLens.Finish();
        test.Step();
        Assert.Equal(5, rig.RotatableTorkArt.LocalEulerAngles.Z, .01f);
    }

    /// <param name="info">Null for a model outside of a fight.</param>
    TorkAnimationRig CreateRig(ITorkInstanceInfo? info) =>
        test.Scene.Container.CreateSubContainer(container =>
        {
            if (info != null) container.Bind<ITorkInstanceInfo>().ToInstance(info);
        }).Instantiator.Copy<TorkAnimationRig>(model);
}
