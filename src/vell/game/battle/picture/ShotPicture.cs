using Kestra.Vantrel.Util;

namespace Vell.Game.Battle;

/// <summary>
/// Draws a shot on its way from the attacker's hands to the target's figure, while the shot itself only moves along the battle line.
/// </summary>
[CallbackOrder(Late = 60)]
public sealed class ShotPicture : Renderer
{
    const float FlapsPerSecond = 3;

    /// <summary>How many seconds the shot takes to turn towards a target that has moved or was replaced.</summary>
    const float SwingTime = .12f;

    /// <summary>The size of a shot, in pixels, to which <see cref="flockOffsets"/> apply.</summary>
    const float FlockSize = 130;

    static readonly float thrownHeight = BattleLine.FromPixels(210), skyHeight = BattleLine.FromPixels(640), cloudHeight = BattleLine.FromPixels(330),
        hopHeight = BattleLine.FromPixels(170), loopSize = BattleLine.FromPixels(80);

    /// <summary>The offsets in pixels of the sprites that fly together from the first one: behind it, above and below.</summary>
    static readonly Vector2[] flockOffsets = [default, new(-95, 62), new(-84, -58), new(-186, 8), new(-196, 96), new(-180, -88)];

    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] internal ParticleSystem crumbs = null!;
    [Authored] internal TrailRenderer trail = null!;
    VellProjectile shot = null!;
    Sprite? sprite;
    Side side;
    Vector3 from, aim, aimSpeed, drawnPosition;
    FighterPicture? lastTarget;
    float startX, lastX, earlierProgress, progress, age;
    StepSmoother progressSmoother;

    /// <summary>The offset from the start of the path to the place where the shot was reflected.</summary>
    Vector3 detour;
    bool isReflected;

    float Direction => side == Side.Left ? 1 : -1;

    protected override void Start()
    {
        shot = GetInParents<VellProjectile>()!;
        StartPath(GetPicture(shot.Side)?.Front ?? shot.Transform.Position);
        if (shot.Art is { } art) Show(art);
        Transform.Position = drawnPosition = GetDrawnPosition();
        trail.Clear();
    }

    // The shot has moved this object since the last frame, or mirrored it when it was reflected. Moves it back, or crumbs would appear there.
    protected override void Frame() => Transform.Position = drawnPosition;

    protected override void LateFrame()
    {
        if (shot.Side != side)
        {
            StartPath(drawnPosition);
            isReflected = true;
            detour = drawnPosition - GetPathPosition();
        }
        if (GetPicture(side.Opposite()) is not { } target) return;
        // An alien that returns after an earlier swap starts far outside the screen. So only the rest of the way changes, and the shot turns towards it
        // smoothly.
        if (target != lastTarget) (lastTarget, startX, earlierProgress) = (target, lastX, progress);
        lastX = shot.Transform.Position.X;
        float distance = target.Transform.Position.X - startX;
        progress = distance == 0 ? 1 : earlierProgress + (1 - earlierProgress) * Math.Clamp((lastX - startX) / distance, 0, 1);
        progress = progressSmoother.Smooth(progress, World.Time);
        aim = SpringDamping.SmoothVector3(aim, target.Front, ref aimSpeed, SwingTime, SpringDamping.NoSpeedLimit, World.Time.Delta);
        age += World.Time.Delta;
        Transform.Position = drawnPosition = GetDrawnPosition();
    }

    protected override void Draw(DrawList list, Camera camera)
    {
        if (sprite == null || shot.Art is not { } art) return;
        float growth = isReflected ? 1 : progress, size = BattleLine.FromPixels(art.Size) * float.Lerp(art.StartSize, 1, Ease.Out.Apply(growth * 1.6f));
        var extent = new Vector2(size, size * sprite.Size.Y / sprite.Size.X);
        float width = 1 - art.Flap * (.5f - .5f * MathF.Cos(age * FlapsPerSecond * 2 * MathF.PI)), spread = 1 - .55f * growth;
        for (int i = Math.Min(art.Count, flockOffsets.Length) - 1; i >= 0; i--)
        {
            float scale = i == 0 ? 1 : .86f - .06f * i, turn = -(art.Turn + art.Spin * progress * (i % 2 == 0 ? 1 : -1.3f));
            var offset = flockOffsets[i] * (BattleLine.FromPixels(art.Size / FlockSize) * spread);
            var matrix = Matrix.CreateScale(width * scale, scale, 1) * Matrix.CreateRotationZ(turn * MathF.PI / 180)
                * Matrix.CreateScale(Direction, 1, 1) * Matrix.CreateTranslation(Transform.Position + new Vector3(offset.X * Direction, offset.Y, 0));
            list.AddSprite(sprite, Material, matrix, -extent / 2, extent, DrawList.Pack(Color));
        }
    }

    void Show(AbilityArt art)
    {
        sprite = art.Shot ?? art.Picture;
        Get<AbilityPicture>()!.Show(art, sprite: null);
        trail.Width = BattleLine.FromPixels(art.Size * .62f);
        if (art.Path != ShotPath.Above) return;
        trail.Enabled = false;
        var style = crumbs.Style;
        (style.Rate, style.Gravity, style.Direction, style.Speed, style.Lifetime) = (95, new(0, -50), 270, (18, 26), (.35f, .5f));
        (style.Area, style.Turn, style.Spin) = (new(BattleLine.FromPixels(art.Size * .36f), 0), (-12, 12), 0);
    }

    void StartPath(Vector3 position)
    {
        (side, from, lastX, progress, progressSmoother) = (shot.Side, position, shot.Transform.Position.X, 0, default);
        (aim, aimSpeed) = (GetPicture(side.Opposite())?.Front ?? from, default);
    }

    Vector3 GetDrawnPosition() => GetPathPosition() + detour * ((1 - progress) * (1 - progress));

    Vector3 GetPathPosition()
    {
        var position = Vector3.Lerp(from, aim, progress);
        if (shot.Art is not { } art) return position;
        float arc = 4 * progress * (1 - progress), ground = BattleLine.FromPixels(art.Size * .42f);
        position.Y += MathF.Sin(progress * 4 * MathF.PI) * BattleLine.FromPixels(art.Sway);
        switch (art.Path)
        {
            case ShotPath.Thrown:
                position.Y += thrownHeight * arc;
                break;
            case ShotPath.Ground:
                position.Y = ground;
                break;
            case ShotPath.Hopping:
                position.Y = float.Lerp(ground, aim.Y, progress * progress) + MathF.Abs(MathF.Sin(progress * 3 * MathF.PI)) * hopHeight;
                break;
            case ShotPath.Looping:
                var (sin, cos) = MathF.SinCos(progress * 4 * MathF.PI);
                position += new Vector3(sin * Direction, 1 - cos, 0) * loopSize * MathF.Min(1, arc * 1.5f);
                break;
            case ShotPath.Falling:
                position = new(aim.X - (aim.X - from.X) * .45f * (1 - progress), aim.Y + skyHeight * (1 - progress), aim.Z);
                break;
            case ShotPath.Above:
                position = Vector3.Lerp(from, aim + new Vector3(0, cloudHeight, 0), Ease.Out.Apply(progress * 1.5f));
                break;
        }
        return position;
    }

    FighterPicture? GetPicture(Side side) => combatSystem.GetCharacterControllerForSide(side)?.Get<FighterPicture>();
}
