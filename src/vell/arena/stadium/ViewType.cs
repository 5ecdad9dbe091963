namespace Vell.Arena;

/// <summary>The types of a stadium's shots.</summary>
public enum ViewType
{
    RingOutFinish,
    StaminaFinish,
    BurstFinish,
    Launch,
    MutualStaminaFinish,
    Attack,
    StaminaDrain,
}

/// <summary>The view of both aliens while their teams prepare. Depends on whether each alien is better at attack or at defence.</summary>
public enum MatchingViewType
{
    AttackVersusAttack,
    DefenceVersusDefence,
    AttackVersusDefence,
}

/// <summary>The effect that covers the change from one shot to the next.</summary>
public enum ShotTransitionType
{
    None = 0,
    BoutEnd = 1,
    WipeFast = 5,
}
