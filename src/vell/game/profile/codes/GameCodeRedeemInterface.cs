/*
 * Checks the format of a code locally, sends it as a profile modification and converts the
 * response to a CodeRedeemResult. An invalid or used code is an outcome of a resolved promise,
 * whereas a response without the expected item rejects it, so callers must handle both.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Redeems codes that players enter. Only the server knows the rewards of a code.</summary>
public sealed class GameCodeRedeemInterface(GameProfileRequestFactory requestFactory, IProfileRequestSender profileInterface)
{
    /// <summary>The valid format of codes.</summary>
    public static StandardLocalRedeemCodeValidator Codes { get; } = new(minCodeLength: 8, maxCodeLength: 16, CodeRedeemUtil.StandardCharacterWhiteList);

    public int MinCodeLength => Codes.MinCodeLength;
    public int MaxCodeLength => Codes.MaxCodeLength;
    public string CharacterWhiteList => Codes.CharacterWhiteList;

    /// <summary>Resolves at once with <see cref="CodeRedeemOutcome.InvalidCode"/> if the format of the code is invalid.</summary>
    public IPromise<CodeRedeemResult> RedeemCode(string code)
    {
        // Spares the server codes that can't be valid: one with 7 characters is below the minimum
        // of 8, so no request is created.
        if (!Codes.IsCodeValid(code)) return new Deferred<CodeRedeemResult>().Resolve(new(code, CodeRedeemOutcome.InvalidCode));
        var request = requestFactory.Create(ProfileModificationReason.CodeRedeem);
        request.AddItem(new ProfileRequestItemRedeemCode(code));
        // ParseResponse runs only if the request succeeds. A rejection skips it and reaches the
        // caller.
        return profileInterface.SendCustomRequest(request).Then(response => ParseResponse(code, response));
    }

    static Deferred<CodeRedeemResult> ParseResponse(string code, GameProfileModificationResponse response)
    {
        var result = new Deferred<CodeRedeemResult>();
        // Without this item, nothing tells whether the code was redeemed, so no outcome can be
        // given.
        if (!response.Items.TryGetFirst<ProfileResponseItemRedeemCode>(out var item))
        {
            const string message = "Code Redeem Validation Response contains no 'validate code' item!";
            Snitch.LogError(message);
            result.Reject(new(message));
            return result;
        }
        // Only a successful claim carries the response, from which the caller reads the rewards.
        // Both states for used codes give one outcome, and any state not listed counts as invalid.
        result.Resolve(item.CodeState switch
        {
            RedeemCodeState.SuccessfullyRedeemed => new(code, CodeRedeemOutcome.SuccessfullyClaimed, response),
            RedeemCodeState.AlreadyUsedByLocalPlayer or RedeemCodeState.AlreadyUsedRemotely => new(code, CodeRedeemOutcome.CodeAlreadyUsed),
            _ => new(code, CodeRedeemOutcome.InvalidCode),
        });
        return result;
    }
}
