using Kestra.Vantrel.ArtFader;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// Draws an alien of the arena on a hovering disc in the colour of its type.
/// It is a child of the model, whose position belongs to the rules, and moves to the place in the picture that corresponds to this position.
/// </summary>
[CallbackOrder(Late = 100)]
public sealed class SaucerRider : Component
{
    /// <summary>The sorting order of effects that are in front of both riders.</summary>
    public const int EffectOrder = 5000;

    /// <summary>The names of an effect and an animation that every model has: the alien sparkles, and its disc dances.</summary>
    public const string Charged = "Charged", Cheers = "Cheers";

    const float PhasesInSecond = 25, HoverTime = 1.3f, LargestTilt = 10, TiredTilt = 30, SwayTime = 1.257f, FreezeTime = .06f;

    /// <summary>How far an alien has to be past its opponent before it turns round.</summary>
    const float TurnsAfter = 1.5f;

    /// <summary>The speed in degrees per second at which the trail is fully visible.</summary>
    const float FullTrail = 18;

    /// <summary>The radius of the path for which the trail is drawn.</summary>
    static readonly float trailRadius = BattleLine.FromPixels(430);
    static readonly float hover = BattleLine.FromPixels(7);

    // Each model needs its own timeline, because the track remembers which model it enlivens.
    readonly Timeline cheering = new(Cheers)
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

    /// <summary>In seconds, which pass faster for a lively alien.</summary>
    float age;
    bool isOnOtherSide;

    /// <summary>The object that carries the model in this shot. When it changes, the model was put in another place and hasn't turned.</summary>
    Transform? carrier;

    /// <summary>Where the alien's feet are drawn.</summary>
    public Vector3 Feet => body.Position;

    public void PlayPose(RiderPose pose)
    {
        figure.Playback.Play(pose.Animation, loop: false);
        if (pose.Animation != "lose") figure.Playback.Queue("idle", loop: true);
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
        var modelPosition = rig.Transform.Position;
        float side = view.IsOnOtherSide ? -1 : 1, depth = modelPosition.Z * side;
        Transform.Rotation = Quaternion.Identity;
        Transform.Position = RingProjection.Project(modelPosition, view.IsOnOtherSide);
        age += World.Time.Delta * rig.Liveliness;
        // An alien that is livelier only to make up for slow time doesn't leap higher.
        if (World.Time.Scale > 0) leap = hover * MathF.Max(1, rig.Liveliness * World.Time.Scale);
        float scale = RingProjection.ScaleAt(depth), hoverOffset = MathF.Sin(age * MathF.Tau / HoverTime + angle * MathF.PI / 180) * leap;
        body.LocalScale = new(scale, scale, 1);
        body.LocalPosition = new(0, hoverOffset, 0);
        float tilt = LargestTilt * Math.Clamp(modelPosition.X * side / StadiumFloor.LipRadius, -1, 1);
        body.LocalEulerAngles = new(0, 0, tilt + TiredTilt * (1 - Math.Min(rig.Liveliness, 1)) * MathF.Sin(World.Time.Phase(SwayTime) * MathF.Tau));
        var ground = modelPosition with { Y = StadiumFloor.HeightAt(modelPosition) ?? modelPosition.Y };
        shadow.Position = RingProjection.Project(ground, view.IsOnOtherSide);
        shadow.LocalScale = new(scale, scale, 1);
        ShowTrail(ground, side);
        FaceRival(side);
        phase.Sprite = phases[(int)(age * PhasesInSecond) % phases.Length];
        Sort(depth);
        flash.Fade(figure);
    }

    void ShowTrail(Vector3 ground, float side)
    {
        float nextAngle = MathF.Atan2(ground.Z * side, ground.X * side) * 180 / MathF.PI;
        float speed = World.Time.Delta > 0 ? Angles.Delta(angle, nextAngle) / World.Time.Delta : 0;
        bool isSameShot = isOnOtherSide == view.IsOnOtherSide && carrier == rig.Transform.Parent;
        turning = isSameShot && MathF.Abs(speed) < 720 ? float.Lerp(turning, speed, .15f) : 0;
        (angle, isOnOtherSide, carrier) = (nextAngle, view.IsOnOtherSide, rig.Transform.Parent);
        float radius = RingProjection.Width(new Vector2(ground.X, ground.Z).Length()) / trailRadius;
        bool isOnGround = rig.OnGroundManager.Lenses.Count > 0;
        trail.Color = Color.White.WithAlpha(isOnGround ? Math.Clamp(MathF.Abs(turning) / FullTrail, 0, 1) : 0);
        way.Position = RingProjection.Project(new(0, ground.Y, 0), fromOtherSide: false);
        way.LocalScale = new(radius, radius * RingProjection.Squash, 1);
        trail.Transform.LocalEulerAngles = new(0, 0, angle);
        // The trail is drawn for an alien that goes clockwise, and is mirrored for the other direction.
        trail.Transform.LocalScale = new(1, turning > 0 ? -1 : 1, 1);
    }

    void FaceRival(float side)
    {
        float distance = ((rig.Rival.IsAlive() ? rig.Rival.Transform.Position.X : 0) - rig.Transform.Position.X) * side;
        if (MathF.Abs(distance) > TurnsAfter) figure.FlipX = distance < 0;
    }

    /// <summary>Draws the nearer alien in front of the other one.</summary>
    void Sort(float depth)
    {
        int order = 1000 - (int)(depth * 10) * 6;
        (under.SortingOrder, phase.SortingOrder, well.SortingOrder, spin.SortingOrder, shine.SortingOrder, figure.SortingOrder) =
            (order, order + 1, order + 2, order + 3, order + 4, order + 5);
    }

    Vector3 PlaceOf(TorkAnimationRig other) => RingProjection.Project(other.Transform.Position, view.IsOnOtherSide);

    void TakeHit(int amount)
    {
        if (!IsActiveAndEnabled) return;
        flash.Begin(figure, rig.Rival.IfAlive()?.GetInChildren<SaucerRider>()?.flash);
        figure.Playback.Play("hit", loop: false);
        figure.Playback.Queue("idle", loop: true);
        figure.Playback.Hold(FreezeTime);
        stageCamera?.Shake(1);
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public void Create(TorkAnimationRig rig, IAlienBase alien) => instantiator.Copy<SaucerRider>(RiderTemplates.Rider, rig.Transform).Initialize(rig, alien);
    }
}
