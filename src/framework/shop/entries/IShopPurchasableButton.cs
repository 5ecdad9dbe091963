using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>Something that stands in the shop's list and comes and goes there.</summary>
public interface IShopPurchasableButton
{
    UIRect LayoutRect { get; }

    /// <summary>Resolves when it is there.</summary>
    IPromise ShowSelf(bool immediate = false);
    IPromise HideSelf();

    /// <summary>Gives it back to where it came from.</summary>
    void Finish();
}
