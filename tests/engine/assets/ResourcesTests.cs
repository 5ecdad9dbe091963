/*
 * Checks how Resources turns JSON files into assets: how values are converted, how references
 * between files are resolved, which files count as content and what an error says. The tests pass
 * in-memory files to CreateResources or a TestContent, load by a path without extension, and
 * inspect the result. Dish has fields of many kinds and serves most of the tests, while Pan and
 * Poster cover a second class and references that can be skipped.
 */
using System.IO.Compression;
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Assets;

public class ResourcesTests
{
    static Resources CreateResources(params (string File, string Text)[] files) => new(new TestContent(files));

    [Fact]
    public void Asset_fields_of_all_types_are_read_and_missing_ones_keep_their_defaults()
    {
        // Files may begin a field's name with an underscore or a capital letter, and may contain comments.
        var dish = CreateResources(
            ("Food/Soup.json", """
                {
                  "type": "Dish",
                  // for people
                  "_price": 24.0, "taste": "Sour", "Tint": [1, 0.5, 0], "glow": "#FF000080", "place": [1, 2.5],
                  "heat": { "keys": [{ "time": 0, "value": 1 }, { "time": 2, "value": 3 }] },
                  "parts": [{ "amount": 3 }, { "type": "Spice", "amount": 1, "hot": true }],
                  "counts": { "Sweet": 2 }, "eaten": ["Sweet", "Sour"], "spot": [4, 5], "optional": null,
                  "next": "Food/Cake", "self": "Food/Soup"
                }
                """),
            // Some editors write a byte order mark at the beginning.
            ("Food/Cake.json", "\uFEFF" + """{ "type": "Dish", "next": "Food/Soup" }""")).Load<Dish>("Food/Soup");

        Assert.Equal(24, dish.Price);
        Assert.Equal(Taste.Sour, dish.taste);
        Assert.Equal(new Color(1, .5f, 0), dish.tint);
        Assert.Equal(new Vector2(1, 2.5f), dish.place);
        // Time 1 is halfway between the keys (0, 1) and (2, 3), which gives 2. The default curve
        // would give 1.
        Assert.Equal(2, dish.heat.Evaluate(1));
        // These are records, so they are compared by value and by class: the second part must
        // really be a Spice, chosen by its "type".
        Assert.Equal([new Ingredient { amount = 3 }, new Spice { amount = 1, hot = true }], dish.parts);
        Assert.Equal(2, dish.counts[Taste.Sweet]);
        // A list of names is combined into flags: Sweet (1) and Sour (2) give 3.
        Assert.Equal(Taste.Sour | Taste.Sweet, dish.eaten);
        Assert.Equal(new Spot(4, 5), dish.spot);
        // The soup refers to itself and the cake refers back to it, so an asset must be findable
        // while its own fields are still being read. Otherwise loading would never end or would
        // create a second soup.
        Assert.Same(dish, dish.self);
        Assert.Same(dish, dish.next!.next);
        Assert.Equal("Soup", dish.next.next!.AssetName);
        Assert.True(dish.next.NextWasLoaded);

        // The file doesn't contain these fields. Texts and lists without a default are empty then, unless they are nullable.
        Assert.Equal(7, dish.weight);
        Assert.Equal("", dish.text);
        Assert.Empty(dish.notes);
        Assert.Null(dish.maybe);
    }

    /// <summary>
    /// A leading dot hides a file, and also hides everything in a folder of that name:
    /// "settings.json" is left out only because of ".vscode".
    /// </summary>
    [Fact]
    public void Hidden_files_and_folders_are_not_treated_as_content()
    {
        using var folder = new DeviceFolder();
        foreach (string file in (ReadOnlySpan<string>)["Food/Soup.json", "Food/.DS_Store", "Food/.#Soup.json", ".vscode/settings.json"])
            File.WriteAllText(Directory.CreateDirectory(Path.Combine(folder.Path, Path.GetDirectoryName(file)!)).FullName + "/" + Path.GetFileName(file), "");
        Assert.Equal(["Food/Soup.json"], new ContentFolder(folder.Path).Files);
    }

    /// <summary>
    /// The first message lists the fields of Dish in the order of their declaration, so adding,
    /// renaming or moving a field there changes it. In the second case, "weight" and "_weight" mean
    /// the same field. List items are counted from 0, so parts[1] is the second one.
    /// </summary>
    [Theory]
    [InlineData("""{ "type": "Dish", "salt": 1 }""", "A.json: salt: unknown field; Dish has price, taste, eaten, tint, glow, place, spot, heat, parts, counts, weight, optional, text, notes, maybe, next, self")]
    [InlineData("""{ "type": "Dish", "weight": 1, "_weight": 2 }""", "A.json: _weight: appears twice")]
    [InlineData("""{ "type": "Dich" }""", "A.json: unknown type 'Dich'")]
    [InlineData("""{ "type": "Dish", "next": "B" }""", "A.json: next: there is no Dish 'B': write a path inside 'content', without extension")]
    [InlineData("""{ "type": "Dish", "next": "a" }""", "A.json: next: there is no Dish 'a': write a path inside 'content', without extension")] // Paths are case-sensitive.
    [InlineData("""{ "type": "Dish", "parts": [{ "amount": 1 }, { "amount": "x" }] }""", "A.json: parts[1].amount: must be a whole number, not \"x\"")]
    [InlineData("""{ "type": "Dish", "taste": "Salty" }""", "A.json: taste: must be one of None, Sweet, Sour, not \"Salty\"")]
    public void An_error_in_an_asset_file_names_the_file_and_the_field(string file, string message)
    {
        // "Good" has no mistake of its own and fails only through its reference to "A".
        var resources = CreateResources(("A.json", file), ("Good.json", """{ "type": "Dish", "next": "A" }"""));

        Assert.Equal(message, Assert.Throws<AuthoringException>(() => resources.Load<Dish>("A")).Message);
        // The half-read asset must not stay in the cache: loading it again, or an asset that refers to it, fails as well.
        Assert.Throws<AuthoringException>(() => resources.Load<Dish>("A"));
        Assert.Throws<AuthoringException>(() => resources.Load<Dish>("Good"));
    }

