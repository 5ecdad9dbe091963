using System.Diagnostics;
using System.Globalization;
using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Framework.Online;
using Vell.Game.Services;
using Vell.Play;
using Vell.Server;

// Exit codes: 0 for success, 1 if a tour or a robot had errors, 2 if the game can't start, 3 if another game uses the data folder.
PlayOptions options;
string keyBase = Environment.GetEnvironmentVariable("VELL_KEY_BASE") ?? MessageEncrypterDecrypter.DefaultKeyBase;
try
{
    options = PlayOptions.Parse(args);
    if (options.Debug) PlatformSettings.IsForTesters = true;
    var scenes = VellGame.OpenableSceneNames;
    if (options.TourFolder != null) scenes = scenes.Intersect(Tour.Stops.Select(static stop => stop.Scene));
    if (options.RobotBattles != null) scenes = scenes.Intersect(Robot.PlayableScenes);
    if (options.Scene != null && !scenes.Contains(options.Scene))
        throw new FormatException($"{(options.TourFolder != null ? "With --tour, " : options.RobotBattles != null ? "With --robot, " : "")}--scene must be one of {string.Join(", ", scenes)}, not '{options.Scene}'");
    if (options.Server != null && !MessageEncrypterDecrypter.IsKeyBase(keyBase)) throw new FormatException("The environment variable VELL_KEY_BASE must have 16 ASCII characters");
}
catch (FormatException error)
{
    Console.Error.WriteLine($"{error.Message}\n--help lists all options");
    // A game that is started by a shortcut on Windows has no console.
    if (OperatingSystem.IsWindows() && Console.IsErrorRedirected) FatalErrorDialog.Show("Vell", error.Message);
    return 2;
}
if (options.Help)
{
    Console.WriteLine(PlayOptions.Usage);
    return 0;
}

if (options.Language != null) CultureInfo.CurrentUICulture = CultureInfo.DefaultThreadCurrentUICulture = options.Language;
var languages = new VellLanguageMapper();
if (options.Language is { TwoLetterISOLanguageName: not "en" } language && languages.LanguageCodeForSystemLanguage(DeviceLanguages.Of(language)) == languages.DefaultLanguage)
    Console.Error.WriteLine($"The game isn't translated into '{language}' and uses English. Its languages are "
        + string.Join(", ", VellLanguageMapper.AllLanguages));
bool isTour = options.TourFolder != null, isPlayed = !isTour && options.RobotBattles == null;
if (isPlayed) FatalErrorDialog.ShowOnUnhandledException("Vell");
// Null to keep the data of a tour or robot in a temporary folder.
string? dataFolder = options.DataFolder ?? (isPlayed ? options.UsualDataFolder : null);
foreach (string? folder in (string?[])[dataFolder ?? Path.GetTempPath(), options.TourFolder, options.FilmFolder])
{
    if (folder == null || (Device.GetWriteError(folder) ?? (folder == dataFolder ? Device.GetReadError(folder) : null)) is not { } accessError) continue;
    Console.Error.WriteLine($"Can't use the folder {folder}: {accessError}");
    if (isPlayed) ShowNotice(NoticeScenes.ClosedFolder, folder, options.Size);
    return 2;
}
using var folderLock = dataFolder == null ? null : DataFolderLock.TryAcquire(dataFolder);
if (dataFolder != null && folderLock == null)
{
    Console.Error.WriteLine($"Another game is already using the data in {dataFolder}. Close it, or choose another folder with --data");
    if (isPlayed) ShowNotice(NoticeScenes.OtherWindow, dataFolder, options.Size);
    return 3;
}
// Null for a clock that advances with the frames. A remote server runs in real time, so the game has to do the same.
var clock = isPlayed || options.Server != null ? TimeProvider.System : null;
using var host = new DesktopHost("Vell", options.Size ?? (isPlayed ? null : (DesktopHost.DefaultWidth, DesktopHost.DefaultHeight)))
{
    Notch = options.Notch,
    HasPlayer = isPlayed,
    // Nobody is watching, so frames needn't take real time: fixed steps of 1/30 s give the same result sooner.
    Step = clock == null ? 1 / 30.0 : null,
};
if (!host.HasDisplay && (isPlayed || isTour || options.FilmFolder != null))
{
    Console.Error.WriteLine("There is no display here. Put xvfb-run before the command to create a virtual one");
    return 2;
}
var game = options.Server == null
    ? LocalGame.Start(dataFolder, options.Seed, clock)
    : new VellGame(dataFolder, options.Seed, clock, new(options.Server, keyBase));
// Release builds silence Snitch by default, but a tour or a robot needs all of its messages.
if (!isPlayed) Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
game.Connect(new SoundOutput(game.World));
game.World.Device.OnPageOpened += static page => Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
game.World.Device.OnTextCopied += host.Copy;
game.World.OnLeave += host.Exit;
using var film = options.FilmFolder is { } filmFolder ? new FrameRecorder(game.World, filmFolder) : null;
if (!isTour)
{
    game.Open(options.Scene ?? (options.Debug && isPlayed ? DebugLaunchScene.Name : null));
    if (options.RobotBattles is { } battles) game.World.Container.Resolve<Robot>().PlayBattles(battles, host.Exit);
    using var signals = isPlayed ? new ClosingSignals(host) : null;
    host.Run(game);
    if (isPlayed) return 0;
    PrintFrameTimes();
    Console.WriteLine($"{game.ErrorCount} errors were logged");
    return game.ErrorCount == 0 ? 0 : 1;
}

var tour = game.World.Container.Resolve<Tour>();
tour.OnEnded += host.Exit;
tour.Begin(options.TourFolder!, Tour.Stops.Where(stop => options.Scene == null ? !stop.OnlyWhenAsked : stop.Scene == options.Scene));
host.Run(game);
Console.WriteLine($"The first frame was visible after {host.StartupDuration?.TotalSeconds:0.00} s");
PrintFrameTimes();
Console.WriteLine($"{tour.Photos.Count} pictures were saved in {options.TourFolder}, {tour.Photos.EmptyCount} of them empty; {tour.ErrorCount} errors were logged");
int otherPictures = Directory.GetFiles(options.TourFolder!, "*.png").Length - tour.Photos.Count;
if (otherPictures > 0) Console.WriteLine($"The folder also contains {otherPictures} other pictures, which may be from an earlier tour");
return tour.HasSucceeded ? 0 : 1;

void PrintFrameTimes() => Console.WriteLine($"Time from frame to frame: {host.FrameTimes}\nWorking time per frame: {host.WorkTimes}");

// Shows the problem in a window, because players who start the game by a double click see no console.
static void ShowNotice(SceneDefinition scene, string folder, (int Width, int Height)? size)
{
    using var host = new DesktopHost("Vell", size);
    if (!host.HasDisplay) return;
    var notice = new VellGame(clock: TimeProvider.System);
    notice.World.OnLeave += host.Exit;
    // Only NoticeScenes.ClosedFolder shows it.
    notice.World.Container.Bind<UnwritableFolder>().ToInstance(new(folder));
    notice.Open(scene.Name);
    host.Run(notice);
}
