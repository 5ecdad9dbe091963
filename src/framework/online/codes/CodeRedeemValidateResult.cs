using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Online;

public enum RedeemCodeState
{
    Unknown,
    Invalid,
    AlreadyUsedByLocalPlayer,
    AlreadyUsedRemotely,
    SuccessfullyRedeemed,
}

public enum RedeemCodeType
{
    Unknown,
    SingleUse,
    Shared,
}

/// <summary>Not used by the game.</summary>
/// <param name="State"><see cref="RedeemCodeState.SuccessfullyRedeemed"/> if the code is valid, even though the caller still has to grant the reward.</param>
/// <param name="RewardString">What the code is worth, as the code server names it. Null unless the code is valid.</param>
/// <param name="RewardGrantedPromise">
/// Null unless the code is valid. The caller resolves it once the reward is granted, which marks the code as used; rejecting it leaves the code
/// unused.
/// </param>
public sealed record CodeRedeemValidateResult(
    string Code, RedeemCodeState State, RedeemCodeType CodeType = RedeemCodeType.Unknown, string? RewardString = null, string? ProductSKU = null,
    Deferred? RewardGrantedPromise = null);
