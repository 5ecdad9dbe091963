using System.ComponentModel;
using System.Reflection;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Configuration;
using Vell.Engine;
using Vell.Framework.Online;
using Vell.Server.Changes;

namespace Vell.Server;

/// <summary>The server's settings. They can be set in a file, in the environment or on the command line.</summary>
public sealed class ServerOptions
{
    const BindingFlags AnyCase = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;

    public const string Usage = $"""
        Vell.Server

          A server on which several devices share the accounts of their players.

          --{nameof(Address)} URL           listen at this address (default: http://127.0.0.1:5080, which only this machine can reach)
          --{nameof(DataFolder)} FOLDER     store everything that players own in FOLDER (default: the folder 'alone' where the game stores its data)
          --{nameof(HasStore)} true         sell products for "real money", which the game's own store never charges
          --{nameof(ForDevelopers)} true    accept free rewards and chosen dates from games with --debug
          --help                  show this text

        All settings can also be in the environment or in an appsettings.json in the current folder.
        The server's README.md explains them, and how to set up certificates and codes: src/server/README.md in the source code.
        """;

    /// <summary>The address to listen on. Port 0 selects a free port.</summary>
    public string Address { get; set; } = "http://127.0.0.1:5080";

    /// <summary>The folder for all of the players' data.</summary>
    public string DataFolder { get; set; } = Path.Combine(Device.UsualDataFolder, "alone");

    /// <summary>
    /// Whether a copy of the database is kept. A damaged database is then renamed and replaced by the copy, or by a new one if there is no intact copy.
    /// If false, the server doesn't start with a damaged database.
    /// </summary>
    public bool SetsDamagedAside { get; set; }

    /// <summary>16 ASCII characters from which the keys for encrypted messages are derived. Must be the same in all games that connect.</summary>
    public string KeyBase { get; set; } = MessageEncrypterDecrypter.DefaultKeyBase;

    /// <summary>The number of hash iterations for secrets. More iterations protect stolen data better, but slow down the start of a session.</summary>
    public int HashRounds { get; set; } = 600_000;

    /// <summary>The codes that players can redeem, with their rewards.</summary>
    public Dictionary<string, RedeemableCode> Codes { get; set; } = [];

    /// <summary>The two-letter country code that is reported to games, or "ZZ" for no country.</summary>
    public string CountryCode { get; set; } = "ZZ";

    /// <summary>The latest version of the game. Players with an older one are notified. Null if no version is out of date.</summary>
    public Version? LatestVersion { get; set; }

    /// <summary>The oldest version of the game that may still be played.</summary>
    public Version? RequiredVersion { get; set; }

    /// <summary>Whether requests for developers are accepted, which add free rewards or change the current date.</summary>
    public bool ForDevelopers { get; set; }

    /// <summary>Whether the shop sells products for "real money". The game's own store doesn't charge any.</summary>
    public bool HasStore { get; set; }

    /// <summary>The upper limit for every amount, such as that of a currency.</summary>
    public int HighestAmount { get; set; } = 1_000_000_000;

    /// <summary>The maximum number of records of one kind, such as aliens, that a player's profile may contain.</summary>
    public int MostThings { get; set; } = 10_000;

    /// <summary>
    /// In bytes, for each text or item whose content the game defines. The largest have 1,000 to 2,000. Rewards are never refused because of
    /// this limit.
    /// </summary>
    public int LargestThing { get; set; } = 100_000;

    /// <summary>In bytes. A complete collection with everything else takes a twentieth of this. Rewards are never refused because of this limit.</summary>
    public int LargestProfile { get; set; } = 2_000_000;

    /// <summary>In bytes, for each session. Responses up to this total size are stored in case the game repeats a request.</summary>
    public int LargestAnswers { get; set; } = 2_000_000;

    /// <summary>In bytes.</summary>
    public int LongestRequest { get; set; } = 1_000_000;

    /// <summary>In bytes. When the analytics log reaches this size, a new one is started and only the previous one is kept.</summary>
    public long LongestAnalytics { get; set; } = 50_000_000;

