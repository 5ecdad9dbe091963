using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.TileMatching;

/// <summary>
/// A board of tiles with a camera and simulated touches. Its rows are given from top to bottom: a letter is a tile of that
/// kind, # a hole. New tiles are taken from <see cref="Supply"/>; once it is empty, each new tile has a unique kind.
/// </summary>
sealed class TestBoard : IDisposable, ITileProducer, ITileConsumer, ITileMatchComparison
{
    const char FirstUniqueKind = '\u1000';

    readonly Dictionary<char, TileID> kinds = [];
    readonly InputState input = new();
    readonly TileFactory<Tile> tileFactory;
    readonly Camera camera;

    /// <summary>The letter of the next new tile. Such letters lie far from those that tests use, and each is used only once.</summary>
    char nextUniqueKind = FirstUniqueKind;

    public TestBoard(params string[] rows)
    {
        Test.World.Screen = new(1000, 1000);
        var container = Test.Scene.Container;
        container.Bind<ITileProducer>().ToInstance(this);
        container.Bind<ITileConsumer>().ToInstance(this);
        container.Bind<ITileMatchComparison>().ToInstance(this);
        container.Bind<IArtFactory>().To<EmptyArtFactory>();
        container.Bind<CellCreationFactory>().Single();
        container.Bind<IGridMatcher>().To<GridBehaviour>().FromParents();
        container.Bind<IGridMovementManager>().To<GridBehaviour>().FromParents();
        tileFactory = container.Instantiator.Create<TileFactory<Tile>>();

        Test.Add<EventSystem>("Events").Object.Add<TouchModule>();
        camera = Test.Add<Camera>("Camera", static camera => (camera.IsOrthographic, camera.OrthographicSize) = (true, 10));
        camera.Object.Add<AreaRaycaster>();
        camera.Transform.Position = new(0, 0, -10);

        var boardObject = Test.Scene.Create("Board");
        Board = container.Instantiator.AddComponent<GridBehaviour>(boardObject);
        DragHandler = container.Instantiator.AddComponent<CellDragHandler>(boardObject);
        var pattern = new CellTypePattern(rows[0].Length, rows.Length);
        foreach (var (x, y, letter) in Letters(rows)) pattern[x, y] = letter == '#' ? GridCellType.invalid : GridCellType.valid;
        Board.InitializeGrid(spacing: 1, pattern, new GridCascadeLogic(CascadeDirection.Down));
        Board.InstallMatcher(new CellMatchHorizontal());
        Board.InstallMatcher(new CellMatchVertical());
        foreach (var (x, y, letter) in Letters(rows))
            if (letter != '#') GridBehaviour.PlaceTile(Board.GetCell(x, y)!, CreateTile(KindOf(letter), Board.GetCell(x, y)!.Transform));
        Board.OnMatchHandler += (cells, tiles) => Matches.Add(
            string.Join(' ', tiles.Select(static kind => $"{kind.Key.ID}{kind.Value.Count}")));
    }

    public TestWorld Test { get; } = new();
    public GridBehaviour Board { get; }
    public CellDragHandler DragHandler { get; }
    public Queue<char> Supply { get; } = new();
    public List<Tile> Consumed { get; } = [];

    /// <summary>One entry for each match event: the kinds with the number of their tiles, such as "a3 b4".</summary>
    public List<string> Matches { get; } = [];

    /// <summary>The current rows in the same notation, separated by slashes. A dot is an empty cell, a star a tile with a unique kind.</summary>
    public string Rows => string.Join('/', Enumerable.Range(0, Board.Height).Reverse().Select(y =>
        string.Concat(Enumerable.Range(0, Board.Width).Select(x => LetterOf(Board.GetCell(x, y)!)))));

    public Cell this[int x, int y] => Board.GetCell(x, y)!;

    public TileID KindOf(char letter)
    {
        if (!kinds.TryGetValue(letter, out var kind)) kinds.Add(letter, kind = new() { ID = letter.ToString() });
        return kind;
    }

    /// <summary>Destroys a tile and puts a new one in its place.</summary>
    public void Replace(int x, int y, char letter)
    {
        this[x, y].DestroyTile();
        GridBehaviour.PlaceTile(this[x, y], CreateTile(KindOf(letter), this[x, y].Transform));
    }

    /// <summary>Touches a position, given in cells from the centre of the lower left one, and runs one frame.</summary>
    public void Touch(TouchPhase phase, float x, float y, int finger = 0)
    {
        var pixel = camera.WorldToScreen(Board.Grid.Transform.ToWorld(new(x, y, 0)));
        input.Touches.Add(new(finger, phase, new(pixel.X, pixel.Y)));
        Step();
    }

    /// <summary>Puts a finger down at the first position and moves it to the others, one in each frame. The finger isn't lifted.</summary>
    public void Drag(params ReadOnlySpan<(float X, float Y)> path)
    {
        Touch(TouchPhase.Began, path[0].X, path[0].Y);
        foreach (var (x, y) in path[1..]) Touch(TouchPhase.Moved, x, y);
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Test.World.Frame(1 / 60d, input);
            input.Touches.Clear();
        }
    }

    public void Seconds(double seconds) => Step((int)Math.Round(seconds * 60));

    public void Dispose() => Test.Dispose();

    void ITileProducer.SetTileSize(float tileSize) { }

    Tile ITileProducer.RequestTile(Transform parent, IReadOnlyList<TileID> exclude) =>
        CreateTile(KindOf(Supply.TryDequeue(out char letter) ? letter : nextUniqueKind++), parent);

    Tile ITileProducer.RequestSystemTile(Transform parent, int tileNumber) => CreateTile(KindOf((char)('a' + tileNumber)), parent);

    void ITileConsumer.ConsumeTile(Tile tile)
    {
        Consumed.Add(tile);
        tile.Object.Destroy();
    }

    bool ITileMatchComparison.Matches(Tile tile1, Tile tile2) => tile1.TileID == tile2.TileID;

    Tile CreateTile(TileID kind, Transform parent) => tileFactory.Create(parent, kind, new(), size: 1);

    static char LetterOf(Cell cell)
    {
        if (cell.CellType == CellType.block) return '#';
        return cell.CellTile?.TileID.ID[0] switch { null => '.', >= FirstUniqueKind => '*', var letter => letter.Value };
    }

    /// <summary>Returns the letters with their cells. The first row is the top one, but cells are numbered from the lower left.</summary>
    static IEnumerable<(int X, int Y, char Letter)> Letters(string[] rows) =>
        rows.SelectMany((row, fromTop) => row.Select((letter, x) => (x, rows.Length - 1 - fromTop, letter)));
}
