namespace Vell.Framework.Presentation;

/// <summary>A scroll agent with its pages, for whoever needs both.</summary>
public sealed class ScrollAgentFacade : Component
{
    [Authored] public ScrollAgent? ScrollAgent { get; set; }
    [Authored] public ScrollAgentPaginationController? PaginationController { get; set; }
}
