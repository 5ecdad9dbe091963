namespace Vell.Game.Profile;

public enum CodeRedeemOutcome
{
    RequestFailed,
    InvalidCode,
    CodeAlreadyUsed,
    FailedToGrantRewards,
    SuccessfullyClaimed,
}

/// <param name="Response">Contains the rewards of the code. Null if there are none.</param>
public sealed record CodeRedeemResult(string Code, CodeRedeemOutcome Outcome, GameProfileModificationResponse? Response = null);
