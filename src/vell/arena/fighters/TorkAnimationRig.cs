using Kestra.Vantrel.ArtFader;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Decides how lively a model moves. Values that aren't known are null.</summary>
public interface ITorkInstanceInfo
{
    float? RotationRateMultiplier { get; }
    int? StaminaCount { get; }
}

/// <summary>An effect that a view should show where the model was hit.</summary>
public readonly record struct ShotEffectInfo(ParticleEffectScriptable RequestedEffect);

/// <summary>The parent for effects of the current camera shot, and the model's position in it.</summary>
public readonly record struct TorkShotContext(Transform? EffectsParent, Vector3 TorkLocalPositionInParent);

/// <summary>The model of an alien, as the arena and the collection show it. Its glow and its particles depend on its <see cref="Liveliness"/>.</summary>
[CallbackOrder(Late = -1)]
public sealed partial class TorkAnimationRig : Component
{
    public sealed class AnimationKeyValuePair
    {
        [Authored] public string Id = "";
        [Authored] public Timeline Timeline = null!;
    }

    public sealed class EffectKeyValuePair
    {
        [Authored] public string Id = "";
        [Authored] public ParticleEffectScriptable Effect = null!;
    }

    /// <summary>Emit more particles when the model is livelier.</summary>
    [Authored] public List<ParticleSystem> rotationParticleSystems = [];

    /// <summary>Become stronger when the model is livelier.</summary>
    [Authored] public List<ArtFaderColorLens> colorLenses = [];
    [Authored] public List<AnimationKeyValuePair> CustomAnimations = [];
    [Authored] public List<EffectKeyValuePair> CustomEffects = [];

    [InjectOptional] readonly TorkSkinScriptable? skin;
    [InjectOptional] readonly TimelineSequencer? sequencer;

    readonly LensManager<MutableLens<float>, float> rotationRateManager = new(1);
    readonly LensManager<ParticleEffectLens> particleEffectLenses = new();
    float[] normalRates = [];
    Transform? shotTransform;

    /// <summary>Raised when the model was hit.</summary>
    public event Action<ShotEffectInfo>? OnDamageReported;

    [InjectOptional] public ITorkInstanceInfo? CombatTorkInfo { get; private set; }

    /// <summary>The parent for effects on the model, which are made in units of the art kit.</summary>
    public Transform EffectsParent { get => field ?? Transform; set; }

    /// <summary>The other model in the same view. Null if this one is alone.</summary>
    public TorkAnimationRig? Rival { get; set; }

    /// <summary>1 for normal movement, less when the alien is tired, and 0 for a model that doesn't move.</summary>
    public float Liveliness { get; private set; } = 1;

    /// <summary>The effect to show now: the one with the lowest priority number, and the oldest of equal ones.</summary>
    public IEnumerable<ParticleEffectScriptable> CurrentParticleEffects =>
        particleEffectLenses.Winner(static lens => -lens.Priority)?.RequestedEffect is { } effect ? [effect] : [];

    /// <summary>Returns a promise that resolves at the end of the animation. It is rejected if the model has no such animation.</summary>
    public IPromise PlayAnimation(string sequenceId)
    {
        if (sequencer == null || CustomAnimations.Find(animation => animation.Id == sequenceId) is not { } customAnimation)
            return new Deferred().Reject(new InvalidOperationException($"Failed to play tork animation with id '{sequenceId}'"));
        sequencer.CurrentTimeline = customAnimation.Timeline;
        sequencer.PlayFromStart();
        return sequencer.RequestPromiseOnComplete();
    }

    /// <returns>Null if the model has no such effect.</returns>
    public IDestructibleLens? RequestParticleEffect(string effectId, int priority) =>
        CustomEffects.Find(effect => effect.Id == effectId) is { } customEffect ? RequestParticleEffect(customEffect.Effect, priority) : null;

    public IDestructibleLens RequestParticleEffect(ParticleEffectScriptable effect, int priority)
    {
        var lens = particleEffectLenses.CreateLens();
        (lens.RequestedEffect, lens.Priority) = (effect, priority);
        return lens;
    }

    public void ReportDamageEffect(ShotEffectInfo info) => OnDamageReported?.Invoke(info);

    /// <summary>The lens multiplies the liveliness.</summary>
    public IMutableDestructibleLens<float> CreateRotationRateLens() => rotationRateManager.CreateLens();

    /// <param name="shotTransform">The parent for effects of the camera shot that shows the model. Null if no shot does.</param>
    public void SetCurrentShot(Transform? shotTransform) => this.shotTransform = shotTransform;

    public TorkShotContext GetContextAndPosition() => shotTransform.IsAlive() ? new(shotTransform, shotTransform.ToLocal(Transform.Position)) : default;

    protected override void Start()
    {
        foreach (var part in skin == null ? [] : Object.GetAllInChildren<TorkSkinMaterialOverride>(includeInactive: true))
        {
            if (skin!.MaterialOverrides.Find(materialOverride => materialOverride.MaterialOverrideSlot == part.Id) is not { } replacement) continue;
            foreach (var renderer in part.MeshRenderers) renderer.Material = replacement.Material;
        }
        normalRates = [.. rotationParticleSystems.Select(static system => system.Style.Rate)];
    }

    protected override void LateFrame()
    {
        float liveliness = Liveliness = GetLiveliness();
        for (int i = 0; i < normalRates.Length; i++) rotationParticleSystems[i].Style.Rate = normalRates[i] * liveliness;
        foreach (var lens in colorLenses) lens.LensColor = Color.White.WithAlpha(liveliness);
        Turn(liveliness);
        RemoveFadedTrails();
    }

    float GetLiveliness()
    {
        if (CombatTorkInfo == null) return 0;
        // An alien gets tired with its last charge of stamina. Outside of a fight the count is null, which doesn't slow the model.
        float stamina = CombatTorkInfo.StaminaCount switch { <= 0 => .8f, 1 => .9f, _ => 1 };
        return stamina * (CombatTorkInfo.RotationRateMultiplier ?? 1) * rotationRateManager.MultiplyLensValues();
    }

    /// <param name="riders">Draws the alien on a saucer that follows the model. Null to show only the model.</param>
    public sealed class Factory(Container container, IAssetRetrievalService assetRetrievalService, [InjectOptional] SaucerRider.Factory? riders = null)
    {
        sealed record EmptyTorkInfo(float? RotationRateMultiplier = null, int? StaminaCount = null) : ITorkInstanceInfo;

        /// <param name="combatTork">Null outside of a fight.</param>
        public TorkAnimationRig Create(IAlienBase alienBase, ITorkInstanceInfo? combatTork)
        {
            var model = assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(alienBase.ModelAsset)
                ?? throw new InvalidOperationException($"Can't load the model of the alien '{alienBase.BaseID}', which its file names in '_alienModel'");
            var services = container.CreateSubContainer(services => services.Bind<ITorkInstanceInfo>().ToInstance(combatTork ?? new EmptyTorkInfo()));
            var copy = services.Instantiator.Copy(model);
            // Models that were made for other game modes have no rig of their own, so they get one here.
            var rig = copy.Get<TorkAnimationRig>()
                ?? services.CreateSubContainer(rigServices => rigServices.Install(new TorkAnimationRigInstaller(copy))).Instantiator.AddComponent<TorkAnimationRig>(copy);
            riders?.Create(rig, alienBase);
            return rig;
        }
    }
}
