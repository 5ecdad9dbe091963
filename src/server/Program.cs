using System.Data.Common;
using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Vell.Engine;
using Vell.Server;

if (args.Any(static argument => argument is "--help" or "-h"))
{
    Console.WriteLine(ServerOptions.Usage);
    return 0;
}

string? address = null;
try
{
    // Without this check, the next option would be taken for the missing value.
    foreach (var (option, value) in args.Zip(args.Skip(1).Append("--")))
        if (option.StartsWith("--") && !option.Contains('=') && value.StartsWith("--")) throw new FormatException($"{option} needs a value");
    // Without this argument, the host watches its settings file and every folder below the working directory. For a service, that is the whole disk and takes a minute.
    var builder = WebApplication.CreateSlimBuilder(["--hostBuilder:reloadConfigOnChange=false", .. args]);
    builder.WebHost.UseKestrelHttpsConfiguration();
    builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
    // Startup errors are printed below instead, in one line.
    builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical);
    var options = ServerOptions.Read(builder.Configuration);
    address = options.Address;
    if (Device.GetWriteError(options.DataFolder) is { } writeError) throw new IOException($"Nothing can be stored in {options.DataFolder}: {writeError}");
    builder.WebHost.UseUrls(address).ConfigureKestrel(kestrel => kestrel.Limits.MaxRequestBodySize = options.LongestRequest);
    await using var app = builder.Build();
    using var server = await GameServer.Open(options, TimeProvider.System, app.Services.GetRequiredService<ILogger<GameServer>>());
    server.AddTo(app);
    // Logged because mistyped options are ignored, so that the server may have started with an empty database in the default folder.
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
    // Prints which file is invalid and what is wrong in it.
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
