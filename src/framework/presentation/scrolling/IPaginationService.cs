namespace Vell.Framework.Presentation;

public interface IPaginationService
{
    /// <summary>The page within which the view has to stay. Null if it can show any part of the content.</summary>
    Rect? PaginatedBounds { get; }
}
