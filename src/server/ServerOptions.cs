using System.Reflection;
using Microsoft.Extensions.Configuration;
using Vell.Engine;
using Vell.Framework.Online;
using Vell.Server.Changes;

namespace Vell.Server;

/// <summary>What can be set when the server starts: in a file, in the environment or on the command line.</summary>
public sealed class ServerOptions
{
    /// <summary>Where it listens. Port 0 takes a free one.</summary>
    public string Address { get; set; } = "http://127.0.0.1:5080";

    /// <summary>Everything that players own lies there.</summary>
    public string DataFolder { get; set; } = Path.Combine(Device.UsualDataFolder, "alone");

    /// <summary>When the database is damaged: begins another one and keeps the old beside it. Otherwise the server does not start.</summary>
    public bool SetsDamagedAside { get; set; }

    /// <summary>The same 16 characters as in the games that connect.</summary>
    public string KeyBase { get; set; } = MessageEncrypterDecrypter.DefaultKeyBase;

    /// <summary>How often a secret is hashed. More makes stolen data worth less and the start of a session slower.</summary>
    public int HashRounds { get; set; } = 600_000;

    /// <summary>Codes that players may redeem, and what they bring.</summary>
    public Dictionary<string, RedeemableCode> Codes { get; set; } = [];

    /// <summary>Two letters; "ZZ" is no country.</summary>
    public string CountryCode { get; set; } = "ZZ";

    /// <summary>The newest game. Older ones are told of it; null: every game is new enough.</summary>
    public Version? LatestVersion { get; set; }

    /// <summary>The oldest game that may still play.</summary>
    public Version? RequiredVersion { get; set; }

    /// <summary>Accepts what only developers ask for: gifts out of nowhere, and to live on another day.</summary>
    public bool ForDevelopers { get; set; }

    /// <summary>Whether the shop sells for "real money", of which the game's own store takes none.</summary>
    public bool HasStore { get; set; }

    /// <summary>No amount of anything may rise above it.</summary>
    public int HighestAmount { get; set; } = 1_000_000_000;

    /// <summary>So many things of one kind may belong to a player.</summary>
    public int MostThings { get; set; } = 10_000;

    /// <summary>
    /// In bytes, for each text or item that the game keeps in the profile: the largest have a thousand or two. What players win is never refused for it.
    /// </summary>
    public int LargestThing { get; set; } = 100_000;

    /// <summary>In bytes. A complete collection with everything else takes a twentieth. What players win is never refused for it.</summary>
    public int LargestProfile { get; set; } = 2_000_000;

    /// <summary>In bytes, for each session: so much of what it was told is remembered, in case it asks again.</summary>
    public int LargestAnswers { get; set; } = 2_000_000;

    /// <summary>In bytes.</summary>
    public int LongestRequest { get; set; } = 1_000_000;

    /// <summary>In bytes. When the log of what players do reaches it, it begins anew and the last one is kept beside it.</summary>
    public long LongestAnalytics { get; set; } = 50_000_000;

    /// <exception cref="InvalidOperationException">A setting of a code is mistyped: it would bring less than was promised, or be unknown.</exception>
    public static ServerOptions Read(IConfiguration settings)
    {
        var options = settings.Get<ServerOptions>() ?? new();
        options.Codes = settings.GetSection(nameof(Codes)).GetChildren().ToDictionary(static code => code.Key, ReadCode);
        return options;
    }

    static RedeemableCode ReadCode(IConfigurationSection code)
    {
        const BindingFlags AnyCase = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
        if (code.GetChildren().FirstOrDefault(static setting => typeof(RedeemableCode).GetProperty(setting.Key, AnyCase) == null) is { } unknown)
            throw new InvalidOperationException($"The code {code.Key} has a setting '{unknown.Key}', and there is none of this name");
        if (code[nameof(RedeemableCode.LootBoxes)] is { Length: > 0 } single)
            throw new InvalidOperationException($"The LootBoxes of the code {code.Key} have to be a list, also if '{single}' is the only one");
        // Read alone, it says which value can't be read; among the other options the code would just be missing.
        return code.Get<RedeemableCode>() ?? new();
    }
}
