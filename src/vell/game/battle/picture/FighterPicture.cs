namespace Vell.Game.Battle;

/// <summary>
/// Everything about a fighter that is only visual: where it is drawn, its shadow, the dust that it raises, and how it reacts to a hit.
/// </summary>
[CallbackOrder(Late = 50)]
public sealed class FighterPicture : Component
{
    const float FreezeTime = .06f, EnterTime = .45f, PuffTime = .11f, DodgeTime = .3f;

    /// <summary>The speed, in units per second, above which a fighter raises dust.</summary>
    const float DustSpeed = 4;

    /// <summary>The distance from which a new fighter runs in.</summary>
    static readonly float entranceDistance = BattleLine.FromPixels(500);

    /// <summary>How far from the middle of the figure numbers start while the icon of an ability is shown there.</summary>
    static readonly float besideIcon = BattleLine.FromPixels(130);

    /// <summary>How far a fighter moves back when it dodges a hit.</summary>
    static readonly float sideStep = BattleLine.FromPixels(110);

    /// <summary>Where blows land and shots start, relative to the feet.</summary>
    static readonly Vector3 front = new(BattleLine.FromPixels(120), BattleLine.FromPixels(210), 0);

    [Authored] internal VellCharacterBattleController fighter = null!;
    [Authored] internal Transform shadow = null!;
    [Authored] internal ParticleSystem dust = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [InjectOptional] readonly StageCamera? stageCamera;
    readonly HitFlash flash = new();
    float enterTimeLeft, dodgeTimeLeft, timeToNextPuff, lastDrawnDistance, iconShownUntil;
    StepSmoother distanceSmoother;
    bool hasCollapsed;

    /// <summary>The greatest distance from home of the current run, in the rules of the battle and as drawn.</summary>
    float farthestDistance, farthestDrawnDistance;

    /// <summary>How much closer to the opponent a wide figure is drawn at home, so that all of it is on the screen.</summary>
    float inset;

    /// <summary>How far the figure is drawn from its actual position, towards the opponent.</summary>
    public float Shift { get; private set; }

    /// <summary>Where numbers start: over the figure, or beside the icon of an ability that it has just started.</summary>
    public float NumbersX => Feet.X + (World.Time.Now < iconShownUntil ? besideIcon * Direction : 0);
    public Vector3 Front => fighter.ArtContainer.Transform.ToWorld(front + new Vector3(Shift, 0, 0));

    /// <summary>The ground under the figure, where it is drawn.</summary>
    public Vector3 Feet => fighter.Transform.ToWorld(new(Shift * Direction, 0, 0));

    float AheadOfHome => (fighter.Transform.LocalPosition.X - fighter.NeutralPosition.X) * Direction;
    float Direction => fighter.Side == Side.Left ? 1 : -1;

    /// <summary>Stops the animation for a moment, which makes a hit look heavy.</summary>
    public void Freeze() => fighter.SkeletalAnimation.Playback.Hold(FreezeTime);

    /// <summary>Keeps numbers beside the icon of an ability that is shown over the fighter for this time.</summary>
    public void MoveNumbersAside(float seconds) => iconShownUntil = World.Time.Now + seconds;

    /// <summary>Lies down for the rest of the battle.</summary>
    public void Collapse()
    {
        hasCollapsed = true;
        LieDown(fromStart: true);
    }

    // Subscribes before Start, because a new fighter is told to run in before its first frame.
    protected override void Created() => fighter.OnSwapIn += () => enterTimeLeft = EnterTime;

    protected override void Start()
    {
        inset = MathF.Max(0, BattleLine.FromPixels(GetReachBehind()) - BattleLine.RoomBehind);
        fighter.OnHit += TakeHit;
        fighter.OnDodge += () =>
        {
            dodgeTimeLeft = DodgeTime;
            fighter.SkeletalAnimation.Get<FighterVoice>()?.Dodge();
        };
        fighter.SkeletalAnimation.Playback.MarkerReached += marker =>
        {
            if (marker == "land") dust.Emit(8);
        };
    }

    protected override void Deactivated() => flash.End(fighter.SkeletalAnimation);

