using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>What became of a code. Its gifts are items of their own in the same answer.</summary>
public sealed class ProfileResponseItemRedeemCode : IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    const string Single = "SINGLE", Multi = "MULTI";

    string state = "INVALID", type = Single;

    public string Code { get; private set; } = "";
    public RedeemCodeState CodeState { get; private set; }
    public RedeemCodeType CodeType { get; private set; }

    /// <summary>The product that the code stands for; may be empty.</summary>
    public string AssociatedSKU { get; private set; } = "";

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        if (!dcItem.TryGetStringValue("code", out string? code) || !dcItem.TryGetStringValue("state", out string? received)) return false;
        (Code, state) = (code, received.ToUpperInvariant());
        CodeState = state switch
        {
            "INVALID" => RedeemCodeState.Invalid,
            "USED" => RedeemCodeState.AlreadyUsedRemotely,
            "REDEEMED" => RedeemCodeState.SuccessfullyRedeemed,
            _ => RedeemCodeState.Unknown,
        };
        if (CodeState == RedeemCodeState.Unknown) Snitch.LogError("Code Redeem Validation Response unrecognized code state: " + received);
        if (CodeState == RedeemCodeState.SuccessfullyRedeemed) ReadProduct(dcItem);
        return CodeState != RedeemCodeState.Unknown;
    }

    public void ApplyLocalChanges() { }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var created = creator.CreateAnalyticsEventContainer(EconItemType.RedeemedCode);
        created.SetParam(EconParams.CodeRedeem.Code, Code);
        created.SetParam(EconParams.CodeRedeem.CodeType, type);
        created.SetParam(EconParams.CodeRedeem.ProductSKU, AssociatedSKU);
        created.SetParam(EconParams.CodeRedeem.Outcome, state);
        return created;
    }

    void ReadProduct(IDataContainer dcItem)
    {
        AssociatedSKU = dcItem.GetStringValue("sku", "");
        if (!dcItem.TryGetStringValue("type", out string? received)) return;
        switch (received.ToUpperInvariant())
        {
            case Single:
                CodeType = RedeemCodeType.SingleUse;
                break;
            case Multi:
                (CodeType, type) = (RedeemCodeType.Shared, Multi);
                break;
            default:
                Snitch.LogError("Unknown code type: " + received);
                break;
        }
    }
}
