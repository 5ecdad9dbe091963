namespace Vell.Framework.Presentation;

public interface IPaginationService
{
    /// <summary>The page to stay on; null: anywhere in the content.</summary>
    Rect? PaginatedBounds { get; }
}