    /// <summary>
    /// Neither path exists, so the asset can only load if the references are skipped without being
    /// looked up. The last line loads the same file normally to prove that they would fail.
    /// </summary>
    [Fact]
    public void With_LoadsOnlyData_an_asset_loads_without_its_pictures_and_templates()
    {
        var content = new TestContent(("A.json", """{ "type": "Poster", "Title": "home", "Picture": "no/such/picture", "Screen": "no/such/screen" }"""));

        var poster = new Resources(content) { LoadsOnlyData = true }.Load<Poster>("A");

        Assert.Equal("home", poster.Title);
        Assert.Null(poster.Picture);
        Assert.Null(poster.Screen);
        Assert.Throws<AuthoringException>(() => new Resources(content).Load<Poster>("A"));
    }

    [Fact]
    public void Loading_a_folder_returns_its_assets_of_one_class_in_ordinal_order()
    {
        const string dish = """{ "type": "Dish" }""";
        // "Fa" shares the first letter but isn't in the folder "F", and "rig.json" is a list
        // without a type, which must be passed over without an error.
        var resources = CreateResources(("F/b.json", dish), ("F/B.json", dish), ("F/a/z.json", dish), ("F/c.json", """{ "type": "Pan" }"""), ("F/rig.json", "[]"),
            ("Fa.json", dish));

        // Ordinal order compares character codes: "B" is 66, "a" is 97 and "b" is 98. Subfolders
        // are included.
        Assert.Equal(["F/B", "F/a/z", "F/b"], resources.LoadAll<Dish>("F").Select(asset => asset.AssetPath));
        Assert.Equal(["F/c"], resources.LoadAll<Pan>("F").Select(asset => asset.AssetPath));
        // TryLoad returns null if the asset has another class, if the case of the path differs,
        // and if the path would leave a folder through "..".
        Assert.Null(resources.TryLoad<Pan>("F/b"));
        Assert.Null(resources.TryLoad<Dish>("F/C"));
        Assert.Null(resources.TryLoad<Dish>("F/../Fa"));
    }

    [Fact]
    public void Files_of_a_mounted_archive_can_be_loaded_until_it_is_unmounted()
    {
        var zip = new MemoryStream();
        // Leaving this block completes the archive, and the stream stays open for reading its
        // bytes afterwards.
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
            archive.CreateEntry("Cake.json").Open().Write("{ \"type\": \"Dish\", \"next\": \"Soup\" }"u8);
        var resources = CreateResources(("Soup.json", """{ "type": "Dish" }"""));
        var bundle = new ContentArchive(zip.ToArray());

        resources.Mount(bundle, "Sweets");
        // The cake's "Soup" is found beside the mount folder, not in it: references in an archive
        // count from the root of the content.
        Assert.Same(resources.Load<Dish>("Soup"), resources.Load<Dish>("Sweets/Cake").next);
        resources.Unmount(bundle);
        // The cake has been loaded before, so unmounting must remove it from the cache too.
        Assert.Null(resources.TryLoad<Dish>("Sweets/Cake"));
        // Without a folder, LoadAll searches all content, where only the soup is left.
        Assert.Single(resources.LoadAll<Dish>());
    }

    [Flags]
    public enum Taste { None = 0, Sweet = 1, Sour = 2 }

    public sealed class Dish : Asset, IAfterValuesSet
    {
        /// <summary>
        /// Public fields of an asset are read without an attribute, but a private one needs it.
        /// </summary>
        [Authored] int price;
        public Taste taste, eaten;
        public Color tint, glow;
        public Vector2 place;
        public Spot spot;
        public Curve heat = Curve.Line(0, 0, 1, 1);
        /// <summary>
        /// Fields set to null! rely on the loader, which gives them an empty value if the file has
        /// none. A Dish created by code would have null here.
        /// </summary>
        public List<Ingredient> parts = null!;
        public Dictionary<Taste, int> counts = null!;
        public int weight = 7;
        /// <summary>
        /// The type is nullable, so a file may write null for it.
        /// </summary>
        public int? optional = 3;
        public string text = null!;
        public string[] notes = null!;
        public List<int>? maybe;
        public Dish? next, self;

        /// <summary>Whether the next dish had its values when this one was notified. Here, that is the soup with its price of 24.</summary>
        internal bool NextWasLoaded;

        public int Price => price;

        /// <summary>
        /// This becomes true only for the cake. The soup's next dish has a different path, and
        /// without a next dish the comparison is false before the price is read.
        /// </summary>
        void IAfterValuesSet.AfterValuesSet() => NextWasLoaded = next?.AssetPath == "Food/Soup" && next.Price == 24;
    }

    public sealed class Pan : Asset;

    public sealed class Poster : Asset
    {
        public string Title = "";
        public Sprite? Picture;
        public SceneObject? Screen;
    }
    /// <summary>
    /// A file writes this as a list in the order of the parameters: [4, 5] is row 4 and column 5.
    /// </summary>
    public record struct Spot(int Row, int Column);
    public record Ingredient { public int amount; }
    public sealed record Spice : Ingredient { public bool hot; }
}
