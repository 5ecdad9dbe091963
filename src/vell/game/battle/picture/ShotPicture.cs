using Kestra.Vantrel.Util;

namespace Vell.Game.Battle;

/// <summary>Draws a shot on its way from the hands of who fired it to the figure of who is hit, while the shot itself keeps to the line.</summary>
[CallbackOrder(Late = 60)]
public sealed class ShotPicture : Renderer
{
    const float FlapsASecond = 3, SwingTime = .12f;

    static readonly float thrownHeight = BattleLine.FromPixels(210), skyHeight = BattleLine.FromPixels(640), cloudHeight = BattleLine.FromPixels(330),
        hopHeight = BattleLine.FromPixels(170), loopSize = BattleLine.FromPixels(80);

    /// <summary>Where the others of a flock fly, seen from the first: behind it, above and below.</summary>
    static readonly Vector2[] flock = [default, new(-95, 62), new(-84, -58), new(-186, 8), new(-196, 96), new(-180, -88)];

    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] internal ParticleSystem crumbs = null!;
    [Authored] internal TrailRenderer band = null!;
    VellProjectile shot = null!;
    Sprite? sprite;
    Side side;
    Vector3 from, aim, aimSpeed, drawnPosition;
    FighterPicture? lastTarget;
    float startX, lastX, earlierProgress, progress, age;

    /// <summary>From where its path would begin to where the shot was when somebody sent it back.</summary>
    Vector3 detour;
    bool isReflected;

    float Direction => side == Side.Left ? 1 : -1;

    protected override void Start()
    {
        shot = GetInParents<VellProjectile>()!;
        Begin(PictureOf(shot.Side)?.Front ?? shot.Transform.Position);
        if (shot.Art is { } art) Show(art);
        Transform.Position = drawnPosition = Place();
        band.Clear();
    }

    // The shot took it along, or mirrored it if it was sent back: crumbs would lie there.
    protected override void Frame() => Transform.Position = drawnPosition;

    protected override void LateFrame()
    {
        if (shot.Side != side)
        {
            Begin(drawnPosition);
            isReflected = true;
            detour = drawnPosition - PlaceOnPath();
        }
        if (PictureOf(side.Opposite()) is not { } target) return;
        // Who takes over from another alien comes running from far outside. So only what is left of the way changes, and the shot swings over.
        if (target != lastTarget) (lastTarget, startX, earlierProgress) = (target, lastX, progress);
        lastX = shot.Transform.Position.X;
        float way = target.Transform.Position.X - startX;
        progress = way == 0 ? 1 : earlierProgress + (1 - earlierProgress) * Math.Clamp((lastX - startX) / way, 0, 1);
        aim = SpringDamping.SmoothVector3(aim, target.Front, ref aimSpeed, SwingTime, 0, World.Time.Delta);
        age += World.Time.Delta;
        Transform.Position = drawnPosition = Place();
    }

    protected override void Draw(DrawList list, Camera camera)
    {
        if (sprite == null || shot.Art is not { } art) return;
        float grown = isReflected ? 1 : progress, size = BattleLine.FromPixels(art.Size) * float.Lerp(art.StartSize, 1, Ease.Out.Apply(grown * 1.6f));
        var extent = new Vector2(size, size * sprite.Size.Y / sprite.Size.X);
        float width = 1 - art.Flap * (.5f - .5f * MathF.Cos(age * FlapsASecond * 2 * MathF.PI)), together = 1 - .55f * grown;
        for (int i = Math.Min(art.Count, flock.Length) - 1; i >= 0; i--)
        {
            float part = i == 0 ? 1 : .86f - .06f * i, turn = -(art.Turn + art.Spin * progress * (i % 2 == 0 ? 1 : -1.3f));
            var offset = flock[i] * (BattleLine.FromPixels(art.Size / 130) * together);
            var plane = Matrix.CreateScale(width * part, part, 1) * Matrix.CreateRotationZ(turn * MathF.PI / 180)
                * Matrix.CreateScale(Direction, 1, 1) * Matrix.CreateTranslation(Transform.Position + new Vector3(offset.X * Direction, offset.Y, 0));
            list.Sprite(sprite, Material, plane, -extent / 2, extent, DrawList.Pack(Color));
        }
    }

    void Show(AbilityArt art)
    {
        sprite = art.Shot ?? art.Picture;
        Get<AbilityPicture>()!.Show(art, null);
        band.Width = BattleLine.FromPixels(art.Size * .62f);
        if (art.Path != ShotPath.Above) return;
        band.Enabled = false;
        var rain = crumbs.Style;
        (rain.Rate, rain.Gravity, rain.Direction, rain.Speed, rain.Lifetime) = (95, new(0, -50), 270, (18, 26), (.35f, .5f));
        (rain.Area, rain.Turn, rain.Spin) = (new(BattleLine.FromPixels(art.Size * .36f), 0), (-12, 12), 0);
    }

    void Begin(Vector3 place)
    {
        (side, from, lastX, progress) = (shot.Side, place, shot.Transform.Position.X, 0);
        (aim, aimSpeed) = (PictureOf(side.Opposite())?.Front ?? from, default);
    }

    Vector3 Place() => PlaceOnPath() + detour * ((1 - progress) * (1 - progress));

    Vector3 PlaceOnPath()
    {
        var place = Vector3.Lerp(from, aim, progress);
        if (shot.Art is not { } art) return place;
        float arc = 4 * progress * (1 - progress), ground = BattleLine.FromPixels(art.Size * .42f);
        place.Y += MathF.Sin(progress * 4 * MathF.PI) * BattleLine.FromPixels(art.Sway);
        switch (art.Path)
        {
            case ShotPath.Thrown:
                place.Y += thrownHeight * arc;
                break;
            case ShotPath.Ground:
                place.Y = ground;
                break;
            case ShotPath.Hopping:
                place.Y = float.Lerp(ground, aim.Y, progress * progress) + MathF.Abs(MathF.Sin(progress * 3 * MathF.PI)) * hopHeight;
                break;
            case ShotPath.Looping:
                var (sin, cos) = MathF.SinCos(progress * 4 * MathF.PI);
                place += new Vector3(sin * Direction, 1 - cos, 0) * loopSize * MathF.Min(1, arc * 1.5f);
                break;
            case ShotPath.Falling:
                place = new(aim.X - (aim.X - from.X) * .45f * (1 - progress), aim.Y + skyHeight * (1 - progress), aim.Z);
                break;
            case ShotPath.Above:
                place = Vector3.Lerp(from, aim + new Vector3(0, cloudHeight, 0), Ease.Out.Apply(progress * 1.5f));
                break;
        }
        return place;
    }

    FighterPicture? PictureOf(Side of) => combatSystem.GetCharacterControllerForSide(of)?.Get<FighterPicture>();
}
