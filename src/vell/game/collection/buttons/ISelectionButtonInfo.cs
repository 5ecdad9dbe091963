namespace Vell.Game.Collection;

/// <summary>The small signs on an element's picture. They are pooled.</summary>
public interface ISelectionButtonInfo
{
    void ReturnToPool();

    /// <param name="setTo">1 is full light, 0 is black.</param>
    void SetDarken(float setTo);
}
