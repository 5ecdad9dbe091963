/*
 * Checks the two-step redemption of a code against a scripted server. The first request asks about
 * the code; resolving the promise of a granted reward sends the second, which redeems it. The
 * service stays busy from the first request to the last answer.
 */
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public class CodeRedeemTests
{
    readonly ScriptedMethod server = new();
    readonly CodeRedeem service;

    public CodeRedeemTests() => service = new(server, "Vell");

    [Fact]
    public void A_code_is_redeemed_on_the_server_only_after_its_reward_was_granted()
    {
        // The first call only asks whether the code is valid.
        var result = service.RedeemCode("STAR2345");
        // A second code fails at once while the first is open and sends nothing, so calls 0 and 1
        // both belong to STAR2345.
        Assert.IsType<CodeRedeem.CodeRedeemBusyException>(service.RedeemCode("STAR").Error);
        server.Respond(call: 0, """{ "status": "ok", "code_type": "single", "reward": "gems" }""");
        Assert.Equal(RedeemCodeState.SuccessfullyRedeemed, result.Result.State);
        Assert.Equal(RedeemCodeType.SingleUse, result.Result.CodeType);
        Assert.Equal("gems", result.Result.RewardString);
        Assert.True(service.IsBusy);
        Assert.Single(server.Payloads);

        result.Result.RewardGrantedPromise!.Resolve();
        Assert.Equal("""{"action":"REDEEM","product_name":"Vell","redeem_code":"STAR2345"}""", server.Payloads[1]);
        server.Respond(call: 1, "{}");
        Assert.False(service.IsBusy);
    }

    // The server isn't asked about a code with a lower-case letter.
    [Theory]
    [InlineData("STAr", null, RedeemCodeState.Invalid)]
    [InlineData("STAR", "{}", RedeemCodeState.Invalid)]
    [InlineData("STAR", """{ "status": "used" }""", RedeemCodeState.AlreadyUsedRemotely)]
    [InlineData("STAR", """{ "status": "ok" }""", RedeemCodeState.Invalid)]
    public void An_invalid_or_used_code_grants_no_reward(string code, string? response, RedeemCodeState state)
    {
        var result = service.RedeemCode(code);
        // Without a response the result must be there already. An ok status without a code type
        // and a reward counts as invalid.
        if (response != null) server.Respond(call: 0, response);

        Assert.Equal(state, result.Result.State);
        Assert.Null(result.Result.RewardGrantedPromise);
        Assert.False(service.IsBusy);
    }
}
