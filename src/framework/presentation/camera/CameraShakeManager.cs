using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.CameraTools;

/// <summary>Shakes the main camera, whatever it looks at. Simultaneous shakes add up, but each one adds less. They run in unscaled time.</summary>
public sealed class CameraShakeManager : AdditiveCameraTarget
{
    readonly LensManager<MutableLens<float>, float> continuousShakeManager = new(0);
    readonly List<ShakeInfo> shakes = [];

    Vector2 randomOffset;
    float randomTimestamp;

    readonly record struct ShakeInfo(float intensity, float duration, float timestamp);

    // Above the layers of all other targets.
    public CameraShakeManager() => OffsetLayer = 100;

    /// <summary>The number of equal shakes that together are twice as strong as one.</summary>
    [Authored] public float StackingDamper = 4;

    /// <summary>The time between two random positions, in seconds.</summary>
    [Authored] public float RandomInterval = .016f;
    [Authored] public float LowIntensityShakeRadius = .05f;
    [Authored] public float HighIntensityShakeRadius = 1;
    [Authored] public Curve LowIntensityShakeDecay = Curve.Line(0, 1, 1, 0);
    [Authored] public Curve HighIntensityShakeDecay = Curve.Line(0, 1, 1, 0);

    protected override Vector3 CurrentOffset => new(randomOffset, 0);

    /// <summary>Shakes the camera with an intensity from 0, which is hardly noticeable, to 1.</summary>
    public void Shake(float normalizedIntensity, float durationSeconds)
    {
        Initialize();
        shakes.Add(new(normalizedIntensity, durationSeconds, World.Time.UnscaledNow));
    }

    /// <summary>Shakes the camera until the lens is finished. The lens's value is the intensity, which can be changed meanwhile.</summary>
    public IMutableDestructibleLens<float> RequestContinuousShake(float normalizedIntensity)
    {
        Initialize();
        var lens = continuousShakeManager.CreateLens();
        lens.SetData(normalizedIntensity);
        return lens;
    }

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        // Nothing depends on this rotation at present: the shake's offset follows the axes of the world, not those of this object.
        if (Camera.Main is { } camera) Transform.Rotation = camera.Transform.Rotation;
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        shakes.Clear();
        randomOffset = Vector2.Zero;
    }

    protected override void Frame()
    {
        float now = World.Time.UnscaledNow;
        if (now <= randomTimestamp + RandomInterval) return;
        randomTimestamp = now;
        // An ended shake behind a longer one stays in the list, at the end of its decay curve.
        while (shakes.Count > 0 && now > shakes[0].timestamp + shakes[0].duration) shakes.RemoveAt(0);
        float radius = GetRadius(now);
        randomOffset = Vector2.Zero;
        if (radius <= 0) return;
        var direction = World.Random.OnUnitSphere();
        randomOffset = new Vector2(direction.X, direction.Y) * radius;
    }

    float GetRadius(float now)
    {
        float strongest = 0, sum = 0;
        foreach (var shake in shakes) AddShake(shake.duration > 0 ? Math.Clamp((now - shake.timestamp) / shake.duration, 0, 1) : 0, shake.intensity);
        for (int i = 0; i < continuousShakeManager.Lenses.Count; i++) AddShake(age: 0, continuousShakeManager.Lenses[i].Data);
        return strongest > 0 ? strongest + strongest * MathF.Log(sum / strongest, StackingDamper) : 0;

        void AddShake(float age, float intensity)
        {
            float low = LowIntensityShakeDecay.Evaluate(age) * LowIntensityShakeRadius;
            float high = HighIntensityShakeDecay.Evaluate(age) * HighIntensityShakeRadius;
            float radius = low + (high - low) * Math.Clamp(intensity, 0, 1);
            strongest = Math.Max(strongest, radius);
            sum += radius;
        }
    }
}
