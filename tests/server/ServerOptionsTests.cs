/*
 * Checks which setting names the server reports as unknown, and that the error for an unreadable
 * value begins with the name of its setting.
 */
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.Configuration.CommandLine;

namespace Vell.Server.Tests;

public class ServerOptionsTests
{
    [Theory]
    [InlineData("--DataFoldr=players", "DataFoldr")]
    [InlineData("--Certificates:Default:Path=cert.pem", "Certificates")]
    // Upper and lower case don't matter.
    [InlineData("--datafolder=players", null)]
    [InlineData("--Codes:SUMMER24:PremiumCurrency=50", null)]
    // Read by .NET itself.
    [InlineData("--Kestrel:Certificates:Default:Path=cert.pem", null)]
    [InlineData("--Environment=Development", null)]
    public void Only_settings_that_neither_the_server_nor_dotnet_reads_are_unknown(string argument, string? expectedName)
    {
        var source = new CommandLineConfigurationProvider([argument]);
        // A provider has no settings until it is loaded, and without them the cases that expect
        // null would prove nothing.
        source.Load();

        // Gives null when nothing is unknown and throws when there is more than one name, so a
        // setting reported twice fails, too.
        Assert.Equal(expectedName, ServerOptions.FindUnknown(source).SingleOrDefault());
    }

    [Fact]
    public void The_error_for_an_invalid_value_names_its_setting()
    {
        // An empty list in a file is read as an empty text.
        var settings = new ConfigurationBuilder().AddInMemoryCollection([new("Codes", ""), new("MostThings", "many")]).Build();

        // The empty Codes must be accepted, because an error about it wouldn't start with this
        // name.
        Assert.StartsWith("MostThings ", Assert.Throws<InvalidOperationException>(() => ServerOptions.Read(settings)).Message);
    }
}
