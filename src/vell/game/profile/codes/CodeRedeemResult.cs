namespace Vell.Game.Profile;

public enum CodeRedeemOutcome
{
    RequestFailed,
    InvalidCode,
    CodeAlreadyUsed,
    FailedToGrantRewards,
    SuccessfullyClaimed,
}

/// <param name="Response">What the code gave; null when it gave nothing.</param>
public sealed record CodeRedeemResult(string Code, CodeRedeemOutcome Outcome, GameProfileModificationResponse? Response = null);
