using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>The movement of the fighter. Speeds are distances per 1/60 s.</summary>
public sealed partial class VellCharacterBattleController
{
    const float offscreenDist = 20, swapSpeed = 2;

    /// <summary>
    /// Fighters slow down when they are closer to their goal than <see cref="easeDistance"/>. <see cref="easeModifier"/> is their share of the full
    /// speed from there on, which falls with the distance, but not below <see cref="easeMax"/>.
    /// </summary>
    const float easeMax = .1f, easeDistance = 5, easeModifier = .5f;
    const float NoSpeed = .0001f;

    /// <summary>A fighter that is closer to its home than this is already there.</summary>
    const float HomeTolerance = 1;

    /// <summary>How far a fighter must walk home for the soft sound, and for the loud one.</summary>
    const float SoftSoundDistance = 2, LoudSoundDistance = 5;

    BattleState state;
    Vector3 neutralPosition, lastPosition;

    /// <summary>1 if the opponent is on the right, -1 if on the left.</summary>
    int direction = 1;
    float moveSpeed = .15f, returnSpeed = 1;
    bool triggerAttack, readyingAttack, doingAttack;

    enum BattleState
    {
        Idle = 0,
        Walking = 1,
        Attacking = 2,
        Returning = 3,

        /// <summary>The fight is over for this fighter.</summary>
        Inactive = 4,
        Intro = 5,
        SwapOut = 6,
        SwapIn = 7,
    }

    public Vector3 LastPosition => lastPosition;
    public Vector3 CurrPosition => Transform.Position;

    /// <summary>Where the fighter stands while it has nothing to do.</summary>
    public Vector3 NeutralPosition => neutralPosition;
    public bool IsIdle => state == BattleState.Idle;

    /// <summary>Whether the fighter stands at home and its side has no running or waiting ability.</summary>
    public bool IsAbleToSwap => abilityManager.CurrentQueueLengthForSide(side) <= 0 && !abilityManager.IsSideDoingAbility(side) && IsIdle;

    /// <summary>Whether the fighter is running at the opponent, or waiting there until the <see cref="Battlefield"/> lets it strike.</summary>
    public bool ReadyingAttack => readyingAttack;

    /// <summary>Whether the fighter is striking: from <see cref="TriggerAttack"/> until it turns back.</summary>
    public bool DoingAttack => doingAttack;

    bool IsComingHome => state is BattleState.Returning or BattleState.SwapIn;
    bool IsBeingAttacked => BeingAttackedManager.AnyLensesExist();

    float X
    {
        get => Transform.LocalPosition.X;
        set => Transform.LocalPosition = Transform.LocalPosition with { X = value };
    }

    // Only projectiles use these: a fighter moves in FixedFrame, and its abilities do the damage.
    void IBattleObject.DoPayLoad(IBattleObject other) { }
    void IBattleObject.DoMovement() { }

    /// <summary>Lets the fighter strike, if it is ready to.</summary>
    public void TriggerAttack()
    {
        if (!readyingAttack) return;
        (triggerAttack, readyingAttack, doingAttack) = (true, false, true);
    }

    /// <summary>Runs towards the opponent until <see cref="TriggerAttack"/> is called.</summary>
    /// <param name="movementSpeed">0 means the speed from the settings.</param>
    /// <param name="toResolve">Resolved when the fighter may strike.</param>
    public IEnumerator RushForward(int animationIndex, float animationSpeed, float movementSpeed, Deferred toResolve)
    {
        // Resets a permission to strike that an interrupted ability has left behind: with it, the new ability would strike from afar.
        (readyingAttack, triggerAttack) = (state != BattleState.Inactive, false);
        if (state != BattleState.Inactive)
        {
            state = BattleState.Walking;
            Play(BattleArtInfo.AnimationNameRushForward[animationIndex], loop: true, animationSpeed);
        }
        moveSpeed = MathF.Abs(movementSpeed) < NoSpeed ? gameSettings.MoveForwardSpeed : movementSpeed;
        matchSoundManager.RushForwardHard();

        while (state == BattleState.Walking)
        {
            if (IsBeingAttacked && SkeletalAnimation.Playback.CurrentName != IdleAnimation) Play(IdleAnimation, loop: true, animationSpeed);
            if (triggerAttack)
            {
                triggerAttack = false;
                break;
            }
            yield return null;
        }
        toResolve.Resolve();
    }

    /// <summary>Walks home, after waiting for opponents that are about to strike.</summary>
    /// <param name="movementSpeed">0 means the speed from the settings.</param>
    /// <param name="toResolve">Resolved when the fighter is at home, or if it can't walk there.</param>
    public IEnumerator ReturnToNeutral(float animationSpeed, float movementSpeed, Deferred toResolve)
    {
        SkeletalAnimation.SortingOrder = 0;
        if (state == BattleState.Inactive)
        {
            toResolve.Resolve();
            yield break;
        }
        doingAttack = false;
        if (IsBeingAttacked) Play(IdleAnimation, loop: true, animationSpeed);
        while (IsBeingAttacked) yield return null;
        // The fighter has been swapped for another alien or beaten, or is already running to its next strike.
        if (!IsActiveAndEnabled || state == BattleState.Inactive || readyingAttack)
        {
            toResolve.Resolve();
            yield break;
        }

        float distance = MathF.Abs(X - neutralPosition.X);
        if (distance < HomeTolerance) StandIdle();
        else if (!IsComingHome) WalkBack(animationSpeed, movementSpeed, distance);
        while (IsComingHome) yield return null;
        toResolve.Resolve();
    }

