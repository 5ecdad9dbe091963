using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>An element of the shop's list (an entry or a section) that can be shown and hidden with an animation.</summary>
public interface IShopPurchasableButton
{
    UIRect LayoutRect { get; }

    /// <summary>Resolves when the element is fully visible.</summary>
    IPromise ShowSelf(bool immediate = false);
    IPromise HideSelf();

    /// <summary>Returns the element to its pool or destroys it.</summary>
    void Finish();
}
