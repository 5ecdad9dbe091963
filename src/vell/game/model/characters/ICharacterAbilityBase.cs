namespace Vell.Game.Model;

/// <summary>An ability that a hero brings into battle.</summary>
public interface ICharacterAbilityBase : IEquipmentBase
{
    IWeakAssetReference LaunchLogicTemplateWeakAssetReference { get; }
    int EnergyCost { get; }
    IReadOnlyList<BoostProperty> Properties { get; }
}
