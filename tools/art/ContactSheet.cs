namespace Vell.Art;

/// <summary>Draws all fighters, or the named ones, into one picture, in the poses that show most about their joints.</summary>
static class ContactSheet
{
    const int Cell = 300, Ground = 30;
    const float Scale = .5f;
    const string PartsFolder = "/parts/";

    static readonly (string Animation, float Time)[] Poses =
    [
        ("idle", 0), ("idle", .8f), ("run", 0), ("run", .25f), ("attack", .2f), ("attack", .32f), ("ranged", .36f), ("ranged", .48f),
        ("hit", .08f), ("win", .3f), ("win", .56f), ("lose", .9f), ("intro", .15f), ("intro", .55f),
    ];

    public static void Write(string art, string file, IReadOnlyCollection<string> names)
    {
        var sprites = new SpriteLibrary(art);
        var figures = sprites.All.Where(s => s.Name.Contains(PartsFolder)).Select(s => s.Name[..s.Name.IndexOf(PartsFolder)]).Distinct()
            .Where(name => names.Count == 0 || names.Contains(Path.GetFileName(name))).Order(StringComparer.Ordinal)
            .Select(name => SkeletonData.Read(sprites, name)!).ToList();

        using var canvas = new SoftwareCanvas(Poses.Length * Cell, figures.Count * Cell, Color.FromHex("#4A3AA0"));
        var list = new DrawList();
        for (int row = 0; row < figures.Count; row++)
            foreach (var (column, pose) in PosesOf(figures[row]).Index())
                Draw(list, figures[row], pose, column * Cell + Cell / 2, (figures.Count - 1 - row) * Cell + (figures[row].Has("idle") ? Ground : Cell / 2));
        canvas.Draw(list, canvas.UnitsAsPixels());
        canvas.Save(file);
    }

    /// <summary>Returns the poses to draw. Figures that aren't fighters show their own animations.</summary>
    static IEnumerable<(string Animation, float Time)> PosesOf(SkeletonData figure) => figure.Has("idle") ? Poses
        : figure.Animations.SelectMany(name => new[] { (name, figure.DurationOf(name) * .2f), (name, figure.DurationOf(name) * .5f) }).Take(Poses.Length);

    static void Draw(DrawList list, SkeletonData figure, (string Animation, float Time) pose, float x, float y)
    {
        var skeleton = new Skeleton(figure);
        skeleton.Play(pose.Animation, loop: false).Time = pose.Time;
        skeleton.Update(0);
        skeleton.Draw(list, Matrix.CreateScale(Scale) * Matrix.CreateTranslation(x, y, 0), Color.White, Material.Default);
    }
}
