using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Redeems the codes that players type. What a code gives only the server knows.</summary>
public sealed class GameCodeRedeemInterface(GameProfileRequestFactory requestFactory, IProfileRequestSender profileInterface)
{
    /// <summary>What a code looks like.</summary>
    public static StandardLocalRedeemCodeValidator Codes { get; } = new(8, 16, CodeRedeemUtil.StandardCharacterWhiteList);

    public int MinCodeLength => Codes.MinCodeLength;
    public int MaxCodeLength => Codes.MaxCodeLength;
    public string CharacterWhiteList => Codes.CharacterWhiteList;

    /// <summary>What can't be a code is answered at once.</summary>
    public IPromise<CodeRedeemResult> RedeemCode(string code)
    {
        if (!Codes.IsCodeValid(code)) return new Deferred<CodeRedeemResult>().Resolve(new(code, CodeRedeemOutcome.InvalidCode));
        var request = requestFactory.Create(ProfileModificationReason.CodeRedeem);
        request.AddItem(new ProfileRequestItemRedeemCode(code));
        return profileInterface.SendCustomRequest(request).Then(response => Read(code, response));
    }

    static Deferred<CodeRedeemResult> Read(string code, GameProfileModificationResponse response)
    {
        var result = new Deferred<CodeRedeemResult>();
        if (!response.Items.TryGetFirst<ProfileResponseItemRedeemCode>(out var item))
        {
            const string missing = "Code Redeem Validation Response contains no 'validate code' item!";
            Snitch.LogError(missing);
            result.Reject(new(missing));
            return result;
        }
        result.Resolve(item.CodeState switch
        {
            RedeemCodeState.SuccessfullyRedeemed => new(code, CodeRedeemOutcome.SuccessfullyClaimed, response),
            RedeemCodeState.AlreadyUsedByLocalPlayer or RedeemCodeState.AlreadyUsedRemotely => new(code, CodeRedeemOutcome.CodeAlreadyUsed),
            _ => new(code, CodeRedeemOutcome.InvalidCode),
        });
        return result;
    }
}
