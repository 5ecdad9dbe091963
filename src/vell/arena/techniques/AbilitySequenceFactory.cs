namespace Vell.Arena;

/// <summary>Creates a copy of an ability's logic for its owner.</summary>
public sealed class AbilitySequenceFactory(Container diContainer)
{
    public SceneObject SpawnAbilitySequence(CombatCharacterInstance owner, QueueSegmentVisual visuals, SceneObject abilitySequenceGO) =>
        diContainer.SpawnLogic(abilitySequenceGO, container =>
        {
            container.Bind<CombatCharacterInstance>().ToInstance(owner);
            container.Bind<QueueSegmentVisual>().ToInstance(visuals);
        });
}

/// <summary>Binds the equipment that an ability comes from, for the ability's logic.</summary>
public sealed class AbilityLogicInstaller(CombatEquipmentInstance combatEquipmentInstance) : Installer
{
    public override void InstallBindings() => Container.Bind<CombatEquipmentInstance>().ToInstance(combatEquipmentInstance);
}
