namespace Vell.Game.Model;

/// <summary>A boost: an ability that a hero brings into battle.</summary>
public interface ICharacterAbilityBase : IEquipmentBase
{
    /// <summary>The template of the boost's logic in battle.</summary>
    IWeakAssetReference LaunchLogicTemplateWeakAssetReference { get; }
    int EnergyCost { get; }
    IReadOnlyList<BoostProperty> Properties { get; }
}