    /// <summary>Gives up the attack and walks home, because the ability behind it was interrupted.</summary>
    public void CancelAttack()
    {
        GiveUpAttack();
        if (!IsIdle) StartRoutine(ReturnToNeutral(animationSpeed: 1, movementSpeed: 0, new Deferred()));
    }

    /// <summary>Appears in the place of the other fighter, waits until the side's abilities have ended, and goes home.</summary>
    public IEnumerator TakePlaceOf(VellCharacterBattleController other)
    {
        Transform.Position = other.Transform.Position;
        while (!IsAbleToSwap) yield return null;
        if (MathF.Abs(X - neutralPosition.X) >= HomeTolerance) yield return ReturnToNeutral(animationSpeed: 1, movementSpeed: 0, new Deferred());
    }

    /// <summary>Runs off to the right, beyond the edge of the screen. Only enemies are swapped this way.</summary>
    public IEnumerator SwapOut()
    {
        yield return WaitForEndOfFrame.Instance;
        PlayRunAnimation(BattleArtInfo.AnimationNameRushBack);
        GiveUpAttack();
        state = BattleState.SwapOut;
    }

    /// <summary>Runs in from beyond the right edge to its home.</summary>
    public IEnumerator SwapIn()
    {
        // A fighter that waits beyond the edge runs in by itself. Any other already stands at home, so its picture has to run in. The event is raised
        // before the frame is drawn, or the fighter would be seen at home first.
        if (X <= neutralPosition.X) OnSwapIn?.Invoke();
        yield return WaitForEndOfFrame.Instance;
        GiveUpAttack();
        state = BattleState.SwapIn;
        PlayRunAnimation(BattleArtInfo.AnimationNameRushForward);
    }

    protected override void FixedFrame()
    {
        if (state == BattleState.Inactive) return;
        lastPosition = Transform.Position;
        switch (state)
        {
            case BattleState.Walking:
                WalkToOpponent();
                break;
            case BattleState.SwapOut:
                if (X > neutralPosition.X + offscreenDist) Arrive(neutralPosition.X + offscreenDist);
                else Move(swapSpeed * Ease(X - neutralPosition.X));
                break;
            case BattleState.SwapIn:
                if (X < neutralPosition.X) Arrive(neutralPosition.X);
                else Move(-swapSpeed * Ease(X - neutralPosition.X));
                break;
            case BattleState.Returning:
                if ((X - neutralPosition.X) * direction < 0) Arrive(neutralPosition.X);
                else Move(-direction * returnSpeed * Ease(X - neutralPosition.X));
                break;
        }
    }

    protected override void Deactivated()
    {
        GiveUpAttack();
        if (state is BattleState.Walking or BattleState.Returning) state = BattleState.Idle;
    }

    /// <summary>Resets the attack of a fighter that leaves the field. Otherwise, the opponent would wait for it for ever.</summary>
    void GiveUpAttack() => (triggerAttack, readyingAttack, doingAttack) = (false, false, false);

    void WalkToOpponent()
    {
        float gap = Battlefield.GapBetween(combatSystem.PlayerCharacterBattleController, combatSystem.EnemyCharacterBattleController);
        float remainingDistance = gap - Battlefield.MeleeRange;
        if (remainingDistance < 0)
        {
            // Stops running on the spot while the fighter has to wait, or when the fight has ended before its strike.
            if (SkeletalAnimation.Playback.CurrentName != IdleAnimation && !doingAttack) Play(IdleAnimation, loop: true);
            return;
        }
        Move(moveSpeed * direction * (remainingDistance < easeDistance ? MathF.Max(remainingDistance / easeDistance * easeModifier, easeMax) : 1));
    }

    void WalkBack(float animationSpeed, float movementSpeed, float distance)
    {
        if (distance > LoudSoundDistance) matchSoundManager.RushBackHard();
        else if (distance > SoftSoundDistance) matchSoundManager.RushBack();
        state = BattleState.Returning;
        if (BattleArtInfo.AnimationNameRushBack is [var back, ..]) Play(back, loop: true, animationSpeed);
        returnSpeed = MathF.Abs(movementSpeed) < NoSpeed ? gameSettings.MoveBackSpeed : movementSpeed;
    }

    void PlayRunAnimation(IReadOnlyList<string> animations)
    {
        if (animations is [{ Length: > 0 } animation, ..]) StartRoutine(DoAnimation(animation, speed: 1, loops: true, lockAnimation: false));
    }

    void Arrive(float x)
    {
        X = x;
        StandIdle();
    }

    void StandIdle()
    {
        state = BattleState.Idle;
        Play(IdleAnimation, loop: true);
    }

    void Move(float speed) => X += speed * World.Time.FixedDelta * Battlefield.StepsPerSecond;

    static float Ease(float distance)
    {
        distance = MathF.Abs(distance);
        return distance >= easeDistance ? 1 : MathF.Max(distance / easeDistance * easeModifier, easeMax);
    }
}
