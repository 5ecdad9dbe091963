namespace Vell.Arena;

/// <summary>Where the two fighting aliens stand in the ring.</summary>
public sealed class TorkStadiumSlotSystem(GameConstantsScriptable gameConstants)
{
    CombatTorkInstance? leftTork, rightTork;

    public bool LeftTorkKnockedOut => leftTork != null && TorkKnockedOut(leftTork);
    public bool RightTorkKnockedOut => rightTork != null && TorkKnockedOut(rightTork);

    /// <summary>Both begin in the middle.</summary>
    public void InitializeTorks(CombatTorkInstance leftCombatTork, CombatTorkInstance rightCombatTork)
    {
        (leftTork, rightTork) = (leftCombatTork, rightCombatTork);
        leftTork.MoveTorkTo(0);
        rightTork.MoveTorkTo(0);
    }

    public bool TorkKnockedOut(CombatTorkInstance tork) =>
        tork.DistanceFromCenter.Current >= gameConstants.CombatConstantsScriptable.RingOutDistance;
}
