namespace Kestra.Vantrel;

/// <summary>A piece of screen content. Its owner positions the rectangle, and calls <see cref="Finish"/> once when the content is no longer needed.</summary>
public interface IFinishableRectContent
{
    UIRect RectContents { get; }
    void Finish();
}
