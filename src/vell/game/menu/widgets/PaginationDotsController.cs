using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>Shows a dot for each page, with the current one in another colour. Hidden if there is only one page.</summary>
public sealed class PaginationDotsController : VantrelInitializableBehaviour
{
    [Authored] public Image dotTemplate = null!;
    [Authored] public ScrollAgentPaginationController paginationController = null!;
    [Authored] public Color activeColour = new(0, 1, 1);
    [Authored] public Color inactiveColour = new(0, 0, 1);

    [Inject] readonly Instantiator instantiator = null!;

    /// <summary>The dots of all pages, not only of the active one.</summary>
    readonly List<Image> activeDots = [];

    public void UpdateDots()
    {
        int pages = paginationController.TotalColumns;
        // Always keeps the first dot, of which the others are copies.
        while (activeDots.Count > Math.Max(1, pages))
        {
            activeDots[^1].Object.GameplayDestroy();
            activeDots.RemoveAt(activeDots.Count - 1);
        }
        while (activeDots.Count < pages) activeDots.Add(instantiator.Copy(activeDots[0], activeDots[0].Transform.Parent));
        if (pages == 1) activeDots[0].Color = Color.White.WithAlpha(0);
        else
            for (int i = 0; i < pages; i++)
                activeDots[i].Color = (i == paginationController.ActiveColumn.Current ? activeColour : inactiveColour).WithAlpha(1);
    }

    protected override void Initialized()
    {
        activeDots.Add(dotTemplate);
        paginationController.OnReconfigure += UpdateDots;
        paginationController.ActiveColumn.OnValueChanged += UpdateDots;
        UpdateDots();
    }

    protected override void Destroyed()
    {
        if (!IsInitialized) return;
        paginationController.OnReconfigure -= UpdateDots;
        paginationController.ActiveColumn.OnValueChanged -= UpdateDots;
    }
}
