using Vell.Framework.Presentation;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class AppearanceDispatcherTests
{
    [Theory]
    [InlineData(3, 2, true)]
    [InlineData(2, 0, false)]
    [InlineData(6, 0, true)]
    public void Equipment_of_the_chosen_tier_counts_whenever_it_is_enabled(int tier, int dispatched, bool shown)
    {
        using var arena = new TestArena();
        var template = new SceneObject("Weapon");
        template.Add<WeaponTierDispatcher>().tier3 = true;
        template.Add<ArenaProbe>();
        var part = template.CreateChild("Part");
        part.Add<EnableBasedOnWeaponTier>().tier3 = true;
        var weapon = new CombatEquipmentInstance(null, new EquipmentProgress(tier, 1, xp: 0));

        var logic = arena.Left.CombatTeam.SpawnCombatLogic(template, null, own => own.Bind<CombatEquipmentInstance>().ToInstance(weapon));
        arena.Step();
        logic.SetActive(false);
        logic.SetActive(true);
        arena.Step();

        Assert.Equal((dispatched, shown), (logic.Get<ArenaProbe>()!.Calls.Count, logic.Transform[0].Object.IsActive));
    }

    [Fact]
    public void Particles_are_noticed_when_they_come_and_when_they_go()
    {
        using var arena = new TestArena();
        var effect = arena.World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/CoinBurst");
        var particles = arena.Container.Instantiator.Copy(effect.particleEffectTemplate).GetInChildren<ParticleSystem>()!;
        int come = 0, gone = 0;
        arena.Spawn<OnNewParticleSpawned>(0, (own, _) => own._particleSystem = particles).OnDispatch += () => come++;
        arena.Spawn<OnParticleDespawned>(0, (own, _) => own._particleSystem = particles).OnDispatch += () => gone++;

        particles.Play();
        arena.Step(2);
        Assert.True(come > 0 && gone == 0);
        arena.Step(300);
        Assert.True(gone > 0);
    }
}
