namespace Vell.Art;

/// <summary>Draws all fighters, or the named ones, into one picture, in the poses that show most about their joints.</summary>
static class ContactSheet
{
    /// <summary>The size of the square for each pose, and how high in it the fighters stand, in pixels.</summary>
    const int CellSize = 300, FeetHeight = 30;
    const float Scale = .5f;
    const string PartsFolder = "/parts/";

    /// <summary>Moments of animations, in seconds.</summary>
    static readonly (string Animation, float Time)[] Poses =
    [
        ("idle", 0), ("idle", .8f), ("run", 0), ("run", .25f), ("attack", .2f), ("attack", .32f), ("ranged", .36f), ("ranged", .48f),
        ("hit", .08f), ("win", .3f), ("win", .56f), ("lose", .9f), ("intro", .15f), ("intro", .55f),
    ];

    /// <param name="art">The folder with the packed art.</param>
    /// <param name="file">The picture to write.</param>
    /// <param name="names">The fighters to draw. Empty for all.</param>
    public static void Write(string art, string file, IReadOnlyCollection<string> names)
    {
        var sprites = new SpriteLibrary(art);
        // Only animated figures are packed in parts.
        var allNames = sprites.All.Where(sprite => sprite.Name.Contains(PartsFolder)).Select(sprite => sprite.Name[..sprite.Name.IndexOf(PartsFolder)]).Distinct().ToList();
        if (names.Except(allNames.Select(Path.GetFileName)).FirstOrDefault() is { } unknownName)
            throw new InvalidDataException($"Unknown figure '{unknownName}': valid are {string.Join(", ", allNames.Select(Path.GetFileName))}");
        var figures = allNames.Where(name => names.Count == 0 || names.Contains(Path.GetFileName(name))).Order(StringComparer.Ordinal)
            .Select(name => SkeletonData.Read(sprites, name)!).ToList();

        using var canvas = new SoftwareCanvas(Poses.Length * CellSize, figures.Count * CellSize, Color.FromHex("#4A3AA0"));
        var list = new DrawList();
        for (int row = 0; row < figures.Count; row++)
        {
            // Fighters stand on the ground, and other figures are centred. Y counts from the bottom.
            int y = (figures.Count - 1 - row) * CellSize + (IsFighter(figures[row]) ? FeetHeight : CellSize / 2);
            foreach (var (column, pose) in PosesOf(figures[row]).Index())
                Draw(list, figures[row], pose, column * CellSize + CellSize / 2, y);
        }
        canvas.Draw(list, canvas.ViewForScale());
        canvas.Save(file);
    }

    static bool IsFighter(SkeletonData figure) => figure.Has("idle");

    /// <summary>Returns the poses to draw. Figures that aren't fighters show two moments of each of their own animations.</summary>
    static IEnumerable<(string Animation, float Time)> PosesOf(SkeletonData figure) => IsFighter(figure) ? Poses
        : figure.Animations.SelectMany(name => new[] { (name, figure.DurationOf(name) * .2f), (name, figure.DurationOf(name) * .5f) }).Take(Poses.Length);

    static void Draw(DrawList list, SkeletonData figure, (string Animation, float Time) pose, float x, float y)
    {
        var skeleton = new Skeleton(figure);
        skeleton.Play(pose.Animation, loop: false).Time = pose.Time;
        // Applies the pose without advancing the animation.
        skeleton.Update(0);
        skeleton.Draw(list, Matrix.CreateScale(Scale) * Matrix.CreateTranslation(x, y, 0), Color.White, Material.Default);
    }
}
