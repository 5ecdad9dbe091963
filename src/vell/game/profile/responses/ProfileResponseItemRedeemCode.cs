/*
 * Turns the server's verdict on a redeemed code into enum values and an analytics event.
 * TryParseFrom keeps the verdict twice, as CodeState and as the server's upper-case name, and
 * calls ReadProduct only after a successful redemption. The local profile isn't changed here, so
 * the event is built from the parsed fields alone.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>The result of redeeming a code. Its rewards are separate items of the same response.</summary>
public sealed class ProfileResponseItemRedeemCode : IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    const string Single = "SINGLE", Multi = "MULTI";

    // The server's names, for analytics.
    string state = "INVALID", type = Single;

    public string Code { get; private set; } = "";
    public RedeemCodeState CodeState { get; private set; }
    public RedeemCodeType CodeType { get; private set; }

    /// <summary>The product that belongs to the code. May be empty.</summary>
    public string AssociatedSKU { get; private set; } = "";

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        if (!container.TryGetStringValue("code", out string? code) || !container.TryGetStringValue("state", out string? stateName)) return false;
        (Code, state) = (code, stateName.ToUpperInvariant());
        // The name is already in upper case, so "used" and "USED" both give AlreadyUsedRemotely. A
        // name that isn't listed gives Unknown.
        CodeState = state switch
        {
            "INVALID" => RedeemCodeState.Invalid,
            "USED" => RedeemCodeState.AlreadyUsedRemotely,
            "REDEEMED" => RedeemCodeState.SuccessfullyRedeemed,
            _ => RedeemCodeState.Unknown,
        };
        if (CodeState == RedeemCodeState.Unknown) Snitch.LogError("Code Redeem Validation Response unrecognized code state: " + stateName);
        if (CodeState == RedeemCodeState.SuccessfullyRedeemed) ReadProduct(container);
        // Invalid and already used codes count as parsed, so that the refusal itself can be
        // handled. Only an unrecognized state is a failure.
        return CodeState != RedeemCodeState.Unknown;
    }

    public void ApplyLocalChanges() { }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var analyticsEvent = creator.CreateAnalyticsEventContainer(EconItemType.RedeemedCode);
        analyticsEvent.SetParam(EconParams.CodeRedeem.Code, Code);
        analyticsEvent.SetParam(EconParams.CodeRedeem.CodeType, type);
        analyticsEvent.SetParam(EconParams.CodeRedeem.ProductSKU, AssociatedSKU);
        analyticsEvent.SetParam(EconParams.CodeRedeem.Outcome, state);
        return analyticsEvent;
    }

    void ReadProduct(IDataContainer container)
    {
        AssociatedSKU = container.GetStringValue("sku", "");
        // A missing type is accepted silently, and the SKU read above is kept.
        if (!container.TryGetStringValue("type", out string? typeName)) return;
        switch (typeName.ToUpperInvariant())
        {
            case Single:
                CodeType = RedeemCodeType.SingleUse;
                break;
            // The analytics name starts as SINGLE, so only this case has to change it.
            case Multi:
                (CodeType, type) = (RedeemCodeType.Shared, Multi);
                break;
            default:
                // Logged without failing the parse, because the code has been redeemed anyway.
                // Analytics still gets the initial SINGLE.
                Snitch.LogError("Unknown code type: " + typeName);
                break;
        }
    }
}
