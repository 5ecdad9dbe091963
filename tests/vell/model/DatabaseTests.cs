namespace Vell.Tests.Model;

public sealed class DatabaseTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Players_see_only_what_is_in_production()
    {
        Mount(("ScriptableObjects/BaseTork/Draft.json", """{ "type": "AlienBaseScriptable", "baseID": "draft" }"""),
            ("ScriptableObjects/BaseTork/Production/Done.json", """{ "type": "AlienBaseScriptable", "baseID": "done" }"""));
        var players = new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: true));
        Assert.NotNull(players.GetAlienBase("done"));
        Assert.Null(players.GetAlienBase("draft"));
        Assert.Contains(test.Entries, entry => entry.Text.Contains("Unable to find Alien with baseID: draft"));
        Assert.NotNull(new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: false)).GetAlienBase("draft"));
    }

    [Fact]
    public void Two_of_one_id_are_refused()
    {
        Mount(("ScriptableObjects/Environments/A.json", """{ "type": "EnvironmentScriptable", "baseID": "same" }"""),
            ("ScriptableObjects/Environments/B.json", """{ "type": "EnvironmentScriptable", "baseID": "same" }"""));
        Assert.Throws<ArgumentException>(() => new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: true)));
    }

    [Fact]
    public void Resources_are_heroes_before_aliens_and_never_equipment()
    {
        Mount(("ScriptableObjects/BaseTork/Production/A.json", """{ "type": "AlienBaseScriptable", "baseID": "both" }"""),
            ("ScriptableObjects/BaseCharacter/Production/B.json", """{ "type": "CharacterBaseScriptable", "baseID": "both" }"""),
            ("ScriptableObjects/BaseEquipment/C.json", """{ "type": "EquipmentBaseScriptable", "baseID": "gear" }"""));
        var database = new VellScriptableDatabase(test.World, new Build(IsReleaseBuild: true));
        Assert.IsType<CharacterBaseScriptable>(database.GetResource("both"));
        Assert.NotNull(database.GetEquipmentBase("gear"));
        Assert.Null(database.GetResource("gear"));
        Assert.Null(database.GetResource(null));
    }

    void Mount(params (string, string)[] files) => test.World.Resources = new(new TestContent(files));

    sealed record Build(bool IsReleaseBuild) : IReleaseBuildService;
}
