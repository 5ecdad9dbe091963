using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Model;

public enum XpBoosterType
{
    Small,
    Medium,
    Large,
}

/// <summary>The id of an item type, with the enum value that it stands for.</summary>
public readonly struct ItemTypeSelectorInfo<T>(string id, T typeSelection)
{
    public readonly string Id = id;
    public readonly T TypeSelection = typeSelection;
}

/// <summary>A set of callbacks, one for each kind of item type. Not used by the game.</summary>
public sealed class ItemTypeSelector<T>(Func<ItemTypeSelectorInfo<XpBoosterType>, T> xpBoosterTypeSelector)
{
    public readonly Func<ItemTypeSelectorInfo<XpBoosterType>, T> XpBoosterTypeSelector = xpBoosterTypeSelector;
}

/// <summary>Helpers for items that have a type id instead of a base definition. So far, these are only XP boosters.</summary>
public static class ItemTypeUtility
{
    public static readonly ItemTypeEnumerable AllItemTypes = new([.. GetXpBoosterTypes()]);

    public readonly struct ItemTypeEnumerable(ItemTypeSelectorInfo<XpBoosterType>[] xpBoosterTypes)
    {
        public readonly ItemTypeSelectorInfo<XpBoosterType>[] XpBoosterTypes = xpBoosterTypes;
    }

    public static string GetIdForXpBoosterType(XpBoosterType type) => $"XpBoosterType_{type}";

    public static IEnumerable<ItemTypeSelectorInfo<XpBoosterType>> GetXpBoosterTypes() =>
        Enum.GetValues<XpBoosterType>().Select(type => new ItemTypeSelectorInfo<XpBoosterType>(GetIdForXpBoosterType(type), type));

    public static ItemTypeEnumerable GetAllItemTypes() => AllItemTypes;

    /// <summary>Passes the item type with this id to the selector and returns its result. False if the id is unknown or there is no selector.</summary>
    public static bool SelectForItemTypeId<T>(string itemTypeId, [MaybeNullWhen(false)] out T result,
        Func<ItemTypeSelectorInfo<XpBoosterType>, T>? xpBoosterTypeSelector)
    {
        result = default;
        if (xpBoosterTypeSelector == null) return false;
        foreach (var info in AllItemTypes.XpBoosterTypes)
        {
            if (info.Id != itemTypeId) continue;
            result = xpBoosterTypeSelector(info);
            return true;
        }
        return false;
    }

    public static bool SelectForItemTypeId(string itemTypeId, Action<ItemTypeSelectorInfo<XpBoosterType>>? xpBoosterTypeSelector)
    {
        if (xpBoosterTypeSelector == null) return false;
        return SelectForItemTypeId(itemTypeId, out bool _, info =>
        {
            xpBoosterTypeSelector(info);
            return true;
        });
    }
}
