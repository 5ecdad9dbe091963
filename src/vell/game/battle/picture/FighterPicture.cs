namespace Vell.Game.Battle;

/// <summary>
/// Everything about a fighter that is only visual: where it is drawn, its shadow, the dust that it raises, and how it reacts to a hit.
/// </summary>
[CallbackOrder(Late = 50)]
public sealed class FighterPicture : Component
{
    const float FreezeTime = .06f, EnterTime = .45f, PuffTime = .11f, DodgeTime = .3f;

    /// <summary>The distance from which a new fighter runs in.</summary>
    static readonly float beyondTheEdge = BattleLine.FromPixels(500);

    static readonly float besideSign = BattleLine.FromPixels(130);
    static readonly float sideStep = BattleLine.FromPixels(110);

    /// <summary>Where blows land and shots start, relative to the feet.</summary>
    static readonly Vector3 front = new(BattleLine.FromPixels(120), BattleLine.FromPixels(210), 0);

    [Authored] internal VellCharacterBattleController fighter = null!;
    [Authored] internal Transform shadow = null!;
    [Authored] internal ParticleSystem dust = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [InjectOptional] readonly StageCamera? stageCamera;
    readonly HitFlash flash = new();
    float enterLeft, dodgeLeft, puffLeft, lastShift, farthest, drawnFarthest, signUntil;
    bool hasCollapsed;

    /// <summary>How much closer to the opponent a wide figure is drawn at home, so that all of it is on the screen.</summary>
    float inset;

    /// <summary>How far the figure is drawn from its actual position, towards the opponent.</summary>
    public float Shift { get; private set; }

    /// <summary>Where numbers start: over the figure, or beside the icon of an ability that it has just started.</summary>
    public float NumbersX => Feet.X + (World.Time.Now < signUntil ? besideSign * Direction : 0);
    public Vector3 Front => fighter.ArtContainer.Transform.ToWorld(front + new Vector3(Shift, 0, 0));

    /// <summary>The ground under the figure, where it is drawn.</summary>
    public Vector3 Feet => fighter.Transform.ToWorld(new(Shift * Direction, 0, 0));

    float AheadOfHome => (fighter.Transform.LocalPosition.X - fighter.NeutralPosition.X) * Direction;
    float Direction => fighter.Side == Side.Left ? 1 : -1;

    /// <summary>Stops the animation for a moment, which makes a hit look heavy.</summary>
    public void Freeze() => fighter.SkeletalAnimation.Playback.Hold(FreezeTime);

    /// <summary>Keeps numbers beside the icon of an ability that is shown over the fighter for this time.</summary>
    public void MoveNumbersAside(float seconds) => signUntil = World.Time.Now + seconds;

    /// <summary>Lies down for the rest of the battle.</summary>
    public void Collapse()
    {
        hasCollapsed = true;
        LieDown(fromStart: true);
    }

    // Subscribes before Start, because a new fighter is told to run in before its first frame.
    protected override void Created() => fighter.OnSwapIn += () => enterLeft = EnterTime;

    protected override void Start()
    {
        inset = MathF.Max(0, BattleLine.FromPixels(GetReachBehind()) - BattleLine.RoomBehind);
        fighter.OnHit += TakeHit;
        fighter.OnDodge += () =>
        {
            dodgeLeft = DodgeTime;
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
        if (enterLeft > 0) RunIn(delta);
        if (hasCollapsed && figure.Playback.CurrentName == fighter.BattleArtInfo.AnimationNameIdle[0]) LieDown(fromStart: false);

        float ahead = AheadOfHome;
        dodgeLeft = MathF.Max(0, dodgeLeft - delta);
        Shift = GetDrawnDistance(ahead) - ahead - Ease.In.Apply(enterLeft / EnterTime) * beyondTheEdge
            - MathF.Sin(dodgeLeft / DodgeTime * MathF.PI) * sideStep;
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
        if (ahead > 0 && ahead < farthest) return inset + (drawnFarthest - inset) * ahead / farthest;
        float opponentAhead = combatSystem.GetCharacterControllerForSide(fighter.OtherSide)?.Get<FighterPicture>()?.AheadOfHome ?? 0;
        (farthest, drawnFarthest) = (MathF.Max(0, ahead), BattleLine.GetDrawnDistance(ahead, opponentAhead, inset));
        return drawnFarthest;
    }

    /// <summary>Draws a new fighter running in, although it already stands at its home.</summary>
    void RunIn(float delta)
    {
        var player = fighter.SkeletalAnimation.Playback;
        string idle = fighter.BattleArtInfo.AnimationNameIdle[0], run = fighter.BattleArtInfo.AnimationNameRushForward[0];
        enterLeft = MathF.Max(0, enterLeft - delta);
        if (!fighter.IsIdle) return;
        if (enterLeft > 0 && player.CurrentName == idle) player.Play(run, loop: true);
        else if (enterLeft == 0 && player.CurrentName == run) player.Play(idle, loop: true);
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
        flash.Begin(figure, opponent?.Get<FighterPicture>()?.flash);
        bool isStruck = opponent.IsAlive() && opponent.DoingAttack;
        figure.Get<FighterVoice>()?.TakeHit(modifier, isStruck);
        if (isStruck)
        {
            Freeze();
            opponent!.Get<FighterPicture>()?.Freeze();
            stageCamera?.Shake(1);
        }
        else stageCamera?.Shake(.4f);
        if (!fighter.IsIdle || fighter.BattleArtInfo.AnimationNameHit is not [var hit, ..]) return;
        string idle = fighter.BattleArtInfo.AnimationNameIdle[0];
        if (figure.Playback.CurrentName != idle && figure.Playback.CurrentName != hit) return;
        figure.Playback.Play(hit, loop: false);
        figure.Playback.Queue(idle, loop: true);
    }

    void RaiseDust(float offset, float delta)
    {
        bool isRunning = delta > 0 && MathF.Abs(offset - lastShift) > 4 * delta;
        lastShift = offset;
        puffLeft -= delta;
        if (!isRunning || puffLeft > 0) return;
        puffLeft = PuffTime;
        dust.Transform.Position = Feet;
        dust.Emit(1);
    }
}
