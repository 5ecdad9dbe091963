using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A part of a camera shot that is notified when a bout appears in it and when the bout leaves.</summary>
public interface IBoutViewLifetimeListener
{
    void BoutViewActivating(IBoutViewInfo info);
    void BoutViewDeactivated(IBoutViewInfo info);
}

/// <summary>Plays a shot. It begins after all parts of the shot have been given the bout, and ends before it is taken from them.</summary>
public interface IBoutViewInitializer
{
    void BoutViewActivated(IBoutViewInfo boutInfo);
    void BoutViewDeactivating(IBoutViewInfo boutInfo);
}

/// <summary>Shows an effect where an alien in the shot was hit.</summary>
public interface IBoutViewCombatEffectListener
{
    void SpawnEffect(Direction direction, ShotEffectInfo info);
}
