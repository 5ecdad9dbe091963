/*
 * Checks how particle effects are looked up in a library that an installer fills. The installer's
 * lists are put into the scene's container, and the resolved library picks an entry by purpose and
 * meter type. When nothing matches it returns null, so callers have to expect a missing effect.
 */
using Vell.Framework.Presentation;
using Vell.Arena;
using static Vell.Arena.TorkFXLibrary.TorkEffectType;

namespace Vell.Tests.Arena;

public class EffectLibraryTests
{
    [Fact]
    public void Particle_effects_are_selected_by_purpose_and_meter_type()
    {
        using var test = new TestWorld();
        ParticleEffectScriptable hit = new(), glow = new();
        // Both entries have the same meter type, so only the purpose can tell them apart.
        test.Scene.Container.Install(new ParticleFXLibraryInstaller
        {
            ImpactSmall = [new() { MeterType = CombatTorkMeterType.Burst, Effect = hit }],
            Buff = [new() { MeterType = CombatTorkMeterType.Burst, Effect = glow }],
        });
        var library = test.Scene.Container.Resolve<TorkFXLibrary>();
        Assert.Same(hit, library.SelectParticleEffect(Impact, CombatTorkMeterType.Burst));
        Assert.Same(glow, library.SelectParticleEffect(Buff, CombatTorkMeterType.Burst));
        // The library has neither of these effects.
        Assert.Null(library.SelectParticleEffect(Buff, CombatTorkMeterType.Stamina) ?? library.SelectSmackEffect());
    }
}
