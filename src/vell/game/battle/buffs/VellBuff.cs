using Side = Vell.Game.Battle.VellCombatSystem.Side;

namespace Vell.Game.Battle;

/// <summary>A status that a fighter wears for a while; the components beside it do what it does.</summary>
public sealed class VellBuff : VantrelInitializableBehaviour
{
    public void End() => throw new NotImplementedException();

    public sealed class Factory
    {
        /// <summary>For the side's active fighter. The stats are those of who gives the buff.</summary>
        public VellBuff Create(Side side, AlienStats stats, SceneObject template) => throw new NotImplementedException();
    }
}
