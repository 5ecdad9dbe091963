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

/// <param name="RewardGrantedPromise">
/// Only for a good code, which is spent once the caller resolves it. Rejecting it leaves the code as it was.
/// </param>
public sealed record CodeRedeemValidateResult(
    string Code, RedeemCodeState State, RedeemCodeType CodeType = RedeemCodeType.Unknown, string? RewardString = null, string? ProductSKU = null,
    Deferred? RewardGrantedPromise = null);
