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
        var result = service.RedeemCode("STAR2345");
        Assert.IsType<CodeRedeem.CodeRedeemBusyException>(service.RedeemCode("STAR").Error);
        server.Answer(0, """{ "status": "ok", "code_type": "single", "reward": "gems" }""");
        Assert.Equal((RedeemCodeState.SuccessfullyRedeemed, RedeemCodeType.SingleUse, "gems", true),
            (result.Result.State, result.Result.CodeType, result.Result.RewardString, service.IsBusy));
        Assert.Single(server.Payloads);

        result.Result.RewardGrantedPromise!.Resolve();
        Assert.Equal("""{"action":"REDEEM","product_name":"Vell","redeem_code":"STAR2345"}""", server.Payloads[1]);
        server.Answer(1, "{}");
        Assert.False(service.IsBusy);
    }

    [Theory]
    [InlineData("STAr", null, RedeemCodeState.Invalid)]
    [InlineData("STAR", "{}", RedeemCodeState.Invalid)]
    [InlineData("STAR", """{ "status": "used" }""", RedeemCodeState.AlreadyUsedRemotely)]
    [InlineData("STAR", """{ "status": "ok" }""", RedeemCodeState.Invalid)]
    public void An_invalid_or_used_code_grants_no_reward(string code, string? answer, RedeemCodeState state)
    {
        var result = service.RedeemCode(code);
        if (answer != null) server.Answer(0, answer);

        Assert.Equal((state, null, false), (result.Result.State, result.Result.RewardGrantedPromise, service.IsBusy));
    }
}
