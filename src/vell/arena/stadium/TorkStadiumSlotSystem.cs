namespace Vell.Arena;

/// <summary>Places the two fighting aliens in the ring, and tells whether they are out of it.</summary>
public sealed class TorkStadiumSlotSystem(GameConstantsScriptable gameConstants)
{
    CombatTorkInstance? leftTork, rightTork;

    public bool LeftTorkKnockedOut => leftTork != null && TorkKnockedOut(leftTork);
    public bool RightTorkKnockedOut => rightTork != null && TorkKnockedOut(rightTork);

    /// <summary>Puts both aliens in the middle.</summary>
    public void InitializeTorks(CombatTorkInstance leftCombatTork, CombatTorkInstance rightCombatTork)
    {
        (leftTork, rightTork) = (leftCombatTork, rightCombatTork);
        leftTork.MoveTorkTo(0);
        rightTork.MoveTorkTo(0);
    }

    public bool TorkKnockedOut(CombatTorkInstance tork) =>
        tork.DistanceFromCenter.Current >= gameConstants.CombatConstantsScriptable.RingOutDistance;
}
