using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Tests.Online;

public class EndpointTests
{
    readonly VellOnlineEndpointCollection endpoints = new(new(new("https://vell.example"), ""));

    [Fact]
    public void Every_environment_is_found_by_kind_name_and_source()
    {
        Assert.Equal(["stg", "prd"], endpoints.GetEndpoints(EndpointType.Live).Select(endpoint => endpoint.Abbreviation));
        Assert.Equal(endpoints.ProductionEndpoint, endpoints.GetEndpointForAbbreviation("prd"));
        Assert.Null(endpoints.GetEndpointForAbbreviation("PRD"));
        Assert.Equal(endpoints.ProductionEndpoint, endpoints.GetEndpoint((VellOnlineEndpointSource)9));
        Assert.Equal("https://vell.example/api1/updateprofile/", endpoints.SandboxEndpoint.APIGatewayResources.UpdateProfileURL);
    }

    [Theory]
    [InlineData("http://vell.example")]
    [InlineData("file:///tmp")]
    public void A_server_elsewhere_is_reached_over_an_encrypted_line_or_not_at_all(string address) =>
        Assert.Throws<InvalidOperationException>(() => new VellOnlineEndpointCollection(new(new(address), "")));
}
