/*
 * Checks how server endpoints are looked up and which base addresses are accepted. The lookups
 * share one collection built on an HTTPS address; the refused addresses each get a collection of
 * their own, whose constructor must throw.
 */
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Tests.Online;

public class EndpointTests
{
    const VellOnlineEndpointSource UnknownSource = (VellOnlineEndpointSource)9;

    readonly VellOnlineEndpointCollection endpoints = new(new(new("https://vell.example"), KeyBase: ""));

    [Fact]
    public void Server_endpoints_are_found_by_type_abbreviation_or_source_which_is_production_by_default()
    {
        Assert.Equal(["stg", "prd"], endpoints.GetEndpoints(EndpointType.Live).Select(endpoint => endpoint.Abbreviation));
        Assert.Equal(endpoints.ProductionEndpoint, endpoints.GetEndpointForAbbreviation("prd"));
        // Abbreviations are compared with their case, and an unknown one gives null, unlike an
        // unknown source, which falls back to production.
        Assert.Null(endpoints.GetEndpointForAbbreviation("PRD"));
        Assert.Equal(endpoints.ProductionEndpoint, endpoints.GetEndpoint(UnknownSource));
        Assert.Equal("https://vell.example/api1/updateprofile/", endpoints.SandboxEndpoint.APIGatewayResources.UpdateProfileURL);
    }

    [Theory]
    [InlineData("http://vell.example")]
    [InlineData("file:///tmp")]
    public void The_address_of_a_remote_server_without_HTTPS_is_refused(string address) =>
        Assert.Throws<InvalidOperationException>(() => new VellOnlineEndpointCollection(new(new(address), KeyBase: "")));
}