    /// <summary>Returns the names of settings that neither the server nor .NET reads.</summary>
    public static IEnumerable<string> FindUnknown(IConfigurationProvider source)
    {
        string[] hostSettings =
        [
            .. typeof(WebHostDefaults).GetFields().Select(static field => (string)field.GetValue(null)!),
            "AllowedHosts", "ForwardedHeaders_Enabled", "hostBuilder", "Kestrel", "Logging", "Metrics", "servicesStartConcurrently", "servicesStopConcurrently", "startupTimeoutSeconds",
        ];
        // These settings have no effect, because Address replaces them.
        string[] otherAddresses = [WebHostDefaults.ServerUrlsKey, WebHostDefaults.HttpPortsKey, WebHostDefaults.HttpsPortsKey];
        var unknown = source.GetChildKeys([], null).Where(static name => typeof(ServerOptions).GetProperty(name, AnyCase) == null)
            .Except(hostSettings.Except(otherAddresses), StringComparer.OrdinalIgnoreCase);
        var unknownInKestrel = source.GetChildKeys([], "Kestrel").Except(["Certificates", "Endpoints", "EndpointDefaults"], StringComparer.OrdinalIgnoreCase);
        return [.. unknown, .. unknownInKestrel.Select(static name => "Kestrel:" + name)];
    }

    /// <exception cref="InvalidOperationException">
    /// A setting is invalid, or a code has an unknown setting and would give less than promised.
    /// </exception>
    public static ServerOptions Read(IConfiguration settings)
    {
        var options = Get<ServerOptions>(settings);
        options.Codes = settings.GetSection(nameof(Codes)).GetChildren().ToDictionary(static code => code.Key, ReadCode);
        options.Check();
        return options;
    }

    void Check()
    {
        foreach (var property in typeof(ServerOptions).GetProperties().Where(static property => property.PropertyType == typeof(int) || property.PropertyType == typeof(long)))
        {
            // Without room for responses and reports, the server just doesn't store them.
            long least = property.Name is nameof(LargestAnswers) or nameof(LongestAnalytics) ? 0 : 1, value = Convert.ToInt64(property.GetValue(this));
            if (value < least) throw new InvalidOperationException($"{property.Name} must be at least {least}, not {value}");
        }
        if (CountryCode is not (null or "" or [_, _])) throw new InvalidOperationException($"{nameof(CountryCode)} must be two letters, such as DE, not '{CountryCode}'");
        if (string.IsNullOrEmpty(Address)) Address = new ServerOptions().Address;
        // Several addresses are separated by semicolons.
        if (!Array.TrueForAll(Address.Split(';', StringSplitOptions.RemoveEmptyEntries), IsValidAddress))
            throw new InvalidOperationException($"{nameof(Address)} must be like http://127.0.0.1:5080 or https://0.0.0.0:5080, not '{Address}'");
    }

    static bool IsValidAddress(string address)
    {
        try
        {
            return BindingAddress.Parse(address) is { PathBase: "", Port: >= 0 and <= ushort.MaxValue } parsed && parsed.Scheme.ToLowerInvariant() is "http" or "https";
        }
        catch (FormatException)
        {
            return false;
        }
    }

    static RedeemableCode ReadCode(IConfigurationSection code)
    {
        if (code.Value is { Length: > 0 }) throw new InvalidOperationException($$"""The code '{{code.Key}}' must be like { "PremiumCurrency": 50 }, not '{{code.Value}}'""");
        if (code.GetChildren().FirstOrDefault(static setting => typeof(RedeemableCode).GetProperty(setting.Key, AnyCase) == null) is { } unknown)
            throw new InvalidOperationException(
                $"The code '{code.Key}' has an unknown setting '{unknown.Key}': valid are {string.Join(", ", typeof(RedeemableCode).GetProperties().Select(static property => property.Name))}");
        if (code[nameof(RedeemableCode.LootBoxes)] is { Length: > 0 } onlyValue)
            throw new InvalidOperationException($"The LootBoxes of the code '{code.Key}' must be a list: [\"{onlyValue}\"]");
        // Reads the code on its own, so that an invalid value causes an error. If all options are read together, the code is silently left out.
        return Get<RedeemableCode>(code);
    }

    static T Get<T>(IConfiguration settings) where T : new()
    {
        try
        {
            return settings.Get<T>() ?? new();
        }
        catch (InvalidOperationException)
        {
            // The exception's message names the type in C# instead of what is valid.
            foreach (var property in typeof(T).GetProperties())
                if (settings.GetSection(property.Name) is { Value: { } value } setting
                    && TypeDescriptor.GetConverter(property.PropertyType) is var converter && converter.CanConvertFrom(typeof(string)) && !converter.IsValid(value))
                    throw new InvalidOperationException($"{setting.Path} must be {GetValidValues(property.PropertyType)}, not '{value}'");
            throw;
        }
    }

    static string GetValidValues(Type type) =>
        type == typeof(bool) ? "true or false" : type == typeof(Version) ? "a version such as 1.2" : type == typeof(int) ? $"a whole number up to {int.MaxValue}" : "a whole number";
}
