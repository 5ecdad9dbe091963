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

    /// <summary>How many drawings of the turning disc are shown in a second.</summary>
    const float PhasesPerSecond = 25;

    /// <summary>In seconds: once up and down while hovering, once to and fro for a tired alien, and how long an alien stands still when it is hit.</summary>
    const float HoverTime = 1.3f, SwayTime = 1.257f, FreezeTime = .06f;

    /// <summary>In degrees: the tilt at the edge of the ring, and the sway of an alien without any liveliness.</summary>
    const float LargestTilt = 10, TiredTilt = 30;

    /// <summary>How far an alien has to be past its opponent before it turns round.</summary>
    const float TurningDistance = 1.5f;

    /// <summary>The speed in degrees per second at which the trail is fully visible.</summary>
    const float FullTrailSpeed = 18;

    /// <summary>In degrees per second. An alien that seems to be faster was put in another place.</summary>
    const float MaxSpeed = 720;

    /// <summary>The radius of the path for which the trail is drawn.</summary>
    static readonly float trailRadius = BattleLine.FromPixels(430);
    static readonly float usualHoverHeight = BattleLine.FromPixels(7);

    // Each model needs its own timeline, because the track remembers which model it enlivens.
    readonly Timeline cheering = new(Cheers)
    {
        RootTracks =
        {
            new TorkAnimationRigTrack(Cheers)
            {
                Clips = { new(Cheers, start: 0, duration: 2, new TorkAnimationRigBehaviour(rotationRate: 3)) { EaseIn = .3, EaseOut = .6 } },
            },
        },
    };

    [Authored] internal Transform shadow = null!, body = null!, effects = null!;

    /// <summary>The middle of the ring, round which the trail bends.</summary>
    [Authored] internal Transform trailCentre = null!;
    [Authored] internal SpriteRenderer trail = null!;

    /// <summary>The layers of the disc, from back to front. The second one is animated.</summary>
    [Authored] internal SpriteRenderer under = null!, phase = null!, well = null!, spin = null!, shine = null!;
    [Authored] internal SkeletonAnimation figure = null!;
    [Authored] internal ClashPicture clash = null!;
    [Authored] internal TorkSounds sounds = null!;
    [Authored] internal ArtFaderColorLens brightness = null!;

    [Inject] readonly ShotCamera view = null!;
    [InjectOptional] readonly StageCamera? stageCamera;

    readonly Sprite[] phaseSprites = new Sprite[3];
    readonly HitFlash flash = new();
    TorkAnimationRig rig = null!;

    /// <summary>Where the alien is in the ring, in degrees, and how fast it moves round the middle, in degrees per second.</summary>
    float ringAngle, ringSpeed;
    float hoverHeight;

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
        // A beaten alien stays as it is at the end of the animation.
        if (pose.Animation != "lose") figure.Playback.Queue("idle", loop: true);
        if (pose.ShowsClash && rig.Rival.IsAlive()) clash.Show((Feet + PlaceOf(rig.Rival)) / 2, figure.SortingOrder);
    }

    void Initialize(TorkAnimationRig rig, IAlienBase alien)
    {
        this.rig = rig;
        rig.EffectsParent = effects;
        rig.CustomEffects.Add(new() { Id = Charged, Effect = World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/Arena/Effects/Charged") });
        rig.CustomAnimations.Add(new() { Id = Cheers, Timeline = cheering });
        rig.colorLenses.Add(brightness);
        sounds.Follow(rig);
        // The rider draws the alien in place of the model itself.
        rig.Get<SkeletonAnimation>()?.Enabled = false;
        figure.Data = rig.Get<SkeletonAnimation>()?.Data;
        string type = alien.AlienType?.AlienTypeId ?? "gale", disc = $"kit/stadium/disc_{type}/";
        under.Sprite = LoadSprite(disc + "under");
        for (int i = 0; i < phaseSprites.Length; i++) phaseSprites[i] = LoadSprite(disc + "phase_" + (i + 1));
        (well.Sprite, spin.Sprite, shine.Sprite) = (LoadSprite(disc + "well"), LoadSprite(disc + "spin"), LoadSprite(disc + "shine"));
        trail.Sprite = LoadSprite("kit/stadium/trail_" + type);
        if (rig.CombatTorkInfo is CombatTorkInstance tork) tork.GetMeter(CombatTorkMeterType.Burst).OnMeterRemoved += TakeHit;
    }

    Sprite LoadSprite(string name) => World.Resources.Load<Sprite>(name);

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
        if (World.Time.Scale > 0) hoverHeight = usualHoverHeight * MathF.Max(1, rig.Liveliness * World.Time.Scale);
        // The angle only shifts the phase, so that the two aliens don't hover in step.
        float scale = RingProjection.ScaleAt(depth), hoverOffset = MathF.Sin(age * MathF.Tau / HoverTime + ringAngle * MathF.PI / 180) * hoverHeight;
        body.LocalScale = new(scale, scale, 1);
        body.LocalPosition = new(0, hoverOffset, 0);
        float tilt = LargestTilt * Math.Clamp(modelPosition.X * side / StadiumFloor.LipRadius, -1, 1);
        body.LocalEulerAngles = new(0, 0, tilt + TiredTilt * (1 - Math.Min(rig.Liveliness, 1)) * MathF.Sin(World.Time.Phase(SwayTime) * MathF.Tau));
        var ground = modelPosition with { Y = StadiumFloor.HeightAt(modelPosition) ?? modelPosition.Y };
        shadow.Position = RingProjection.Project(ground, view.IsOnOtherSide);
        shadow.LocalScale = new(scale, scale, 1);
        ShowTrail(ground, side);
        FaceRival(side);
        phase.Sprite = phaseSprites[(int)(age * PhasesPerSecond) % phaseSprites.Length];
        Sort(depth);
        flash.Fade(figure);
    }

    void ShowTrail(Vector3 ground, float side)
    {
        float nextAngle = MathF.Atan2(ground.Z * side, ground.X * side) * 180 / MathF.PI;
        float speed = World.Time.Delta > 0 ? Angles.Delta(ringAngle, nextAngle) / World.Time.Delta : 0;
        bool isSameShot = isOnOtherSide == view.IsOnOtherSide && carrier == rig.Transform.Parent;
        ringSpeed = isSameShot && MathF.Abs(speed) < MaxSpeed ? float.Lerp(ringSpeed, speed, .15f) : 0;
        (ringAngle, isOnOtherSide, carrier) = (nextAngle, view.IsOnOtherSide, rig.Transform.Parent);
        float radius = RingProjection.Width(new Vector2(ground.X, ground.Z).Length()) / trailRadius;
        bool isOnGround = rig.OnGroundManager.Lenses.Count > 0;
        trail.Color = Color.White.WithAlpha(isOnGround ? Math.Clamp(MathF.Abs(ringSpeed) / FullTrailSpeed, 0, 1) : 0);
        trailCentre.Position = RingProjection.Project(new(0, ground.Y, 0), fromOtherSide: false);
        trailCentre.LocalScale = new(radius, radius * RingProjection.Squash, 1);
        trail.Transform.LocalEulerAngles = new(0, 0, ringAngle);
        // The trail is drawn for an alien that goes clockwise, and is mirrored for the other direction.
        trail.Transform.LocalScale = new(1, ringSpeed > 0 ? -1 : 1, 1);
    }

    void FaceRival(float side)
    {
        float distance = ((rig.Rival.IsAlive() ? rig.Rival.Transform.Position.X : 0) - rig.Transform.Position.X) * side;
        if (MathF.Abs(distance) > TurningDistance) figure.FlipX = distance < 0;
    }

    /// <summary>Draws the nearer alien in front of the other one.</summary>
    void Sort(float depth)
    {
        // Each alien has six layers. With steps of six, the layers of two aliens never mix.
        int order = 1000 - (int)(depth * 10) * 6;
        (under.SortingOrder, phase.SortingOrder, well.SortingOrder, spin.SortingOrder, shine.SortingOrder, figure.SortingOrder) =
            (order, order + 1, order + 2, order + 3, order + 4, order + 5);
    }

    Vector3 PlaceOf(TorkAnimationRig other) => RingProjection.Project(other.Transform.Position, view.IsOnOtherSide);

    void TakeHit(int amount)
    {
        if (!IsActiveAndEnabled) return;
        // The opponent's flash is taken into account, because many flashes in a second are dangerous for people with epilepsy.
        flash.Begin(figure, rig.Rival.IfAlive()?.GetInChildren<SaucerRider>()?.flash);
        figure.Playback.Play("hit", loop: false);
        figure.Playback.Queue("idle", loop: true);
        figure.Playback.Hold(FreezeTime);
        stageCamera?.Shake(strength: 1);
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public void Create(TorkAnimationRig rig, IAlienBase alien) => instantiator.Copy<SaucerRider>(RiderTemplates.Rider, rig.Transform).Initialize(rig, alien);
    }
}
