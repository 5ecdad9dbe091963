using System.Diagnostics;
using System.Globalization;
using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Framework.Online;
using Vell.Play;
using Vell.Server;

// Exit codes: 0 for success, 1 if a tour or a robot had errors, 2 if the game can't start, 3 if another game uses the data folder.
PlayOptions options;
string keyBase = Environment.GetEnvironmentVariable("VELL_KEY_BASE") ?? MessageEncrypterDecrypter.DefaultKeyBase;
try
{
    options = PlayOptions.Parse(args);
    if (options.Debug) PlatformSettings.IsForTesters = true;
    if (options.Scene != null && !VellGame.OpenableSceneNames.Contains(options.Scene))
        throw new FormatException($"there is no scene '{options.Scene}', only {string.Join(", ", VellGame.OpenableSceneNames)}");
    if (options.Server != null && !MessageEncrypterDecrypter.IsKeyBase(keyBase)) throw new FormatException("VELL_KEY_BASE needs 16 ASCII characters");
}
catch (FormatException error)
{
    Console.Error.WriteLine($"{error.Message}; --help shows what there is");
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
bool isTour = options.TourFolder != null, isPlayed = !isTour && options.RobotBattles == null;
if (isPlayed) FatalErrorDialog.ShowOnUnhandledException("Vell");
// Null to keep the data of a tour or robot in a temporary folder.
string? dataFolder = options.DataFolder ?? (isPlayed ? options.UsualDataFolder : null);
foreach (string? folder in (string?[])[dataFolder ?? Path.GetTempPath(), options.TourFolder, options.FilmFolder])
{
    if (folder == null || (Device.GetWriteError(folder) ?? (folder == dataFolder ? Device.GetReadError(folder) : null)) is not { } accessError) continue;
    Console.Error.WriteLine($"Nothing can be stored in {folder}: {accessError}");
    if (isPlayed) ShowNotice(NoticeScenes.ClosedFolder, folder, options.Size);
    return 2;
}
using var folderLock = dataFolder == null ? null : DataFolderLock.TryAcquire(dataFolder);
if (dataFolder != null && folderLock == null)
{
    Console.Error.WriteLine($"Another game is using what is stored in {dataFolder}; --data names another folder");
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
    Console.Error.WriteLine("There is no display here. For pictures, put xvfb-run before the command: it brings a virtual one");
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
    Console.WriteLine($"Frames: {host.FrameTimes}. Work in them: {host.WorkTimes}. {game.ErrorCount} errors were logged.");
    return game.ErrorCount == 0 ? 0 : 1;
}

var tour = game.World.Container.Resolve<Tour>();
tour.OnEnded += host.Exit;
tour.Begin(options.TourFolder!, Tour.Stops.Where(stop => options.Scene == null ? !stop.OnlyWhenAsked : stop.Scene == options.Scene));
host.Run(game);
Console.WriteLine($"The first frame was visible after {host.StartupDuration?.TotalSeconds:0.00} s. Frames: {host.FrameTimes}. Work in them: {host.WorkTimes}.");
Console.WriteLine($"{tour.Photos.Count} pictures, {tour.Photos.EmptyCount} of them empty; {tour.ErrorCount} errors were logged.");
return tour.HasSucceeded ? 0 : 1;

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
