/*
 * Checks how object templates are built from JSON files and from code, how their references are
 * connected, and how copies enter a scene. The constructor gives the test world content with the
 * template Bell and a card that refers back to it; Ringer, Chooser and BellCard are the types
 * these files name. BellTemplates adds templates by attribute, which Resources finds under their
 * paths next to the files.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Assets;

public sealed class TemplateTests : IDisposable
{
    /// <summary>
    /// A template whose root has a Ringer and a Chooser. References name an object of the template ("Rope"), one of its components
    /// ("Rope:Ringer") or the path of another file. "onRing" and its "chooser" contain new objects in place of references.
    /// </summary>
    const string Bell = """
        {
          "type": "Ringer", "volume": 3, "name": "Bell", "layer": "Battle",
          "onRing": [[{ "type": "Ringer", "volume": 1, "chooser": "Loud" }, { "type": "Chooser" }], "Rope"],
          "next": "Rope:Ringer",
          "onPull": [{ "target": "Rope", "method": "Say", "argument": "dong" }],
          "card": "Cards/A",
          "components": [{ "type": "Chooser", "enabled": false, "mode": "Loud" }],
          "children": [
            { "name": "Rope", "active": false, "position": [1, 2], "components": [{ "type": "Ringer", "next": "Bell", "any": "Tower/Roof" }] },
            { "name": "Tower", "children": [{ "name": "Roof", "type": "Chooser" }, { "copy": "Templates/Coded", "name": "Nested" }] }
          ]
        }
        """;

    readonly TestWorld test = new();

    /// <summary>
    /// This replaces the world's resources before each test, so the tests must load through the
    /// world to see these files.
    /// </summary>
    public TemplateTests() => test.World.Resources = new(new TestContent(
        ("Templates/Bell.json", Bell),
        ("Templates/Nothing.json", """{ "type": "ObjectTemplate", "children": [{ "name": "A" }] }"""),
        ("Cards/A.json", """{ "type": "BellCard", "bell": "Templates/Bell", "tree": "Templates/Coded" }""")));

    Resources Resources => test.World.Resources;

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_template_file_creates_objects_and_components_with_references_between_them()
    {
        var bell = Resources.Load<Ringer>("Templates/Bell");
        var root = bell.Object;
        var rope = root.Transform.Find("Rope")!.Get<Ringer>()!;
        var tower = root.Transform.Find("Tower")!;

        Assert.Equal(("Bell", 3), (root.Name, bell.volume));
        // Only the root's entry names a layer, so its children take it over.
        Assert.Equal((Layers.Battle, Layers.Battle), (root.Layer, rope.Object.Layer));
        Assert.False(rope.Object.IsActive);
        // The file gives two numbers, and the third stays 0.
        Assert.Equal(new Vector3(1, 2, 0), rope.Transform.LocalPosition);
        Assert.False(root.Get<Chooser>()!.Enabled);
        Assert.Same(rope, bell.next);
        // The file says just "Bell", the name of the root object. The field's type then selects
        // the Ringer on it.
        Assert.Same(bell, rope.next);
        // The path leads through the tree of this template: "Roof" below "Tower".
        Assert.Same(tower[0].Get<Chooser>(), rope.any);
        Assert.Equal(2, bell.onRing.Count);
        // The first entry of "onRing" is a list of components, which creates a new object. Its
        // "chooser" is written in the short form.
        Assert.Equal(Mode.Loud, bell.onRing[0].Get<Ringer>()!.chooser.mode);
        Assert.Same(rope.Object, bell.onRing[1]);
        // The event targets the object "Rope" and finds the method Say on its Ringer.
        bell.onPull.Invoke();
        Assert.Equal("dong", rope.text);
        // The text is the name the template had when its builder ran, so it is "Coded" although
        // the copy is called "Nested".
        Assert.Equal("Coded", tower.Find("Nested")!.Get<Ringer>()!.text);

        // The bell refers to the card and the card to the bell, so the template must be available
        // to the card before it is finished.
        Assert.Same(bell, bell.card!.bell);
        Assert.Same(Resources.Load<Template>("Templates/Coded").Root, bell.card.tree);
        // Only copies of a template enter a scene.
        Assert.Empty(test.Scene.Roots);
    }

    /// <summary>
    /// The text must be bound before copying, because Created stores what it finds at that moment.
    /// The loaded template itself must stay without it.
    /// </summary>
    [Fact]
    public void A_copy_of_a_template_is_injected_before_its_first_callback()
    {
        test.World.Container.Bind<string>().ToInstance("ding");
        var copy = test.Scene.Container.Instantiator.Copy<Ringer>("Templates/Bell");

        Assert.Equal("ding", copy.SoundWhenCreated);
        Assert.Equal("", Resources.Load<Ringer>("Templates/Bell").SoundWhenCreated);
    }

    [Fact]
    public void Loading_a_folder_returns_templates_from_files_and_from_code_sorted_together() =>
        Assert.Equal(["Templates/Bell", "Templates/Coded", "Templates/Nothing"], Resources.LoadAll<Template>("Templates").Select(template => template.Path));

    /// <summary>
    /// A place in a message is the path from the root of the file, with list items counted from 0.
    /// The fields of Ringer are listed in the order of their declaration and leave out those
    /// without Authored, so changing that class changes a message here.
    /// </summary>
    [Theory]
    [InlineData("""{ "type": "Ringer", "next": "Rope" }""", "T.json: next: there is no Ringer 'Rope': write the name of an object in this template, or a path inside 'content' without extension")]
    [InlineData("""{ "type": "Ringer", "next": "A", "children": [{ "name": "A" }] }""", "T.json: next: the object 'A' has no component Ringer")]
    [InlineData("""{ "type": "Ringer", "children": [{ "components": [{ "type": "Ringer", "pitch": 1 }] }] }""",
        "T.json: children[0].components[0].pitch: unknown field; Ringer has volume, text, onRing, next, any, chooser, card, onPull")]
    [InlineData("""{ "type": "ObjectTemplate", "children": [{ "nam": "A" }] }""", "T.json: children[0]: unknown field 'nam'; an object has type, name, active, layer, position, rotation, scale, components, children, copy")]
    [InlineData("""{ "type": "ObjectTemplate", "childen": [] }""", "T.json: unknown field 'childen'; an object has type, name, active, layer, position, rotation, scale, components, children, copy")]
    [InlineData("""{ "type": "ObjectTemplate", "children": [{ "type": null }] }""", "T.json: children[0]: must be a text, not null")]
    [InlineData("""{ "type": "ObjectTemplate", "components": [{ "type": null }] }""", "T.json: components[0]: must be a text, not null")]
    [InlineData("""{ "type": "ObjectTemplate", "children": [{ "copy": null }] }""", "T.json: children[0].copy: must be a text, not null")]
    [InlineData("""{ "type": "ObjectTemplate", "children": [{ "type": "Transform" }] }""", "T.json: children[0]: each object already has a Transform: set the object's \"position\", \"rotation\" and \"scale\"")]
    [InlineData("""{ "type": "Ringer", "onRing": ["T", [{ "type": "Ringer", "chooser": { "mode": 1 } }]], "components": [{ "type": "Chooser" }] }""",
        "T.json: onRing[1].components[0].chooser.mode: must be one of Quiet, Loud, not 1")]
    [InlineData("""{ "type": "Ringer", "children": { "name": "A" } }""", "T.json: children: must be a list of children, not { \"name\": \"A\" }")]
    public void An_error_in_a_template_file_names_its_place(string file, string message)
    {
        var resources = new Resources(new TestContent(("T.json", file)));
        Assert.Equal(message, Assert.Throws<AuthoringException>(() => resources.Load<Template>("T")).Message);
    }

    /// <summary>
    /// Files must use the names: the number 1 is refused even though it is the value of Loud.
    /// </summary>
    public enum Mode { Quiet, Loud }

    [Fact]
    public void A_wildcard_builder_makes_all_templates_of_a_folder_that_have_no_builder_of_their_own()
    {
        // These resources have no files, so what they load comes from the builders in
        // BellTemplates.
        using var world = new World { Resources = new() };
        // "Small" has no builder of its own and gets its name as text from the wildcard. For
        // "Big", the exact path wins over the wildcard.
        Assert.Equal(["Small", "special"], new[] { "Family/Bells/Small", "Family/Bells/Big" }.Select(bell => world.Resources.Load<Ringer>(bell).text));
        Assert.Contains("Family/Bells/Big", world.Resources.Paths);
        // Paths lists templates that can be loaded, and the pattern itself isn't one.
        Assert.DoesNotContain("Family/Bells/*", world.Resources.Paths);
        // The star stands for a single name, so it doesn't reach into deeper folders.
        Assert.Null(world.Resources.TryLoad<Ringer>("Family/Bells/Small/Clapper"));
    }

    /// <summary>The short form lets files write the mode alone: "Loud" instead of { "mode": "Loud" }.</summary>
    [ShortForm("mode")]
    public sealed class Chooser : Component
    {
        [Authored] public Mode mode;
    }

    public sealed class Ringer : Component
    {
        /// <summary>
        /// The container fills this in for copies. The empty default is what remains where nothing
        /// is injected.
        /// </summary>
        [Inject] readonly string sound = "";

        [Authored] public int volume;
        [Authored] public string text = null!;
        [Authored] public List<SceneObject> onRing = null!;
        [Authored] public Ringer? next;
        [Authored] public Component? any;
        [Authored] public Chooser chooser = null!;
        [Authored] public BellCard? card;
        [Authored] public AuthoredEvent onPull = new();
        /// <summary>
        /// Unlike an asset, a component needs the attribute Authored even on public fields, so
        /// files can't set this one.
        /// </summary>
        public string SoundWhenCreated = "";

        public void Say(string text) => this.text = text;

        /// <summary>
        /// Keeping the value of this moment shows whether injection came first; a later injection
        /// would leave the text empty.
        /// </summary>
        protected override void Created() => SoundWhenCreated = sound;
    }

    /// <summary>
    /// Both fields can name a template file, and their type decides what they receive: its Ringer
    /// or its root object.
    /// </summary>
    public sealed class BellCard : Asset
    {
        public Ringer? bell;
        public SceneObject? tree;
    }
}

/// <summary>Templates that are built by code instead of being read from a file.</summary>
static class BellTemplates
{
    /// <summary>
    /// The text is taken from the object's name, which is the last part of the path. This lets the
    /// tests see for which path the builder ran.
    /// </summary>
    [Template("Templates/Coded")]
    static void Coded(TemplateNode node) => node.Add<TemplateTests.Ringer>(ringer => ringer.text = node.Object.Name);

    [Template("Family/Bells/*")]
    static void Bell(TemplateNode node) => Coded(node);

    [Template("Family/Bells/Big")]
    static void BigBell(TemplateNode node) => node.Add<TemplateTests.Ringer>(ringer => ringer.text = "special");
}
