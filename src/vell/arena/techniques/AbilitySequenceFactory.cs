namespace Vell.Arena;

/// <summary>Copies the logic of an ability for its owner.</summary>
public sealed class AbilitySequenceFactory(Container diContainer)
{
    public SceneObject SpawnAbilitySequence(CombatCharacterInstance owner, QueueSegmentVisual visuals, SceneObject abilitySequenceGO) =>
        diContainer.SpawnLogic(abilitySequenceGO, own =>
        {
            own.Bind<CombatCharacterInstance>().ToInstance(owner);
            own.Bind<QueueSegmentVisual>().ToInstance(visuals);
        });
}

/// <summary>Lets the logic of an ability know the equipment that it comes from.</summary>
public sealed class AbilityLogicInstaller(CombatEquipmentInstance combatEquipmentInstance) : Installer
{
    public override void InstallBindings() => Container.Bind<CombatEquipmentInstance>().ToInstance(combatEquipmentInstance);
}
