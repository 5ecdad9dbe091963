/*
 * Checks which items VellScriptableDatabase finds for a build type and how it resolves IDs. Each
 * test calls Mount to put in-memory JSON files into the resources of its TestWorld, and only then
 * constructs a database from that world. xUnit creates a new instance of the class for each test
 * and disposes it afterwards, so mounted files don't carry over.
 */
namespace Vell.Tests.Model;

public sealed class DatabaseTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Release_builds_contain_only_items_from_production_folders()
    {
        Mount(("ScriptableObjects/BaseTork/Draft.json", """{ "type": "AlienBaseScriptable", "baseID": "draft" }"""),
            ("ScriptableObjects/BaseTork/Production/Done.json", """{ "type": "AlienBaseScriptable", "baseID": "done" }"""));
        var releaseDatabase = new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: true));
        Assert.NotNull(releaseDatabase.GetAlienBase("done"));
        Assert.Null(releaseDatabase.GetAlienBase("draft"));
        // A failed lookup doesn't throw: it returns null and logs the missing ID.
        Assert.Contains(test.Entries, entry => entry.Text.Contains("Unable to find Alien with baseID: draft"));
        // The same files with only the build flag changed, so the folder alone isn't what hides
        // the draft.
        Assert.NotNull(new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: false)).GetAlienBase("draft"));
    }

    [Fact]
    public void Two_items_with_the_same_ID_make_the_database_throw_an_error_that_names_both_files()
    {
        Mount(("ScriptableObjects/Environments/A.json", """{ "type": "EnvironmentScriptable", "baseID": "same" }"""),
            ("ScriptableObjects/Environments/B.json", """{ "type": "EnvironmentScriptable", "baseID": "same" }"""));
        // The constructor itself must throw: no lookup is made here.
        var error = Assert.Throws<ArgumentException>(() => new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: true)));
        Assert.Contains("Environments/A", error.Message);
        Assert.Contains("Environments/B", error.Message);
    }

    [Fact]
    public void Looking_up_a_resource_by_ID_prefers_heroes_to_aliens_and_ignores_equipment()
    {
        Mount(("ScriptableObjects/BaseTork/Production/A.json", """{ "type": "AlienBaseScriptable", "baseID": "both" }"""),
            ("ScriptableObjects/BaseCharacter/Production/B.json", """{ "type": "CharacterBaseScriptable", "baseID": "both" }"""),
            ("ScriptableObjects/BaseEquipment/C.json", """{ "type": "EquipmentBaseScriptable", "baseID": "gear" }"""));
        var database = new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: true));
        Assert.IsType<CharacterBaseScriptable>(database.GetResource("both"));
        Assert.NotNull(database.GetEquipmentBase("gear"));
        // The line before proves that the item was loaded, so null means that GetResource doesn't
        // search equipment.
        Assert.Null(database.GetResource("gear"));
        Assert.Null(database.GetResource(null));
    }

    /// <summary>
    /// Replaces the resources as a whole, so pass all files of a test in one call.
    /// </summary>
    void Mount(params (string, string)[] files) => test.World.Resources = new(new TestContent(files));

    sealed record Build(bool IsReleaseBuild) : IReleaseBuildService;
}
