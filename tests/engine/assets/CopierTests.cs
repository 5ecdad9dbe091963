/*
 * Checks what Copier duplicates, what it redirects and what it shares when it copies a tree of
 * objects. Most of the tests start with BuildDoor, whose tree has references downwards, upwards,
 * to itself and to an object outside, and then compare the Door components of the source and the
 * copy. One test copies a lone asset through Resources instead.
 */
namespace Vell.Engine.Tests.Assets;

public class CopierTests
{
    static readonly Resources resources = new();

    [Fact]
    public void A_copy_has_the_authored_values_and_its_own_lists_and_plain_data_objects()
    {
        var root = BuildDoor();
        var source = root.Get<Door>()!;
        var copy = Copier.Copy(root);
        var door = copy.Get<Door>()!;

        Assert.Equal(("Door", 3), (copy.Name, copy.Layer));
        Assert.False(copy.IsActive);
        Assert.Equal("Door", door.text);
        // The source has 9 here, but the field isn't marked as Authored, so the copy begins with
        // the default.
        Assert.Equal(0, door.notAuthored);
        Assert.Equal(new Vector3(1, 2, 3), copy.Transform.LocalPosition);
        Assert.Equal(["Handle", "Lock"], copy.Transform.Children.Select(child => child.Object.Name));
        Assert.False(copy.Transform[1].Get<Door>()!.Enabled);
        // A rectangle of 10 by 20 around its center starts at -10/2 = -5 and -20/2 = -10.
        Assert.Equal(new Rect(-5, -10, 10, 20), ((UIRect)copy.Transform[0]).Rect);

        // Changes to the original don't reach the copy.
        source.sizes.Add(5);
        source.data.inner[0].value = 5;
        source.byName["a"] = 5;
        Assert.Equal([1, 2], door.sizes);
        Assert.Equal((1, 1), (door.data.inner[0].value, door.byName["a"]));
    }

    [Fact]
    public void References_within_a_copied_tree_point_into_the_copy_and_all_others_stay_unchanged()
    {
        var root = BuildDoor();
        var source = root.Get<Door>()!;
        var copy = Copier.Copy(root).Get<Door>()!;

        Assert.Same(copy.Transform[0].Object, copy.handle);
        // The owner sits in a plain object inside a list, so references must be redirected at any
        // such depth, and likewise within the struct Part below.
        Assert.Same(copy, copy.data.inner[0].owner);
        Assert.Same(copy.Transform[1], copy.part.Transform);
        // The first door is the handle, which belongs to the tree and is replaced. The second is
        // outside and stays the same object.
        Assert.Equal([copy.Transform[0].Get<Door>()!, source.others[1]], copy.others);
        // Notes and materials are assets, which a copied component shares with its source, unlike
        // its plain data objects.
        Assert.Same(source.shared, copy.shared);
        Assert.Same(source.look, copy.look);

        // When only a child is copied, its references to objects above it still point to the originals.
        var handle = Copier.Copy(source.handle.Get<Door>()!);
        // The source handle has a parent, but its copy becomes a root of its own.
        Assert.Null(handle.Transform.Parent);
        Assert.Same(source, handle.others[0]);
    }

    [Fact]
    public void Authored_events_of_a_copy_call_the_components_of_the_copy()
    {
        var root = BuildDoor();
        var copy = Copier.Copy(root).Get<Door>()!;
        copy.onOpen.Invoke();
        copy.onKnock.Invoke("who");

        // Open() adds 1 and Grow(10) adds 10.
        Assert.Equal(11, copy.notAuthored);
        Assert.Equal("who", copy.Transform[0].Get<Door>()!.text);
        // This is still the value from BuildDoor. Events that called the source would have made it
        // 9 + 1 + 10 = 20.
        Assert.Equal(9, root.Get<Door>()!.notAuthored);
        // A lambda that captures an object would call that object even from copies.
        Assert.Throws<AuthoringException>(() => copy.onOpen.Add(() => copy.Open()));
    }

    [Fact]
    public void Changing_a_copy_of_an_asset_leaves_the_original_unchanged()
    {
        var asset = new Note { lines = ["a"] };
        // Unlike an asset that is merely referred to by a copied component, an asset copied
        // directly gets its own lists.
        var copy = Resources.CopyOf(asset);
        copy.lines.Add("b");
        Assert.Single(asset.lines);
    }

    /// <summary>
    /// Builds an inactive root "Door" with the children "Handle" and "Lock", each with a Door
    /// component, and returns the root. "Outside" is a separate object that the root only refers
    /// to. The children come first because the root's door needs them.
    /// </summary>
    static SceneObject BuildDoor()
    {
        var node = new TemplateNode(new SceneObject("Door"), "Door", resources).Layer(3).Place(1, 2, 3);
        node.Object.SetActive(false);
        var handle = node.Child("Handle").Rect(Anchor.Center, width: 10, height: 20).Add<Door>();
        var outside = new SceneObject("Outside").Add<Door>();
        var locked = node.Child("Lock").Add<Door>(door => door.Enabled = false);
        var door = node.Add<Door>(door =>
        {
            (door.text, door.notAuthored, door.handle, door.others) = ("Door", 9, handle.Object, [handle, outside]);
            door.data = new() { inner = [new() { value = 1, owner = door }] };
            door.part = new(locked.Transform, Weight: 1);
            // Methods of components are passed directly instead of in lambdas, so that a copy can
            // exchange the component they are called on.
            door.onOpen.Add(door.Open).Add(door.Grow, 10);
            door.onKnock.Add(handle.SetText);
        });
        // This closes the circle between handle and root, and has to wait until the root's door
        // exists.
        handle.others = [door];
        return node.Object;
    }

    sealed class Door : Component
    {
        [Authored] public string text = "";
        [Authored] public List<int> sizes = [1, 2];
        [Authored] public Dictionary<string, int> byName = new() { ["a"] = 1 };
        [Authored] public SceneObject handle = null!;
        [Authored] public Door[] others = [];
        [Authored] public PlainData data = new();
        [Authored] public Part part;
        [Authored] public Note shared = new();
        [Authored] public Material look = new("Look", Shader.Plain);
        [Authored] public AuthoredEvent onOpen = new();
        [Authored] public AuthoredEvent<string> onKnock = new();
        /// <summary>
        /// Without the attribute the value isn't copied, which lets the tests use it as a counter
        /// that starts at 0 in each copy.
        /// </summary>
        public int notAuthored;

        public void Open() => notAuthored++;
        public void Grow(int amount) => notAuthored += amount;
        public void SetText(string text) => this.text = text;
    }

    public sealed class Note : Asset { public List<string> lines = []; }

    /// <summary>
    /// This is neither a component nor an asset, so a copy gets its own instance, including fields
    /// that have no attribute.
    /// </summary>
    sealed class PlainData
    {
        public List<Inner> inner = [];
    }

    sealed class Inner
    {
        public int value;
        public Component? owner;
    }

    /// <summary>
    /// As a struct it is copied by value, but the Transform in it is a reference that must be
    /// redirected.
    /// </summary>
    record struct Part(Transform Transform, int Weight);
}
