using System.Data.Common;
using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Vell.Engine;
using Vell.Server;

string? address = null;
try
{
    // The next one would be taken for it.
    foreach (var (option, value) in args.Zip(args.Skip(1).Append("--")))
        if (option.StartsWith("--") && !option.Contains('=') && value.StartsWith("--")) throw new FormatException($"{option} needs a value");
    // Otherwise it watches its settings with every folder below the one where it is started: for a service that is the whole disk, and takes a minute.
    var builder = WebApplication.CreateSlimBuilder(["--hostBuilder:reloadConfigOnChange=false", .. args]);
    builder.WebHost.UseKestrelHttpsConfiguration();
    builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
    // What keeps the server from starting is said below, in one line.
    builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical);
    var options = ServerOptions.Read(builder.Configuration);
    address = options.Address;
    if (Device.GetWriteError(options.DataFolder) is { } fault) throw new IOException($"Nothing can be stored in {options.DataFolder}: {fault}");
    builder.WebHost.UseUrls(address).ConfigureKestrel(kestrel => kestrel.Limits.MaxRequestBodySize = options.LongestRequest);
    await using var app = builder.Build();
    using var server = await GameServer.Open(options, TimeProvider.System, app.Services.GetRequiredService<ILogger<GameServer>>());
    server.AddTo(app);
    // A mistyped option counts as none, and the server would begin anew in the usual place.
    app.Logger.LogInformation("What players own is stored in {Folder}", Path.GetFullPath(options.DataFolder));
    await app.RunAsync();
    return 0;
}
catch (SocketException error)
{
    Console.Error.WriteLine($"Can't listen at {address}: {error.Message}");
    return 1;
}
catch (InvalidDataException error)
{
    // Which file, and what is wrong in it.
    Console.Error.WriteLine($"{error.Message} {error.GetBaseException().Message}");
    return 1;
}
catch (OperationCanceledException)
{
    // Stopped before it was ready.
    return 0;
}
catch (Exception error) when (error is CryptographicException or NotSupportedException)
{
    // A wrong password, a damaged file, or no key.
    Console.Error.WriteLine($"The certificate can't be used: {error.Message}");
    return 1;
}
catch (Exception error) when (error is InvalidOperationException or ArgumentException or FormatException or IOException or UnauthorizedAccessException or DbException or AuthoringException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
