using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

// Not used by the game: all types in this file.

/// <summary>The codes that this player has used.</summary>
public interface ILocallyUsedCodesProvider
{
    bool HasCodeBeenUsedLocally(string code);
    void SaveCodeAsUsed(string code);
}

/// <summary>Provides the URL of the code server for the remote method that <see cref="CodeRedeem"/> uses.</summary>
public interface ICodeRedeemEndPointProvider
{
    string CodeRedeemEndPoint { get; }
}

/// <summary>
/// Redeems codes with a separate server, one at a time. The server says what a code is worth, the caller grants the reward, and only then is the
/// code marked as used.
/// </summary>
public sealed class CodeRedeem
{
    public sealed class CodeRedeemBusyException() : Exception("Another code is being redeemed");

    readonly IRemoteMethod remoteMethod;
    readonly string productName;
    readonly ILocallyUsedCodesProvider? usedCodes;

    /// <summary>Contains a lens for each unfinished step. While there are any, other codes are refused.</summary>
    readonly BooleanLensManager busyLenses = new();
    readonly DiscernibleStruct<bool> busy = new(false);

    public CodeRedeem(IRemoteMethod remoteMethod, string productName, [InjectOptional] ILocallyUsedCodesProvider? usedCodes = null)
    {
        (this.remoteMethod, this.productName, this.usedCodes) = (remoteMethod, productName, usedCodes);
        busyLenses.OnLensesChanged += () => busy.UpdateValue(IsBusy);
        busy.OnValueChanged += () => Snitch.Log($"Code Redeem Busy: {IsBusy}");
    }

    public static string CharacterWhitelist => CodeRedeemUtil.StandardCharacterWhiteList;
    public bool IsBusy => busyLenses.AnyLensesExist();
    public IDiscernibleValue<bool> BusyDiscernible => busy;

    public IPromise<CodeRedeemValidateResult> RedeemCode(string code)
    {
        var result = new Deferred<CodeRedeemValidateResult>();
        if (IsBusy) result.Reject(new CodeRedeemBusyException());
        else if (code.AsSpan().ContainsAnyExcept(CharacterWhitelist)) result.Resolve(new(code, RedeemCodeState.Invalid));
        else if (usedCodes?.HasCodeBeenUsedLocally(code) == true) result.Resolve(new(code, RedeemCodeState.AlreadyUsedByLocalPlayer));
        else
        {
            var lens = busyLenses.CreateLens();
            CallServer("VALIDATE", code).Done(response =>
            {
                // Finished only after ParseResponse, which creates a lens for the reward if the code is valid: IsBusy must not become false in between.
                var validateResult = response.Error == RemoteMethodError.None ? ParseResponse(code, response.ResultContainer) : null;
                lens.Finish();
                if (validateResult != null) result.Resolve(validateResult);
                else result.Reject(response.InternalException);
            });
        }
        return result;
    }

    CodeRedeemValidateResult ParseResponse(string code, IDataContainer response)
    {
        string status = response.GetStringValue("status", "INVALID").ToUpperInvariant();
        if (status == "INVALID") return new(code, RedeemCodeState.Invalid);
        var type = response.GetStringValue("code_type", "").ToUpperInvariant() switch
        {
            "SINGLE" => RedeemCodeType.SingleUse,
            "SHARED" => RedeemCodeType.Shared,
            _ => RedeemCodeType.Unknown,
        };
        if (status == "USED") return new(code, RedeemCodeState.AlreadyUsedRemotely, type);
        return response.TryGetStringValue("reward", out string? reward)
            ? new(code, RedeemCodeState.SuccessfullyRedeemed, type, reward, response.GetStringValue("sku"), WaitForReward(code))
            : new(code, RedeemCodeState.Invalid, type);
    }

    /// <summary>Returns the promise that the caller resolves once it has granted the reward, or rejects if that fails.</summary>
    Deferred WaitForReward(string code)
    {
        var lens = busyLenses.CreateLens();
        var rewardGranted = new Deferred();
        rewardGranted.Fail(_ => lens.Finish()).Done(() =>
        {
            usedCodes?.SaveCodeAsUsed(code);
            CallServer("REDEEM", code).Always(lens.Finish);
        });
        return rewardGranted;
    }

    IPromise<RemoteMethodResponse> CallServer(string action, string code) => remoteMethod.Invoke(
        new Dictionary<string, object?> { ["action"] = action, ["product_name"] = productName, ["redeem_code"] = code }).ResponsePromise;
}
