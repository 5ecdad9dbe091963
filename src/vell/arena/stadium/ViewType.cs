namespace Vell.Arena;

/// <summary>What a shot of the stadium shows.</summary>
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

/// <summary>How the sides meet while their teams prepare.</summary>
public enum MatchingViewType
{
    AttackVersusAttack,
    DefenceVersusDefence,
    AttackVersusDefence,
}

/// <summary>What is played over the change from one shot to the next.</summary>
public enum ShotTransitionType
{
    None = 0,
    BoutEnd = 1,
    WipeFast = 5,
}
