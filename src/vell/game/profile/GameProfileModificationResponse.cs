using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The server's response to one change of the profile, or the reason why there is none.</summary>
/// <param name="statusCode">A <see cref="ProfileStatusCode"/>, or the code of a failure on the way to the server.</param>
public sealed class GameProfileModificationResponse(int statusCode, ProfileItemCollection<IGameProfileModResponseItem> items)
{
    public GameProfileModificationResponse(int statusCode) : this(statusCode, new()) { }

    public GameProfileModificationResponse(ProfileItemCollection<IGameProfileModResponseItem> items)
        : this((int)ProfileStatusCode.Success, items) { }

    public ProfileItemCollection<IGameProfileModResponseItem> Items => items;
    public int StatusCode => statusCode;

    /// <summary>Returns the amount that was added minus the amount that was removed.</summary>
    public int GetCurrencyDelta(CurrencyType currencyType) => ProfileItemCurrency.SumDeltas(Items.EnumerateAll(), currencyType);
}
