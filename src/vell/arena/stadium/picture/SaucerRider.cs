using Kestra.Vantrel.ArtFader;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// An alien of the arena as it is drawn: on a hovering disc in the colour of its type. It hangs on the model, whose place belongs to the
/// rules, and puts itself where the picture has that place.
/// </summary>
[CallbackOrder(Late = 100)]
public sealed class SaucerRider : Component
{
    /// <summary>Before both riders.</summary>
    public const int EffectOrder = 5000;

    /// <summary>An effect and an animation that every model has: it sparkles, and its disc dances.</summary>
    public const string Charged = "Charged", Cheers = "Cheers";

    const float PhasesInSecond = 25, HoverTime = 1.3f, LargestTilt = 10, TiredTilt = 30, SwayTime = 1.257f, FreezeTime = .06f;

    /// <summary>How far past the opponent one has to be to turn round.</summary>
    const float TurnsAfter = 1.5f;

    /// <summary>Degrees a second at which the trail is there as a whole.</summary>
    const float FullTrail = 18;

    /// <summary>Of the path for which the trail is drawn.</summary>
    static readonly float trailRadius = BattleLine.FromPixels(430);
    static readonly float hover = BattleLine.FromPixels(7);

    // Of each model its own: its track remembers whom it livens up.
    readonly TimelineAsset cheering = new(Cheers)
    {
        RootTracks = { new TorkAnimationRigTrack(Cheers) { Clips = { new(Cheers, 0, 2, new TorkAnimationRigBehaviour(3)) { EaseIn = .3, EaseOut = .6 } } } },
    };

    [Authored] internal Transform shadow = null!, way = null!, body = null!, effects = null!;
    [Authored] internal SpriteRenderer under = null!, phase = null!, well = null!, spin = null!, shine = null!, trail = null!;
    [Authored] internal SkeletonAnimation figure = null!;
    [Authored] internal ClashPicture clash = null!;
    [Authored] internal TorkSounds sounds = null!;
    [Authored] internal ArtFaderColorLens brightness = null!;

    [Inject] readonly ShotCamera view = null!;
    [InjectOptional] readonly StageCamera? stageCamera;

    readonly Sprite[] phases = new Sprite[3];
    readonly HitFlash flash = new();
    TorkAnimationRig rig = null!;
    float angle, turning, leap;

    /// <summary>Seconds; they go by faster for who is lively.</summary>
    float age;
    bool isOnOtherSide;

    /// <summary>Who carries the model in this shot. In the next one it is elsewhere without having turned.</summary>
    Transform? carrier;

    /// <summary>Where the alien's feet are drawn.</summary>
    public Vector3 Feet => body.Position;

    public void PlayPose(RiderPose pose)
    {
        figure.Player.Play(pose.Animation, loop: false);
        if (pose.Animation != "lose") figure.Player.Queue("idle", loop: true);
        if (pose.Strikes && rig.Rival.IsAlive()) clash.Show((Feet + PlaceOf(rig.Rival)) / 2, figure.SortingOrder);
    }

