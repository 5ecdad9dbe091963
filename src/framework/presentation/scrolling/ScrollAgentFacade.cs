namespace Vell.Framework.Presentation;

/// <summary>A scroll agent and its pagination, for code that needs both.</summary>
public sealed class ScrollAgentFacade : Component
{
    [Authored] public ScrollAgent? ScrollAgent { get; set; }
    [Authored] public ScrollAgentPaginationController? PaginationController { get; set; }
}