    protected override void LateFrame()
    {
        float delta = World.Time.Delta;
        var figure = fighter.SkeletalAnimation;
        flash.Fade(figure);
        if (enterTimeLeft > 0) RunIn(delta);
        if (hasCollapsed && figure.Playback.CurrentName == fighter.BattleArtInfo.AnimationNameIdle[0]) LieDown(fromStart: false);

        float ahead = AheadOfHome;
        dodgeTimeLeft = MathF.Max(0, dodgeTimeLeft - delta);
        Shift = distanceSmoother.Smooth(GetDrawnDistance(ahead), World.Time) - ahead - Ease.In.Apply(enterTimeLeft / EnterTime) * entranceDistance
            - MathF.Sin(dodgeTimeLeft / DodgeTime * MathF.PI) * sideStep;
        figure.Transform.LocalPosition = new(Shift, 0, 0);
        shadow.LocalPosition = new(Shift * Direction, 0, 0);
        RaiseDust(ahead + Shift, delta);
    }

    /// <summary>Returns how far the figure reaches behind its feet in its idle animation, in units of the drawing.</summary>
    float GetReachBehind()
    {
        const int Poses = 8;
        var figure = new Skeleton(fighter.SkeletalAnimation.Data!);
        var idle = figure.Play(fighter.BattleArtInfo.AnimationNameIdle[0]);
        float reach = 0;
        for (int i = 0; i < Poses; i++)
        {
            figure.Update(idle.Duration / Poses);
            reach = MathF.Max(reach, -figure.Bounds.X);
        }
        return reach;
    }

    float GetDrawnDistance(float ahead)
    {
        // The way home is drawn at an even pace, from wherever the fighter turned back.
        if (ahead > 0 && ahead < farthestDistance) return inset + (farthestDrawnDistance - inset) * ahead / farthestDistance;
        float opponentAhead = combatSystem.GetCharacterControllerForSide(fighter.OtherSide)?.Get<FighterPicture>()?.AheadOfHome ?? 0;
        (farthestDistance, farthestDrawnDistance) = (MathF.Max(0, ahead), BattleLine.GetDrawnDistance(ahead, opponentAhead, inset));
        return farthestDrawnDistance;
    }

    /// <summary>Draws a new fighter running in, although it already stands at its home.</summary>
    void RunIn(float delta)
    {
        var playback = fighter.SkeletalAnimation.Playback;
        string idle = fighter.BattleArtInfo.AnimationNameIdle[0], run = fighter.BattleArtInfo.AnimationNameRushForward[0];
        enterTimeLeft = MathF.Max(0, enterTimeLeft - delta);
        if (!fighter.IsIdle) return;
        if (enterTimeLeft > 0 && playback.CurrentName == idle) playback.Play(run, loop: true);
        else if (enterTimeLeft == 0 && playback.CurrentName == run) playback.Play(idle, loop: true);
    }

    void LieDown(bool fromStart)
    {
        if (fighter.BattleArtInfo.AnimationNameLose is not [var lose, ..]) return;
        var entry = fighter.SkeletalAnimation.Playback.Play(lose, loop: false);
        if (!fromStart) entry.Time = entry.Duration;
    }

    void TakeHit(float modifier)
    {
        var figure = fighter.SkeletalAnimation;
        var opponent = combatSystem.GetCharacterControllerForSide(fighter.OtherSide);
        // Includes the opponent's flash, because the two fighters must not flash shortly after each other.
        flash.Begin(figure, opponent?.Get<FighterPicture>()?.flash);
        bool isMelee = opponent.IsAlive() && opponent.DoingAttack;
        figure.Get<FighterVoice>()?.TakeHit(modifier, isMelee);
        if (isMelee)
        {
            Freeze();
            opponent!.Get<FighterPicture>()?.Freeze();
            stageCamera?.Shake(strength: 1);
        }
        else stageCamera?.Shake(strength: .4f);
        if (!fighter.IsIdle || fighter.BattleArtInfo.AnimationNameHit is not [var hit, ..]) return;
        string idle = fighter.BattleArtInfo.AnimationNameIdle[0];
        if (figure.Playback.CurrentName != idle && figure.Playback.CurrentName != hit) return;
        figure.Playback.Play(hit, loop: false);
        figure.Playback.Queue(idle, loop: true);
    }

    void RaiseDust(float drawnDistance, float delta)
    {
        bool isRunning = delta > 0 && MathF.Abs(drawnDistance - lastDrawnDistance) > DustSpeed * delta;
        lastDrawnDistance = drawnDistance;
        timeToNextPuff -= delta;
        if (!isRunning || timeToNextPuff > 0) return;
        timeToNextPuff = PuffTime;
        dust.Transform.Position = Feet;
        dust.Emit(1);
    }
}
