namespace Vell.Arena;

/// <summary>Adds a named property of the logic's boost to a vault, which is a number that the logic stores. Another operation than addition can be authored.</summary>
public sealed class ResponderDepositNamedPropertyInVault : VaultOperationResponder
{
    [InjectOptional] readonly List<NamedEquipmentProperty>? props;

    [Authored] public string PropertyId = "";
    [Authored] public double scale = 1;

    public override void DispatchEvent(IVantrelWrapper? extras)
    {
        int index = props?.FindIndex(property => property.Identifier == PropertyId) ?? -1;
        if (index < 0) Snitch.LogError($"Could not find named property with id '{PropertyId}'");
        else Apply((decimal)(scale * props![index].Power));
    }
}
