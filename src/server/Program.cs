using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.Configuration.CommandLine;
using Microsoft.Extensions.Configuration.Json;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using SQLitePCL;
using Vell.Engine;
using Vell.Server;

if (args.Any(static argument => argument is "--help" or "-h"))
{
    Console.WriteLine(ServerOptions.Usage);
    return 0;
}

string? address = null, dataFolder = null;
try
{
    // .NET would ignore an argument without a name, and take the next option for a missing value.
    for (int i = 0; i < args.Length; i++)
    {
        string option = args[i];
        // systemd passes a variable that isn't set as an empty argument.
        if (option == "" || option.Contains('=')) continue;
        // .NET also accepts "/name". An argument with more slashes is a path.
        if (!option.StartsWith("--") && option.LastIndexOf('/') != 0) throw new FormatException($"Unknown argument '{option}': options begin with --");
        if (++i == args.Length || args[i].StartsWith("--")) throw new FormatException($"{option} needs a value");
    }
    // Without this argument, the host watches its settings file and every folder below the working directory. For a service, that is the whole disk and takes a minute.
    var builder = WebApplication.CreateSlimBuilder(["--hostBuilder:reloadConfigOnChange=false", .. args]);
    builder.WebHost.UseKestrelHttpsConfiguration();
    builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
    // Startup errors are printed below instead, in one line.
    builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical);
    // Environment variables aren't checked, because most belong to other programs. Unknown names in files only cause a warning, because they may be remarks.
    var sources = ((IConfigurationRoot)builder.Configuration).Providers.ToList();
    if (sources.OfType<CommandLineConfigurationProvider>().SelectMany(ServerOptions.FindUnknown).FirstOrDefault() is { } unknownOption)
        throw new FormatException($"Unknown option --{unknownOption}: see --help");
    var files = sources.OfType<JsonConfigurationProvider>().Where(static file => file.Source.FileProvider!.GetFileInfo(file.Source.Path!).Exists).ToList();
    // Names such as "$schema" and "//" are meant for editors and readers.
    var unknownSettings = files.SelectMany(ServerOptions.FindUnknown, static (file, name) => (File: file.Source.Path, Name: name)).Where(static setting => char.IsLetter(setting.Name[0])).ToList();
    var options = ServerOptions.Read(builder.Configuration);
    // Only a shell replaces "~", and not in every position. Here, it would create a folder named "~".
    if (options.DataFolder is null or "" || options.DataFolder is "~" or ['~', '/', ..] && !Directory.Exists(options.DataFolder))
        throw new FormatException($"{nameof(options.DataFolder)} must be a path such as /var/lib/vell, not '{options.DataFolder}'");
    dataFolder = options.DataFolder = Path.GetFullPath(options.DataFolder);
    if (Device.GetWriteError(dataFolder) is { } writeError) throw new IOException($"Nothing can be stored in {dataFolder}: {writeError}");
    builder.WebHost.UseUrls(options.Address).ConfigureKestrel(kestrel => kestrel.Limits.MaxRequestBodySize = options.LongestRequest);
    await using var app = builder.Build();
    if (files.Count == 0) app.Logger.LogInformation("There is no appsettings.json in {Folder}, the current folder", builder.Environment.ContentRootPath);
    foreach (var (file, name) in unknownSettings) app.Logger.LogWarning("Unknown setting {Name} in {File} is ignored", name, file);
    using var server = await GameServer.Open(options, TimeProvider.System, app.Services.GetRequiredService<ILogger<GameServer>>());
    server.AddTo(app);
    // Shows if the server has started with an empty database in the wrong folder, for example because an environment variable is mistyped.
    app.Logger.LogInformation("The players' data is stored in {Folder} (accounts: {Count})", dataFolder, server.CountAccounts());
    address = options.Address;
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
    var cause = error.GetBaseException();
    string reason = cause is JsonException syntaxError ? JsonSyntaxErrors.Describe(syntaxError) : cause.Message;
    string advice = reason.Contains("after a single JSON value") ? ". All settings must be inside the same braces" : "";
    Console.Error.WriteLine($"{error.Message.TrimEnd('.')}: {reason}{advice}");
    return 1;
}
catch (OperationCanceledException)
{
    // The server was stopped before it was ready.
    return 0;
}
catch (SqliteException error)
{
    string hint = error.SqliteErrorCode is raw.SQLITE_CANTOPEN or raw.SQLITE_READONLY ? " Do its files belong to another user?" : "";
    Console.Error.WriteLine($"The database in {dataFolder} can't be opened: {error.Message}{hint}");
    return 1;
}
catch (Exception error) when (address != null && error is FileNotFoundException or CryptographicException or NotSupportedException or InvalidOperationException or ArgumentException or FormatException)
{
    // The address itself was checked before.
    Console.Error.WriteLine($"Can't listen at {address}: {error.Message.Split('\n')[0]}\n"
        + "Check the certificate in Kestrel:Certificates:Default, which needs a Path, a KeyPath, and a Password if the key is encrypted");
    return 1;
}
catch (Exception error) when (error is InvalidOperationException or ArgumentException or FormatException or NotSupportedException or CryptographicException
    or IOException or UnauthorizedAccessException or AuthoringException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
