using System.Collections;
using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Play;

PlayOptions options;
try
{
    options = PlayOptions.Parse(args);
}
catch (FormatException mistake)
{
    Console.Error.WriteLine($"{mistake.Message}; --help shows what there is");
    return 2;
}
if (options.Help)
{
    Console.WriteLine(PlayOptions.Usage);
    return 0;
}

var size = options.Size ?? (options.TourFolder == null ? null : (DesktopHost.DefaultWidth, DesktopHost.DefaultHeight));
using var host = new DesktopHost("Vell", size);
var game = new VellGame(options.Seed);
game.Connect(new SoundOutput(game.World));
Scene scene;
try
{
    scene = game.World.Scenes.Load(options.Scene ?? Gallery.SceneName);
}
catch (ArgumentException mistake)
{
    Console.Error.WriteLine($"{mistake.Message}; there are: {string.Join(", ", VellGame.Scenes.Select(known => known.Name))}");
    game.Quit();
    return 2;
}

using var photos = options.TourFolder == null ? null : new ScreenPhotos(game.World, options.TourFolder);
if (photos != null) scene.Find<Gallery>()!.StartRoutine(Tour(scene.Find<Gallery>()!, photos));
host.Run(game);
if (photos == null) return 0;
Console.WriteLine($"{photos.Count} pictures; the first after {host.StartTime?.TotalSeconds:0.00} s; {host.FrameTimes}; worked {host.WorkTimes}");
return photos.Count > 0 && photos.EmptyCount == 0 ? 0 : 1;

IEnumerator Tour(Gallery gallery, ScreenPhotos photos)
{
    yield return GalleryTour.Run(gallery, photos);
    host.Exit();
}
