/*
 * Runs a board on its own and shows a running count for each tile kind. Build creates the title
 * and the counters, and has to run before Start, which writes the first type into them. From then
 * on, Frame turns key presses into a new type, while arriving sparks raise the counts through
 * CountTile. ShowType links the two paths, as it assigns each counter the kind that Find later
 * looks up.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>
/// Fills the board with the seven tile kinds of one alien type and counts the matched tiles. The keys 1 to 5, or left and right, change the type.
/// </summary>
public sealed class BoardPlayground : Component
{
    /// <summary>
    /// ShowType uses a tile's index as its counter's index, so a type with more tiles than this
    /// would fail there.
    /// </summary>
    const int KindsPerType = 7;

    /// <summary>
    /// Each name is also the end of an asset path in ShowType, so renaming one here breaks loading.
    /// </summary>
    static readonly string[] typeNames = ["Tide", "Ember", "Stone", "Gale", "Bloom"];

    [Inject] readonly MatchGridManager board = null!;
    [Inject] readonly TileManager tiles = null!;

    readonly List<Counter> counters = [];
    Label title = null!;
    int typeIndex = 1;

    sealed class Counter(Image icon, Label label)
    {
        public readonly Image Icon = icon;
        public readonly Label Label = label;
        public TileID Kind = null!;
        public int Count;
    }

    /// <summary>
    /// Evaluated anew on each enumeration, so a kept reference shows the current counts.
    /// </summary>
    public IEnumerable<int> Counts => counters.Select(static counter => counter.Count);

    public void Build(TemplateNode screen)
    {
        title = screen.Child("Type").At(262, 60, 600, 120).Text("", TextStyles.ScreenTitle);
        for (int i = 0; i < KindsPerType; i++)
        {
            var counter = screen.Child("Counter").At(52 + i * 148, 1014, 134, 226);
            counter.Well();
            var icon = counter.Child("Icon").Rect(Anchor.Top, 0, -18, 112, 112).Picture("kit/tiles/base_relic");
            icon.Object.Add<Bump>();
            counters.Add(new(icon, counter.Child("Count").Strip(Anchor.Bottom, 80, 10).Text("0", TextStyles.Number)));
        }
    }

    protected override void Start()
    {
        // Matched tiles fly to their counters as sparks.
        var flights = board.Get<SparkFlights>()!;
        flights.GetGoal = tile => Find(tile.TileID) is { } counter
            ? new SparkGoal(new(counter.Icon.Transform.Position.X, counter.Icon.Transform.Position.Y)) : null;
        flights.OnArrived += CountTile;
        ShowType();
        board.InitializeGrid(tilePattern: null);
        board.PrewarmTiles();
    }

    protected override void Frame()
    {
        var keys = World.Input.KeysPressed;
        int newTypeIndex = typeIndex;
        for (int i = 0; i < typeNames.Length; i++)
            if (keys.Contains(Key.D1 + i)) newTypeIndex = i;
        if (keys.Contains(Key.Right)) newTypeIndex++;
        // Adding 4 instead of subtracting 1 keeps the index from going negative: from 0, left
        // gives 4, and from 4, right gives 5, which the remainder below turns into 0.
        if (keys.Contains(Key.Left)) newTypeIndex += typeNames.Length - 1;
        if (newTypeIndex != typeIndex) ChangeType(newTypeIndex % typeNames.Length);
    }

    /// <summary>
    /// The order matters: ShowType reads the new index and refills the system tiles, and only then
    /// can the search below find the new type's tile.
    /// </summary>
    void ChangeType(int newTypeIndex)
    {
        typeIndex = newTypeIndex;
        ShowType();
        // Only one of the seven kinds differs between the types. It has this tag.
        board.ReplaceTilesWithTag(tiles.SystemTiles.Find(static tile => tile.HasTag(TileTags.alienType))!, TileTags.alienType);
    }

    /// <summary>
    /// Changes the counters' kinds but not their counts, which continue across types.
    /// </summary>
    void ShowType()
    {
        var alienType = World.Resources.Load<AlienTypeScriptable>("ScriptableObjects/TorkType/Type" + typeNames[typeIndex]);
        title.Text = typeNames[typeIndex];
        tiles.ClearSystemTiles();
        for (int i = 0; i < alienType.AlienTiles.Count; i++)
        {
            tiles.AddSystemTile(alienType.AlienTiles[i]);
            (counters[i].Kind, counters[i].Icon.Sprite) = (alienType.AlienTiles[i].TileID, alienType.AlienTiles[i].PrevewTexture);
        }
    }

    void CountTile(TileID kind)
    {
        // A spark that arrives after a change of type may carry a kind that no counter has any
        // more. It isn't counted.
        if (Find(kind) is not { } counter) return;
        counter.Count++;
        counter.Icon.Get<Bump>()!.Play();
        counter.Label.Text = counter.Count.ToString();
    }

    Counter? Find(TileID kind) => counters.Find(counter => counter.Kind == kind);
}
