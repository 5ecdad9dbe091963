using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

public enum ParticleEffectType
{
    /// <summary>Plays once and then returns to its pool.</summary>
    ReleaseImmediately = 0,
    PersistUntilReleased = 5,
}

/// <summary>
/// A pooled effect of particles, trails and timelines. Once its release begins, it plays to its end and leaves its parent. It returns to its pool when
/// nothing of it is visible any more.
/// </summary>
public sealed class ParticleEffect : Component
{
    /// <summary>A trail counts as invisible once its newest point is this close to the object, in world units.</summary>
    const float MaxSettledDistance = .001f;

    [Authored] public ParticleEffectType EffectType;

    /// <summary>The least time that the effect plays, in seconds.</summary>
    [Authored] public float minDuration;
    [Authored] public bool useUnscaledTime;

    readonly List<ParticleSystem> particleSystems = [];
    readonly List<TrailRenderer> trailRenderers = [];
    readonly List<TimelineDirector> directors = [];
    PoolingService pool = null!;
    Deferred<Lens> beganFinishDeferred = new();
    Routine? releaseSequence;
    float startTime, unscaledTimestamp;

    /// <summary>Raised when the effect is about to return to its pool.</summary>
    public event Action? OnRelease;

    public ParticleEffectScriptable Profile { get; private set; } = null!;

    /// <summary>Resolves when the release begins; finishing the lens ends it at once.</summary>
    public IPromise<Lens> HasBegunFinish => beganFinishDeferred;

    /// <summary>Called once, when the effect has been made.</summary>
    public void Init()
    {
        Object.GetAllInChildren(particleSystems);
        Object.GetAllInChildren(trailRenderers);
        Object.GetAllInChildren(directors);
    }

    /// <summary>Restarts the effect. Called each time it comes from its pool.</summary>
    public void Reconfigure(ParticleEffectScriptable profile, PoolingService pool, int sortingLayer)
    {
        (Profile, this.pool) = (profile, pool);
        beganFinishDeferred = new();
        foreach (var trail in trailRenderers) trail.Clear();
        foreach (var director in directors)
        {
            director.Stop();
            director.Play();
        }
        foreach (var system in particleSystems)
        {
            system.SortingOrder = sortingLayer;
            system.Clear();
            system.Play();
        }
        (startTime, unscaledTimestamp) = (World.Time.Now, World.Time.UnscaledNow);
        if (EffectType == ParticleEffectType.ReleaseImmediately) BeginRelease(finishInstantly: false);
    }

    /// <summary>
    /// Returns a lens that lasts until the effect is back in its pool; finishing it ends the effect at once. Only the first call for a running effect
    /// matters. Later calls return the same lens.
    /// </summary>
    public Lens BeginRelease(bool finishInstantly)
    {
        if (!beganFinishDeferred.IsPending()) return beganFinishDeferred.Result;
        var lens = new Lens();
        lens.Always(FinishRelease);
        if (finishInstantly) lens.Finish();
        beganFinishDeferred.Resolve(lens);
        if (!finishInstantly && IsActiveAndEnabled) StartRoutine(ref releaseSequence, ReleaseOverFrames(lens));
        return lens;
    }

    /// <summary>Deactivation has stopped the coroutine of a pending release, so it starts again.</summary>
    protected override void Activated()
    {
        if (beganFinishDeferred.IsResolved() && beganFinishDeferred.Result is { IsFinished: false } lens)
            StartRoutine(ref releaseSequence, ReleaseOverFrames(lens));
    }

    void FinishRelease()
    {
        StopRoutine(releaseSequence);
        if (!this.IsAlive()) return;
        OnRelease?.Invoke();
        pool.Release(this);
    }

    IEnumerator ReleaseOverFrames(Lens lens)
    {
        while (IsStillRunning()) yield return null;
        Transform.SetParent(null);
        foreach (var system in particleSystems) system.Stop();
        while (!IsInvisible()) yield return null;
        lens.Finish();
    }

    /// <summary>Particle systems and timelines that never end by themselves don't count.</summary>
    bool IsStillRunning()
    {
        float elapsed = useUnscaledTime ? World.Time.UnscaledNow - unscaledTimestamp : World.Time.Now - startTime;
        if (elapsed < minDuration) return true;
        foreach (var system in particleSystems)
            if (system.Style.Duration > 0 && system.IsEmitting) return true;
        foreach (var director in directors)
            if (director.Wrap != TimelineWrap.Loop && director.IsPlaying && director.Time < director.Duration) return true;
        return false;
    }

    bool IsInvisible()
    {
        foreach (var system in particleSystems)
            if (system.LiveCount > 0) return false;
        foreach (var trail in trailRenderers)
            if (trail.PointCount > 0 && Vector3.Distance(trail.NewestPoint, Transform.Position) > MaxSettledDistance) return false;
        return true;
    }

    /// <summary>Plays effects of one profile.</summary>
    public sealed class Factory(Instantiator instantiator, ParticleEffectScriptable profile, PoolingService pool)
    {
        /// <summary>Creates an effect that moves with its parent.</summary>
        public ParticleEffect Create(Transform parent, int sortingLayer, int visualLayer)
        {
            var effect = pool.Claim(Instantiate, parent, Vector3.Zero);
            (effect.Transform.LocalPosition, effect.Transform.LocalScale, effect.Transform.LocalEulerAngles) = (default, Vector3.One, default);
            return Start(effect, sortingLayer, visualLayer);
        }

        /// <summary>Creates an effect that stays at a point of the world.</summary>
        public ParticleEffect Create(Vector3 position, int sortingLayer, int visualLayer) =>
            Start(pool.Claim(Instantiate, null, position), sortingLayer, visualLayer);

        ParticleEffect Start(ParticleEffect effect, int sortingLayer, int visualLayer)
        {
            effect.Object.SetLayer(visualLayer, includeChildren: true);
            effect.Reconfigure(profile, pool, sortingLayer);
            return effect;
        }

        ParticleEffect Instantiate()
        {
            var effect = instantiator.Copy<ParticleEffect>(profile.particleEffectTemplate);
            effect.Init();
            return effect;
        }
    }
}
