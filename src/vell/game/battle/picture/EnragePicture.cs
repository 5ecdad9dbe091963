namespace Vell.Game.Battle;

/// <summary>The light behind a fighter with a <see cref="VellBuffEnrage"/>. It grows and pulses faster with the rage.</summary>
public sealed class EnragePicture : Component
{
    const float GrowTime = .35f, MinStrength = .75f;

    /// <summary>The frequency of the pulse without rage and with full rage, in radians per second.</summary>
    const float SlowBeat = 2.5f, FastBeat = 9;

    /// <summary>How fast the rays turn without rage, in degrees per second.</summary>
    const float RotationSpeed = 25;

    [Authored] internal SpriteRenderer light = null!, rays = null!;
    VellBuffEnrage? enrage;
    float strength, beat;

    protected override void Start() => enrage = GetInParents<VellBuffEnrage>();

    protected override void Frame()
    {
        float delta = World.Time.Delta, rage = enrage.IsAlive() ? enrage.Rage : 0;
        float targetStrength = enrage.IsAlive() ? MinStrength + (1 - MinStrength) * rage : 0;
        strength += Math.Clamp(targetStrength - strength, -delta / GrowTime, delta / GrowTime);
        beat += delta * (SlowBeat + (FastBeat - SlowBeat) * rage);
        light.Transform.LocalScale = new(strength * (1 + .07f * MathF.Sin(beat)));
        light.Color = light.Color.WithAlpha(strength);
        rays.Color = rays.Color.WithAlpha(strength);
        rays.Transform.LocalEulerAngles += new Vector3(0, 0, RotationSpeed * (1 + rage) * delta);
    }
}
