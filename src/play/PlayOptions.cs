using System.Globalization;
using Vell.Engine;
using Vell.Framework.Online;
using Vell.Game.Services;

namespace Vell.Play;

/// <summary>The options from the command line.</summary>
public sealed record PlayOptions
{
#if PACKAGE
    const string Command = "Vell.Play", ForTesters = "";
#else
    const string Command = "./play", ForTesters = "\n  --debug          for testers: choose the environment, player, time and first scene, and give yourself any alien";
#endif

    public const string Usage = $"""
        Usage: {Command} [options]

          --scene NAME     start in another scene, such as gallery, board, duel, bouts or arena
          --tour FOLDER    visit every screen automatically and save a picture of each in FOLDER
          --robot N        let a robot fight N battles, then close the game
          --film FOLDER    with --tour or --robot: save every frame in FOLDER, 30 per second
          --data FOLDER    store everything in FOLDER (default: your user profile; for a tour or a robot, a temporary folder)
          --server URL     play on a separate server, such as https://vell.example. If its KeyBase was changed, set VELL_KEY_BASE to the same value
          --seed N         use the same random numbers each time
          --language CODE  use this language instead of the system's, such as ru
          --size WxH       set the size of the window in pixels, such as 562x1101
          --notch T,B      keep the upper T and the lower B pixels free, as for a phone's camera, such as 90,40{ForTesters}
          --help           show this text

        The exit code is 0 if everything went well, 1 if a tour or a robot had errors, 2 if the game can't start, and 3 if another game uses
        the same data.
        """;

    public string? Scene { get; init; }
    public string? TourFolder { get; init; }
    public int? RobotBattles { get; init; }
    public string? FilmFolder { get; init; }
    public string? DataFolder { get; init; }
    public Uri? Server { get; init; }
    public int? Seed { get; init; }
    public CultureInfo? Language { get; init; }
    public (int Width, int Height)? Size { get; init; }
    public (int Above, int Below) Notch { get; init; }
    public bool Help { get; init; }

    /// <summary>Whether the game starts in debug mode. Not available in packages for players.</summary>
    public bool Debug { get; init; }

    /// <summary>
    /// The data folder if none is given. Each remote server has its own: accounts are valid on one server only, and must not overwrite each
    /// other.
    /// </summary>
    public string UsualDataFolder => Server == null ? Device.UsualDataFolder : Path.Combine(Device.UsualDataFolder, "servers", ServerName);

    /// <summary>A name for the server that is valid in all file systems. It contains the path, because one host may have several servers.</summary>
    string ServerName => string.Concat($"{Server!.IdnHost}-{Server.Port}{Server.AbsolutePath.TrimEnd('/')}"
        .Select(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '.' ? letter : '-'));

    /// <summary>Parses "--name value" and "--name=value". Throws a <see cref="FormatException"/> with an explanation if an argument is invalid.</summary>
    public static PlayOptions Parse(IReadOnlyList<string> arguments)
    {
        var options = new PlayOptions();
        var givenOptions = new HashSet<string>();
        for (int i = 0; i < arguments.Count; i++)
        {
            string name = arguments[i];
            string? value = null;
            if (name.StartsWith("--") && name.IndexOf('=') is var separator and > 0) (name, value) = (name[..separator], name[(separator + 1)..]);
            if (name is "--help" or "-h") return options with { Help = true };
#if !PACKAGE
            if (name == "--debug")
            {
                if (value != null) throw new FormatException("--debug takes no value");
                options = options with { Debug = true };
                continue;
            }
#endif
            if (name is not ("--scene" or "--tour" or "--robot" or "--film" or "--data" or "--server" or "--seed" or "--language" or "--size" or "--notch"))
                throw new FormatException($"{(name.StartsWith('-') ? "Unknown option" : "Unexpected argument")} '{name}'");
            if (!givenOptions.Add(name)) throw new FormatException($"{name} appears twice");
            if (value == null && i + 1 < arguments.Count && !arguments[i + 1].StartsWith("--")) value = arguments[++i];
            if (string.IsNullOrWhiteSpace(value)) throw new FormatException($"{name} needs a value:\n{Array.Find(Usage.Split('\n'), line => line.StartsWith($"  {name} "))}");
            options = options.With(name, value);
        }
        if (options is { TourFolder: not null, RobotBattles: not null }) throw new FormatException("--tour and --robot can't be used together");
        if (options is { FilmFolder: not null, TourFolder: null, RobotBattles: null }) throw new FormatException("--film needs --tour or --robot");
        return options;
    }

    PlayOptions With(string name, string value) => name switch
    {
        "--scene" => this with { Scene = value },
        "--tour" => this with { TourFolder = Path.GetFullPath(value) },
        "--robot" => this with { RobotBattles = ParseCount(name, value) },
        "--film" => this with { FilmFolder = Path.GetFullPath(value) },
        "--data" => this with { DataFolder = Path.GetFullPath(value) },
        "--server" => this with { Server = ParseAddress(value) },
        "--seed" => this with { Seed = ParseNumber(name, value) },
        "--language" => this with { Language = ParseLanguage(value) },
        "--notch" => this with { Notch = ParseNotch(value) },
        _ => this with { Size = ParseSize(value) },
    };

    static Uri ParseAddress(string value)
    {
        try
        {
            return SecureAddress.Check(value);
        }
        catch (InvalidOperationException)
        {
            throw new FormatException($"--server must be an address such as https://vell.example, or http://127.0.0.1:5080 on this machine, not '{value}'");
        }
    }

    static CultureInfo ParseLanguage(string value)
    {
        try
        {
            return CultureInfo.GetCultureInfo(value, predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            throw new FormatException($"--language must be one of {string.Join(", ", VellLanguageMapper.AllLanguages)}, not '{value}'");
        }
    }

    static int ParseNumber(string name, string value) => int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
        ? number : throw new FormatException($"{name} must be a whole number up to {int.MaxValue}, not '{value}'");

    static int ParseCount(string name, string value) =>
        ParseNumber(name, value) is var count and > 0 ? count : throw new FormatException($"{name} must be at least 1, not '{value}'");

    static (int, int) ParseSize(string value) => TryPair(value.Split('x', 'X'), least: 100, most: 10000)
        ?? throw new FormatException($"--size must be a width and a height between 100 and 10000, such as 562x1101, not '{value}'");

    static (int, int) ParseNotch(string value) => TryPair(value.Split(','), least: 0, most: 500)
        ?? throw new FormatException($"--notch must be two heights up to 500, such as 90,40, not '{value}'");

    static (int, int)? TryPair(string[] parts, int least, int most)
    {
        return parts.Length == 2 && TryLength(parts[0], out int first) && TryLength(parts[1], out int second) ? (first, second) : null;

        bool TryLength(string text, out int length) =>
            int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out length) && length >= least && length <= most;
    }
}
