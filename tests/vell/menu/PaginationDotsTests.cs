/*
 * Checks that the row of dots follows the number of columns and the active column of a
 * ScrollAgentPaginationController. The test reconfigures the same controller from 4 columns to 1
 * and then to 3, and reads the dots as a string after each change.
 */
using Vell.Framework.Presentation;
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class PaginationDotsTests
{
    [Fact]
    public void Each_page_has_a_pagination_dot_unless_there_is_only_one_page()
    {
        using var test = new TestWorld();
        var row = test.Scene.Create("Row");
        var template = row.CreateChild("Dot", isRect: true).Add<Image>();
        var inactivePages = test.Scene.Create("Pages");
        // While inactive, the pages need no content that scrolls.
        inactivePages.SetActive(false);
        var pages = inactivePages.Add<ScrollAgentPaginationController>();
        var dots = new PaginationDotsController { dotTemplate = template, paginationController = pages, activeColour = new(1, 0, 0), inactiveColour = new(0, 0, 1) };
        row.Add(dots);
        test.Scene.Container.Inject(dots);
        test.Step();

        pages.Reconfigure(new(columns: 4));
        // Columns count from 0, so column 2 is the third dot.
        pages.SetActiveColumn(2);
        Assert.Equal("0010", DescribeDots());
        pages.Reconfigure(new(columns: 1));
        test.Step();
        // One dot remains for the single page, but it is fully transparent.
        Assert.Equal("-", DescribeDots());
        pages.Reconfigure(new(columns: 3));
        // The hidden dot is visible again, and the first page is the current one, not column 2
        // from before.
        Assert.Equal("100", DescribeDots());

        // 1 is the current page's dot, 0 another page's, and - a hidden one.
        string DescribeDots() => string.Concat(row.GetAllInChildren<Image>().Select(dot => dot.Color.A == 0 ? "-" : dot.Color.R == 1 ? "1" : "0"));
    }
}
