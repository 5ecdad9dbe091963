using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A part of a shot that is told when a bout appears in it and leaves it.</summary>
public interface IBoutViewLifetimeListener
{
    void BoutViewActivating(IBoutViewInfo info);
    void BoutViewDeactivated(IBoutViewInfo info);
}

/// <summary>Plays a shot: it begins when all its parts know the bout, and ends before they forget it.</summary>
public interface IBoutViewInitializer
{
    void BoutViewActivated(IBoutViewInfo boutInfo);
    void BoutViewDeactivating(IBoutViewInfo boutInfo);
}

/// <summary>Shows where an alien of the shot was hit.</summary>
public interface IBoutViewCombatEffectListener
{
    void SpawnEffect(Direction direction, ShotEffectInfo info);
}
