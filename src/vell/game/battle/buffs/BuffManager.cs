namespace Vell.Game.Battle;

/// <summary>Allows each side one buff at a time: a new buff ends the old one.</summary>
public sealed class BuffManager : VantrelInitializableBehaviour
{
    [Inject] readonly VellBuff.Factory factory = null!;

    VellBuff? leftBuffSlot, rightBuffSlot;

    /// <param name="stats">The stats of the alien that gives the buff.</param>
    public void SpawnBuff(Side side, AlienStats stats, SceneObject template)
    {
        if (side == Side.Left) Replace(ref leftBuffSlot, side, stats, template);
        else if (side == Side.Right) Replace(ref rightBuffSlot, side, stats, template);
    }

    public void ClearAll()
    {
        End(leftBuffSlot);
        End(rightBuffSlot);
    }

    void Replace(ref VellBuff? slot, Side side, AlienStats stats, SceneObject template)
    {
        End(slot);
        slot = factory.Create(side, stats, template);
    }

    static void End(VellBuff? buff)
    {
        if (buff.IsAlive()) buff.End();
    }
}
