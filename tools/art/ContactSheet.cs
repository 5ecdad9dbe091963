using Microsoft.Xna.Framework;
using SkiaSharp;
using Vell.Engine;
using Color = Vell.Engine.Color;

namespace Vell.Art;

/// <summary>One picture of all fighters (or of those named) in the poses that tell most about their joints.</summary>
static class ContactSheet
{
    const int Cell = 300;
    const float Scale = .5f;

    static readonly (string Animation, float Time)[] Poses =
    [
        ("idle", 0), ("idle", .8f), ("run", 0), ("run", .25f), ("attack", .2f), ("attack", .32f), ("ranged", .36f), ("ranged", .48f),
        ("hit", .08f), ("win", .3f), ("win", .56f), ("lose", .9f), ("intro", .15f), ("intro", .55f),
    ];

    public static void Write(string art, string file, IReadOnlyCollection<string> names)
    {
        var sprites = new SpriteLibrary(art);
        var figures = new SkeletonLibrary(sprites);
        var shown = Directory.GetFiles(Path.Combine(art, "fighters"), "*.json").Select(Path.GetFileNameWithoutExtension).Order()
            .Where(name => name != "animations" && (names.Count == 0 || names.Contains(name!)))
            .Select(name => figures.Get("fighters/" + name)).ToList();

        var painter = new DrawListPainter();
        int height = shown.Count * Cell;
        using var surface = SKSurface.Create(new SKImageInfo(Poses.Length * Cell, height));
        surface.Canvas.Clear(new SKColor(0xFF4A3AA0));
        var list = new DrawList();
        for (int row = 0; row < shown.Count; row++)
            for (int column = 0; column < Poses.Length; column++)
                Draw(list, shown[row], Poses[column], column * Cell + Cell / 2, height - row * Cell - Cell + 30);
        painter.Paint(surface.Canvas, height, list);

        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        Files.WriteWhole(Path.GetFullPath(file), stream => data.SaveTo(stream));
    }

    static void Draw(DrawList list, SkeletonData figure, (string Animation, float Time) pose, float x, float y)
    {
        var skeleton = new Skeleton(figure);
        skeleton.Play(pose.Animation, loop: false).Time = pose.Time;
        skeleton.Update(0);
        skeleton.Draw(list, Matrix.CreateScale(Scale) * Matrix.CreateTranslation(x, y, 0), Color.White, Material.Default);
    }
}
