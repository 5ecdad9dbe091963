using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>One change of the player's profile: a reason and what is to change. It is sent once.</summary>
public sealed class GameProfileModificationRequest(ProfileModificationReason reason)
{
    public ProfileModificationReason Reason => reason;
    public ProfileItemCollection<IGameProfileModRequestItem> Items { get; } = new();

    /// <summary>An invalid item is left out, with a warning.</summary>
    public void AddItem(IGameProfileModRequestItem item)
    {
        if (item.IsValid) Items.AddItem(item);
        else Snitch.LogWarning("Tried to add invalid request item: " + item);
    }

    /// <summary>Gives or takes.</summary>
    public void AddCurrencyDelta(CurrencyType currencyType, int deltaAmount)
    {
        if (deltaAmount > 0) AddItem(new ProfileRequestItemAddCurrency(currencyType, deltaAmount));
        if (deltaAmount < 0) AddItem(new ProfileRequestItemRemoveCurrency(currencyType, deltaAmount));
    }

    public int GetCurrencyDelta(CurrencyType currencyType) =>
        Items.EnumerateAll().OfType<ProfileItemCurrency>().Where(item => item.CurrencyType == currencyType).Sum(item => item.DeltaAmount);

    public void SerializeRequestItemsInto(IMutableDataContainer container)
    {
        foreach (var item in Items.EnumerateAll()) item.SerializeIntoRootContainer(container);
    }
}
