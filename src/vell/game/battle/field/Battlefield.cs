namespace Vell.Game.Battle;

/// <summary>The referee of the duel: who strikes, and what a projectile hits.</summary>
public sealed class Battlefield : VantrelInitializableBehaviour
{
    /// <summary>Between the homes of the two sides.</summary>
    public float BattleFieldLength => throw new NotImplementedException();

    /// <summary>Takes away all effect zones.</summary>
    public void Clear() => throw new NotImplementedException();
}
