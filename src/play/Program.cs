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
if (options.TourFolder == null)
{
    host.Run(new DemoPicture());
    return 0;
}

bool shown = false;
host.Run(new DemoPicture((demo, frame) =>
{
    if (demo.Frames != 100) return;
    frame.Capture = picture =>
    {
        picture.Save(Path.Combine(options.TourFolder, "demo.png"));
        shown = !picture.IsOneColored;
        host.Exit();
    };
}));
Console.WriteLine($"first picture after {host.StartTime?.TotalSeconds:0.00} s; {host.FrameTimes}; worked {host.WorkTimes}");
return shown ? 0 : 1;
