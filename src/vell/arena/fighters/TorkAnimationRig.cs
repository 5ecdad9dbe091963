using Kestra.Vantrel.ArtFader;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>How lively a model moves; null where nothing is known of it.</summary>
public interface ITorkInstanceInfo
{
    float? RotationRateMultiplier { get; }
    int? StaminaCount { get; }
}

/// <summary>An effect that a view is to show where the model was hit.</summary>
public readonly record struct ShotEffectInfo(ParticleEffectScriptable RequestedEffect);

/// <summary>Where the effects of the current shot belong, and the model's place there.</summary>
public readonly record struct TorkShotContext(Transform? EffectsParent, Vector3 TorkLocalPositionInParent);

/// <summary>The model of an alien, as the arena and the collection show it. What glows and sparks on it follows its liveliness.</summary>
[CallbackOrder(Late = -1)]
public sealed partial class TorkAnimationRig : Component
{
    public sealed class AnimationKeyValuePair
    {
        [Authored] public string Id = "";
        [Authored] public TimelineAsset Timeline = null!;
    }

    public sealed class EffectKeyValuePair
    {
        [Authored] public string Id = "";
        [Authored] public ParticleEffectScriptable Effect = null!;
    }

    /// <summary>They spark more when the model is livelier.</summary>
    [Authored] public List<ParticleSystem> rotationParticleSystems = [];

    /// <summary>The livelier the model, the stronger they are.</summary>
    [Authored] public List<ArtFaderColorLens> colorLenses = [];
    [Authored] public List<AnimationKeyValuePair> CustomAnimations = [];
    [Authored] public List<EffectKeyValuePair> CustomEffects = [];

    [InjectOptional] readonly TorkSkinScriptable? skin;
    [InjectOptional] readonly TimelineSequencer? sequencer;

    readonly LensManager<MutableLens<float>, float> rotationRateManager = new(1);
    readonly LensManager<ParticleEffectLens> particleEffectLenses = new();
    float[] fullRates = [];
    Transform? context;

    /// <summary>The model was hit.</summary>
    public event Action<ShotEffectInfo>? OnDamageReported;

    [InjectOptional] public ITorkInstanceInfo? CombatTorkInfo { get; private set; }

    /// <summary>Effects on the model belong there. They are made in units of the art kit.</summary>
    public Transform EffectsParent { get => field ?? Transform; set; }

    /// <summary>The other model of the view that shows this one; null: it is alone.</summary>
    public TorkAnimationRig? Rival { get; set; }
    public float Liveliness { get; private set; } = 1;

    /// <summary>The effect that is to be seen now: the one with the smallest priority, of equal ones the oldest.</summary>
    public IEnumerable<ParticleEffectScriptable> CurrentParticleEffects =>
        particleEffectLenses.Winner(static lens => -lens.Priority)?.RequestedEffect is { } effect ? [effect] : [];

    /// <summary>The promise resolves at the end; it is rejected when the model has no such animation.</summary>
    public IPromise PlayAnimation(string sequenceId)
    {
        if (sequencer == null || CustomAnimations.Find(animation => animation.Id == sequenceId) is not { } found)
            return new Deferred().Reject(new InvalidOperationException($"Failed to play tork animation with id '{sequenceId}'"));
        sequencer.CurrentSequenceAsset = found.Timeline;
        sequencer.PlayFromStart();
        return sequencer.RequestPromiseOnComplete();
    }

    /// <returns>Null: the model has no such effect.</returns>
    public IDestructibleLens? RequestParticleEffect(string effectId, int priority) =>
        CustomEffects.Find(effect => effect.Id == effectId) is { } found ? RequestParticleEffect(found.Effect, priority) : null;

    public IDestructibleLens RequestParticleEffect(ParticleEffectScriptable effect, int priority)
    {
        var lens = particleEffectLenses.CreateLens();
        (lens.RequestedEffect, lens.Priority) = (effect, priority);
        return lens;
    }

    public void ReportDamageEffect(ShotEffectInfo info) => OnDamageReported?.Invoke(info);

    /// <summary>Multiplies the liveliness.</summary>
    public IMutableDestructibleLens<float> CreateRotationRateLens() => rotationRateManager.CreateLens();

    /// <param name="context">Holds the effects of the shot that shows the model; null: none does.</param>
    public void SetCurrentShot(Transform? context) => this.context = context;

    public TorkShotContext GetContextAndPosition() => context.IsAlive() ? new(context, context.ToLocal(Transform.Position)) : default;

    protected override void Start()
    {
        foreach (var part in skin == null ? [] : Object.GetAllInChildren<TorkSkinMaterialOverride>(includeInactive: true))
        {
            if (skin!.MaterialOverrides.Find(paint => paint.MaterialOverrideSlot == part.Id) is not { } found) continue;
            foreach (var renderer in part.MeshRenderers) renderer.Material = found.Material;
        }
        fullRates = [.. rotationParticleSystems.Select(static system => system.Style.Rate)];
    }

    protected override void LateFrame()
    {
        float liveliness = Liveliness = GetLiveliness();
        for (int i = 0; i < fullRates.Length; i++) rotationParticleSystems[i].Style.Rate = fullRates[i] * liveliness;
        foreach (var lens in colorLenses) lens.LensColor = Color.White.WithAlpha(liveliness);
        Turn(liveliness);
        RemoveFadedTrails();
    }

    float GetLiveliness()
    {
        if (CombatTorkInfo == null) return 0;
        float stamina = CombatTorkInfo.StaminaCount switch { <= 0 => .8f, 1 => .9f, _ => 1 };
        return stamina * (CombatTorkInfo.RotationRateMultiplier ?? 1) * rotationRateManager.MultiplyLensValues();
    }

    /// <param name="riders">Null where models are shown as they are.</param>
    public sealed class Factory(Container container, IAssetRetrievalService assetRetrievalService, [InjectOptional] SaucerRider.Factory? riders = null)
    {
        sealed record EmptyTorkInfo(float? RotationRateMultiplier = null, int? StaminaCount = null) : ITorkInstanceInfo;

        /// <param name="combatTork">Null outside of a fight.</param>
        public TorkAnimationRig Create(IAlienBase alienBase, ITorkInstanceInfo? combatTork)
        {
            var model = assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(alienBase.ModelAsset)
                ?? throw new InvalidOperationException($"The alien '{alienBase.BaseID}' has no model");
            var known = container.CreateSubContainer(own => own.Bind<ITorkInstanceInfo>().ToInstance(combatTork ?? new EmptyTorkInfo()));
            var copy = known.Instantiator.Copy(model);
            // The models of the duel have no rig of their own.
            var rig = copy.Get<TorkAnimationRig>()
                ?? known.CreateSubContainer(own => own.Install(new TorkAnimationRigInstaller(copy))).Instantiator.AddComponent<TorkAnimationRig>(copy);
            riders?.Create(rig, alienBase);
            return rig;
        }
    }
}
