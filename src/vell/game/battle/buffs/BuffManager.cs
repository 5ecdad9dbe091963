using Side = Vell.Game.Battle.VellCombatSystem.Side;

namespace Vell.Game.Battle;

/// <summary>Lets each side wear one buff at a time.</summary>
public sealed class BuffManager : VantrelInitializableBehaviour
{
    public void SpawnBuff(Side side, AlienStats stats, SceneObject template) => throw new NotImplementedException();
    public void ClearAll() => throw new NotImplementedException();
}