    void Initialize(TorkAnimationRig rig, IAlienBase alien)
    {
        this.rig = rig;
        rig.EffectsParent = effects;
        rig.CustomEffects.Add(new() { Id = Charged, Effect = World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/Arena/Effects/Charged") });
        rig.CustomAnimations.Add(new() { Id = Cheers, Timeline = cheering });
        rig.colorLenses.Add(brightness);
        sounds.Follow(rig);
        rig.Get<SkeletonAnimation>()?.Enabled = false;
        figure.Data = rig.Get<SkeletonAnimation>()?.Data;
        string type = alien.AlienType?.AlienTypeId ?? "gale", disc = $"kit/stadium/disc_{type}/";
        under.Sprite = Art(disc + "under");
        for (int i = 0; i < phases.Length; i++) phases[i] = Art(disc + "phase_" + (i + 1));
        (well.Sprite, spin.Sprite, shine.Sprite) = (Art(disc + "well"), Art(disc + "spin"), Art(disc + "shine"));
        trail.Sprite = Art("kit/stadium/trail_" + type);
        if (rig.CombatTorkInfo is CombatTorkInstance tork) tork.GetMeter(CombatTorkMeterType.Burst).OnMeterRemoved += TakeHit;
    }

    Sprite Art(string name) => World.Resources.Load<Sprite>(name);

    protected override void Destroyed()
    {
        if (rig?.CombatTorkInfo is CombatTorkInstance tork) tork.GetMeter(CombatTorkMeterType.Burst).OnMeterRemoved -= TakeHit;
    }

    protected override void LateFrame()
    {
        var logical = rig.Transform.Position;
        float side = view.IsOnOtherSide ? -1 : 1, depth = logical.Z * side;
        Transform.Rotation = Quaternion.Identity;
        Transform.Position = BowlProjection.PlaceOf(logical, view.IsOnOtherSide);
        age += World.Time.Delta * rig.Liveliness;
        // Who is livelier only because time is slow leaps no higher.
        if (World.Time.Scale > 0) leap = hover * MathF.Max(1, rig.Liveliness * World.Time.Scale);
        float scale = BowlProjection.ScaleAt(depth), bob = MathF.Sin(age * MathF.Tau / HoverTime + angle) * leap;
        body.LocalScale = new(scale, scale, 1);
        body.LocalPosition = new(0, bob, 0);
        float tilt = LargestTilt * Math.Clamp(logical.X * side / StadiumFloor.LipRadius, -1, 1);
        body.LocalEulerAngles = new(0, 0, tilt + TiredTilt * (1 - Math.Min(rig.Liveliness, 1)) * MathF.Sin(World.Time.Phase(SwayTime) * MathF.Tau));
        var ground = logical with { Y = StadiumFloor.HeightAt(logical) ?? logical.Y };
        shadow.Position = BowlProjection.PlaceOf(ground, view.IsOnOtherSide);
        shadow.LocalScale = new(scale, scale, 1);
        ShowTrail(ground, side);
        FaceRival(side);
        phase.Sprite = phases[(int)(age * PhasesInSecond) % phases.Length];
        Sort(depth);
        flash.Fade(figure);
    }

    void ShowTrail(Vector3 ground, float side)
    {
        float next = MathF.Atan2(ground.Z * side, ground.X * side) * 180 / MathF.PI;
        float speed = World.Time.Delta > 0 ? Angles.Delta(angle, next) / World.Time.Delta : 0;
        bool isSameShot = isOnOtherSide == view.IsOnOtherSide && carrier == rig.Transform.Parent;
        turning = isSameShot && MathF.Abs(speed) < 720 ? float.Lerp(turning, speed, .15f) : 0;
        (angle, isOnOtherSide, carrier) = (next, view.IsOnOtherSide, rig.Transform.Parent);
        float radius = BowlProjection.Width(new Vector2(ground.X, ground.Z).Length()) / trailRadius;
        bool isOnGround = rig.OnGroundManager.Lenses.Count > 0;
        trail.Color = Color.White.WithAlpha(isOnGround ? Math.Clamp(MathF.Abs(turning) / FullTrail, 0, 1) : 0);
        way.Position = BowlProjection.PlaceOf(new(0, ground.Y, 0), fromOtherSide: false);
        way.LocalScale = new(radius, radius * BowlProjection.Squash, 1);
        trail.Transform.LocalEulerAngles = new(0, 0, angle);
        // It is drawn behind one who goes clockwise.
        trail.Transform.LocalScale = new(1, turning > 0 ? -1 : 1, 1);
    }

    void FaceRival(float side)
    {
        float away = ((rig.Rival.IsAlive() ? rig.Rival.Transform.Position.X : 0) - rig.Transform.Position.X) * side;
        if (MathF.Abs(away) > TurnsAfter) figure.FlipX = away < 0;
    }

    /// <summary>Who is nearer covers the other.</summary>
    void Sort(float depth)
    {
        int order = 1000 - (int)(depth * 10) * 6;
        (under.SortingOrder, phase.SortingOrder, well.SortingOrder, spin.SortingOrder, shine.SortingOrder, figure.SortingOrder) =
            (order, order + 1, order + 2, order + 3, order + 4, order + 5);
    }

    Vector3 PlaceOf(TorkAnimationRig other) => BowlProjection.PlaceOf(other.Transform.Position, view.IsOnOtherSide);

    void TakeHit(int amount)
    {
        if (!IsActiveAndEnabled) return;
        flash.Begin(figure, rig.Rival.IfAlive()?.GetInChildren<SaucerRider>()?.flash);
        figure.Player.Play("hit", loop: false);
        figure.Player.Queue("idle", loop: true);
        figure.Player.Hold(FreezeTime);
        stageCamera?.Shake(1);
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public void Create(TorkAnimationRig rig, IAlienBase alien) => instantiator.Copy<SaucerRider>(RiderTemplates.Rider, rig.Transform).Initialize(rig, alien);
    }
}
