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
/// Null unless the code is valid. The caller resolves it once the reward is granted, which marks the code as used; rejecting it leaves the code
/// unused.
/// </param>
public sealed record CodeRedeemValidateResult(
    string Code, RedeemCodeState State, RedeemCodeType CodeType = RedeemCodeType.Unknown, string? RewardString = null, string? ProductSKU = null,
    Deferred? RewardGrantedPromise = null);
