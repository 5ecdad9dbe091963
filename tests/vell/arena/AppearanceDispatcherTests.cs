/*
 * Checks components that react to a weapon's tier or to particles, by spawning them into a test
 * arena and counting their dispatches. Probes or event handlers do the counting, and stepping the
 * arena gives the components time to react.
 */
using Vell.Framework.Presentation;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class AppearanceDispatcherTests
{
    [Theory]
    [InlineData(3, 2, true)]
    [InlineData(2, 0, false)]
    // There are only five tiers.
    [InlineData(6, 0, true)]
    public void Weapon_tier_logic_runs_whenever_it_is_enabled_and_is_hidden_for_other_known_tiers(int tier, int expectedDispatchCount, bool isShown)
    {
        using var arena = new TestArena();
        // Both components are only for weapons of tier 3.
        var template = new SceneObject("Weapon");
        template.Add<WeaponTierDispatcher>().tier3 = true;
        template.Add<ArenaProbe>();
        var part = template.CreateChild("Part");
        part.Add<EnableBasedOnWeaponTier>().tier3 = true;
        var weapon = new CombatEquipmentInstance(null, new EquipmentProgress(tier, level: 1, xp: 0));

        // The weapon is bound in the container of the spawned logic, where both tier components
        // get the tier to compare with their own.
        var logic = arena.Left.CombatTeam.SpawnCombatLogic(template, visuals: null, container => container.Bind<CombatEquipmentInstance>().ToInstance(weapon));
        arena.Step();
        // Switching the logic off and on enables it a second time, so tier 3 counts 2 dispatches:
        // one after the spawn and one here.
        logic.SetActive(false);
        logic.SetActive(true);
        arena.Step();

        Assert.Equal(expectedDispatchCount, logic.Get<ArenaProbe>()!.Calls.Count);
        Assert.Equal(isShown, logic.Transform[0].Object.IsActive);
    }

    [Fact]
    public void Dispatchers_report_when_particles_are_spawned_and_when_they_despawn()
    {
        using var arena = new TestArena();
        var effect = arena.World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/CoinBurst");
        var particles = arena.Container.Instantiator.Copy(effect.particleEffectTemplate).GetInChildren<ParticleSystem>()!;
        int spawnCount = 0, despawnCount = 0;
        arena.Spawn<OnNewParticleSpawned>(pointsInVault: 0, (dispatcher, _) => dispatcher._particleSystem = particles).OnDispatch += () => spawnCount++;
        arena.Spawn<OnParticleDespawned>(pointsInVault: 0, (dispatcher, _) => dispatcher._particleSystem = particles).OnDispatch += () => despawnCount++;

        particles.Play();
        // Two frames are enough for particles to appear but not for one to expire. The 300 after
        // them outlast the burst.
        arena.Step(2);
        Assert.True(spawnCount > 0 && despawnCount == 0);
        arena.Step(300);
        Assert.True(despawnCount > 0);
    }
}
