namespace Kestra.Vantrel;

/// <summary>A piece of screen content; its holder places the rectangle and calls <see cref="Finish"/> once when done with it.</summary>
public interface IFinishableRectContent
{
    UIRect RectContents { get; }
    void Finish();
}
