/*
 * Checks how zipped bundles join the resources, which of their assets may load, and how damaged
 * input is reported. Zip builds the archives in memory, and a bundle places their files below the
 * folder "Live" of the shared resources. The tests then load the same paths through the bundle and
 * through the resources and compare the results.
 */
using System.IO.Compression;
using System.Text;
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Assets;

public sealed class AssetBundleTests : IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    /// <summary>
    /// The sizes tell which file a crumb came from: 1 and 2 are regular content, 3 is the bundle's
    /// replacement for 2, and 9 must not appear.
    /// </summary>
    readonly Resources resources = new(new TestContent(
        ("Crumb.json", """{ "type": "Crumb", "size": 1 }"""), ("Live/Cake/Crumb.json", """{ "type": "Crumb", "size": 2 }""")));

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_bundle_adds_its_assets_to_the_resources_until_it_is_unloaded()
    {
        // Asking before the bundle exists also ensures that a failed search isn't remembered,
        // because the same path has to load further down.
        Assert.Null(resources.TryLoad<TextResource>("Live/Cake/Recipe"));
        // "../Crumb.json" must not replace the file outside of the bundle's folder.
        var bundle = new AssetBundle("cake", Zip(
            ("Cake/Recipe.txt", "Stir."), ("Cake/Crumb.json", """{ "type": "Crumb", "size": 3, "next": "Live/Cake/Sub/Last" }"""),
            ("Cake/Sub/Last.json", """{ "type": "Crumb", "next": "Crumb" }"""), ("../Crumb.json", """{ "type": "Crumb", "size": 9 }""")), resources, "Live");

        // The names are in lower case, start with the bundle's folder and are sorted by character,
        // which puts "." before "c".
        Assert.Equal(["live/../crumb.json", "live/cake/crumb.json", "live/cake/recipe.txt", "live/cake/sub/last.json"], bundle.AssetNames);
        var crumb = bundle.Load<Crumb>("live/cake/CRUMB.json");
        Assert.Same(crumb, resources.Load<Crumb>("Live/Cake/Crumb"));
        // The bundle's "Last" refers to the crumb outside of the bundle, which has size 1.
        Assert.Equal((3, 1), (crumb!.size, crumb.next!.next!.size));
        // The bundle also finds an asset by its file name alone, and ignores case.
        Assert.Same(crumb.next, bundle.Load<Crumb>("last"));
        Assert.Equal("Stir.", bundle.Load<TextResource>("recipe")!.Text);
        Assert.Equal("Stir.", resources.Load<TextResource>("Live/Cake/Recipe").Text);

        bundle.Unload();

        // The crumb of size 3 was loaded from this path before, so unloading must also drop it
        // from the cache to uncover size 2 again.
        Assert.Equal(2, resources.Load<Crumb>("Live/Cake/Crumb").size);
        Assert.Null(resources.TryLoad<TextResource>("Live/Cake/Recipe"));
        Assert.Empty(resources.Bundles);
    }

    [Fact]
    public void A_bundle_loads_only_allowed_asset_types_and_a_broken_asset_does_not_affect_the_others()
    {
        // Knife and Camera don't have the attribute LiveContent, and a crumb has no weight.
        var bundle = new AssetBundle("cake", Zip(("A.json", """{ "type": "Crumb" }"""), ("B.json", """{ "type": "Knife" }"""),
            ("C.json", """{ "type": "Camera" }"""), ("D.json", """{ "type": "Crumb", "weight": 1 }"""), ("E.json", """{ "type": "Crumb" }""")),
            resources, "Live");

        Assert.Equal(["Live/A", "Live/E"], bundle.LoadAll<Asset>().Select(asset => asset.AssetPath));
        // One error each for B, C and D. They are counted before the lines below ask for two of
        // these files again.
        Assert.Equal(3, test.Entries.Count(entry => entry.Type == LogType.Error));
        Assert.Null(bundle.Load<SceneObject>("C"));
        Assert.Throws<AuthoringException>(() => resources.Load<Knife>("Live/B"));
    }

    [Fact]
    public void A_small_archive_that_claims_to_hold_gigabytes_is_refused()
    {
        byte[] archive = Zip(("Cake.txt", "Stir."));
        // In a ZIP directory entry, the uncompressed size follows 24 bytes after the start of the
        // signature.
        const int UncompressedSizeOffset = 24;
        // The archive has a single file, so the first signature found belongs to its entry.
        int directoryEntry = archive.AsSpan().IndexOf("PK\x01\x02"u8);
        BitConverter.TryWriteBytes(archive.AsSpan(directoryEntry + UncompressedSizeOffset), int.MaxValue);

        Assert.Throws<InvalidDataException>(() => new ContentArchive(archive));
    }

    [Fact]
    public void An_asynchronous_load_that_fails_still_completes_and_reports_its_error()
    {
        // The text isn't a picture, but the call itself must not throw: the error is kept in the
        // request, which is completed by the next frame.
        var request = new Resources(new TestContent(("Art.png", "no picture"))).LoadAsync<Texture>("Art");
        Assert.False(request.IsDone);
        test.Step();
        Assert.True(request.IsDone);
        Assert.IsType<InvalidDataException>(request.Error);
    }

    static byte[] Zip(params (string Name, string Text)[] files)
    {
        var stream = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block must end before the
        // bytes are taken. ToArray still works on the stream that is closed with it.
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
        {
            foreach (var (name, text) in files)
            {
                // This is disposed in each round, since an archive in Create mode allows only one
                // open entry at a time.
                using var file = archive.CreateEntry(name).Open();
                file.Write(Encoding.UTF8.GetBytes(text));
            }
        }
        return stream.ToArray();
    }

    [LiveContent]
    public sealed class Crumb : Asset
    {
        public int size;
        public Crumb? next;
    }

    public sealed class Knife : Asset;
}
