namespace Vell.Arena;

/// <summary>The effects of an environment, from which random ones are selected. Not used by the game.</summary>
public sealed class TorkFXLibrary(
    IEnumerable<ParticleFXLibraryInstaller.MeterTypeFX> impact, IEnumerable<ParticleFXLibraryInstaller.MeterTypeFX> buff,
    IEnumerable<ParticleEffectScriptable> smack, World world)
{
    public enum TorkEffectType
    {
        Impact,
        Buff,
    }

    readonly ILookup<CombatTorkMeterType, ParticleEffectScriptable>
        impactEffects = impact.ToLookup(static entry => entry.MeterType, static entry => entry.Effect),
        buffEffects = buff.ToLookup(static entry => entry.MeterType, static entry => entry.Effect);
    readonly List<ParticleEffectScriptable> smackEffects = [.. smack];

    /// <summary>Returns a random effect, or null if there are none.</summary>
    public ParticleEffectScriptable? SelectSmackEffect() => OneOf(smackEffects);

    /// <inheritdoc cref="SelectSmackEffect"/>
    public ParticleEffectScriptable? SelectParticleEffect(TorkEffectType effectType, CombatTorkMeterType meterType) =>
        OneOf([.. effectType switch
        {
            TorkEffectType.Impact => impactEffects[meterType],
            TorkEffectType.Buff => buffEffects[meterType],
            _ => [],
        }]);

    ParticleEffectScriptable? OneOf(List<ParticleEffectScriptable> effects) => effects.Count == 0 ? null : effects[world.Random.Range(0, effects.Count)];
}
