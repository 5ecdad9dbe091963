using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.Logging;
using Vell.Server;

var builder = WebApplication.CreateSlimBuilder(args);
builder.WebHost.UseKestrelHttpsConfiguration();
builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
var options = builder.Configuration.Get<ServerOptions>() ?? new();
try
{
    await GameServer.Build(builder, options, TimeProvider.System).RunAsync();
    return 0;
}
catch (Exception error) when (error is InvalidOperationException or ArgumentException or IOException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
