namespace Kestra.Vantrel;

/// <summary>A row for small entries.</summary>
public sealed class ShopMinorContentContainer : Component
{
    /// <summary>The row's slots, one for each entry.</summary>
    [Authored] public List<UIRect> ContentContainers = [];

    public sealed class Factory : Factory<ShopMinorContentContainer>;
}
