using System.Globalization;
using Vell.Engine;
using Vell.Framework.Online;

namespace Vell.Play;

/// <summary>The options from the command line.</summary>
public sealed record PlayOptions
{
#if PACKAGE
    const string Command = "Vell.Play", ForTesters = "";
#else
    const string Command = "./play", ForTesters = """
        --debug         for testers: choose how the game starts and what the player owns
          
        """;
#endif

    public const string Usage = $"""
        Vell

          {Command} [options]

          --scene NAME    start in this scene
          --tour FOLDER   play through every screen by itself and write a picture of each into FOLDER
          --robot N       let a robot fight N battles, then leave; answers 0 if nothing went wrong
          --film FOLDER   write every frame of the tour or the robot's battles into FOLDER, 30 for each second
          --data FOLDER   keep everything that is stored in FOLDER (default: your user profile; a tour or a robot takes a fresh one)
          --server URL    play on a server that runs alone: https, or on this machine; its key base, if it has one, is taken from VELL_KEY_BASE
          --seed N        the same chance every time
          --language CODE the texts of that language, like ru, whatever the system speaks
          --size WxH      size of the window, like 562x1101
          --notch T,B     as if the device covered T pixels of the screen above and B below, like 90,40
          {ForTesters}--help          show this text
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
            if (name == "--debug" && value == null)
            {
                options = options with { Debug = true };
                continue;
            }
#endif
            if (name is not ("--scene" or "--tour" or "--robot" or "--film" or "--data" or "--server" or "--seed" or "--language" or "--size" or "--notch"))
                throw new FormatException($"unknown option '{name}'");
            if (!givenOptions.Add(name)) throw new FormatException($"{name} is given twice");
            if (value == null && i + 1 < arguments.Count && !arguments[i + 1].StartsWith("--")) value = arguments[++i];
            if (string.IsNullOrWhiteSpace(value)) throw new FormatException($"{name} needs a value");
            options = options.With(name, value);
        }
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
            throw new FormatException($"--server needs an address with https, or one on this machine, not '{value}'");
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
            throw new FormatException($"--language needs a code like ru or pt-BR, not '{value}'");
        }
    }

    static int ParseNumber(string name, string value) => int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
        ? number : throw new FormatException($"{name} needs a whole number, not '{value}'");

    static int ParseCount(string name, string value) =>
        ParseNumber(name, value) is var count and > 0 ? count : throw new FormatException($"{name} needs at least one, not '{value}'");

    static (int, int) ParseSize(string value) => TryPair(value.Split('x', 'X'), least: 100, most: 10000)
        ?? throw new FormatException($"--size needs width and height between 100 and 10000, like 562x1101, not '{value}'");

    static (int, int) ParseNotch(string value) => TryPair(value.Split(','), least: 0, most: 500)
        ?? throw new FormatException($"--notch needs two heights up to 500, like 90,40, not '{value}'");

    static (int, int)? TryPair(string[] parts, int least, int most)
    {
        return parts.Length == 2 && TryLength(parts[0], out int first) && TryLength(parts[1], out int second) ? (first, second) : null;

        bool TryLength(string text, out int length) =>
            int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out length) && length >= least && length <= most;
    }
}
