namespace Vell.Legacy.Arena;

/// <summary>A part of a shot that is told when a bout appears in it and leaves it.</summary>
public interface IBoutViewLifetimeListener
{
    void BoutViewActivating(IBoutViewInfo info);
    void BoutViewDeactivated(IBoutViewInfo info);
}
