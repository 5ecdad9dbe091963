namespace Vell.Arena;

/// <summary>Deposits a value from a named property of the boost that the logic belongs to.</summary>
public sealed class ResponderDepositNamedPropertyInVault : VaultOperationResponder
{
    [InjectOptional] readonly List<NamedEquipmentProperty>? props;

    [Authored] public string PropertyId = "";
    [Authored] public double scale = 1;

    public override void DispatchEvent(IVantrelWrapper? provider)
    {
        int index = props?.FindIndex(property => property.Identifier == PropertyId) ?? -1;
        if (index < 0) Snitch.LogError($"Could not find named property with id '{PropertyId}'");
        else Apply((decimal)(scale * props![index].Power));
    }
}
