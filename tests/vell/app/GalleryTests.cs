/*
 * Opens pages of the debug gallery in a fresh world, uses them, draws a frame and closes them
 * again. Pages are looked up by name, so a separate test reports names that several pages share.
 */
using Vell.App.Debug;

namespace Vell.Tests.App;

public class GalleryTests
{
    /// <summary>
    /// Distinct keeps a shared name from yielding two equal cases. The test below would open the
    /// first page of that name both times.
    /// </summary>
    public static TheoryData<string> Pages => [.. Gallery.Pages.Select(page => page.Name).Distinct()];

    [Fact]
    public void Every_gallery_page_has_a_name_of_its_own() => Authored.ReferenceTests.AssertNone(Gallery.Pages.GroupBy(static page => page.Name).Where(static pages => pages.Count() > 1)
        .Select(static pages => $"{string.Join(" and ", pages.Select(static page => page.GetType().Name))} have the same Name: '{pages.Key}'"));

    [Theory, MemberData(nameof(Pages))]
    public void Every_gallery_page_can_be_opened_used_and_closed(string name)
    {
        using var test = new TestWorld();
        test.World.Scenes.Register(Gallery.Scene);
        var gallery = test.World.Scenes.Load(Gallery.SceneName).Find<Gallery>()!;
        var page = Gallery.Pages.First(page => page.Name == name);
        gallery.Open(page);
        test.Step(2);
        page.Interact(gallery.Current!);
        // This frame is also drawn, because some errors only occur then.
        test.World.Frame(1 / 60d, renderFrame: new());
        gallery.Close();
        test.Step(2);
    }
}
