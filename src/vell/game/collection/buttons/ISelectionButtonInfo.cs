namespace Vell.Game.Collection;

/// <summary>The small labels on an element's picture, such as its stars, level or timer. They are pooled.</summary>
public interface ISelectionButtonInfo
{
    void ReturnToPool();

    /// <param name="brightness">Between 0 (black) and 1 (full brightness).</param>
    void SetDarken(float brightness);
}
