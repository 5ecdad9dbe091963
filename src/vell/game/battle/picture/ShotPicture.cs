namespace Vell.Game.Battle;

/// <summary>Draws a shot on its way from the hands of who fired it to the figure of who is hit, while the shot itself keeps to the line.</summary>
[CallbackOrder(Late = 60)]
public sealed class ShotPicture : Component
{
    static readonly float thrownHeight = BattleLine.Units(210), skyHeight = BattleLine.Units(640);

    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] internal SpriteRenderer picture = null!;
    VellProjectile shot = null!;
    VellCombatSystem.Side side;
    Vector3 from;
    float startX;

    protected override void Start()
    {
        shot = GetInParents<VellProjectile>()!;
        Turn(PictureOf(shot.Side)?.Front ?? shot.Transform.Position);
        Transform.Position = from;
        if (shot.Art is not { } art || (art.Shot ?? art.Picture) is not { } sprite) return;
        picture.Sprite = sprite;
        picture.PixelsPerUnit = BattleLine.PixelsPerUnit * sprite.Size.X / art.Size;
    }

    protected override void LateFrame()
    {
        // Who reflects a shot sends it back from where it is.
        if (shot.Side != side) Turn(Transform.Position);
        if (PictureOf(side == VellCombatSystem.Side.Left ? VellCombatSystem.Side.Right : VellCombatSystem.Side.Left) is not { } target) return;
        float way = target.Transform.Position.X - startX, progress = way == 0 ? 1 : Math.Clamp((shot.Transform.Position.X - startX) / way, 0, 1);
        Transform.Position = Place(target.Front, progress);
        if (shot.Art is not { } art) return;
        // The shot's own object is mirrored by its side, so the same turn rolls either way.
        picture.Transform.LocalEulerAngles = new(0, 0, -art.Turn - art.Spin * progress);
    }

    void Turn(Vector3 place) => (side, from, startX) = (shot.Side, place, shot.Transform.Position.X);

    Vector3 Place(Vector3 to, float progress)
    {
        var place = Vector3.Lerp(from, to, progress);
        switch (shot.Art?.Path)
        {
            case ShotPath.Thrown:
                place.Y += thrownHeight * 4 * progress * (1 - progress);
                break;
            case ShotPath.Ground:
                place.Y = BattleLine.Units(shot.Art.Size * .42f);
                break;
            case ShotPath.Falling:
                place = new(to.X - (to.X - from.X) * .45f * (1 - progress), to.Y + skyHeight * (1 - progress), to.Z);
                break;
        }
        return place;
    }

    FighterPicture? PictureOf(VellCombatSystem.Side of) => combatSystem.GetCharacterControllerForSide(of)?.Get<FighterPicture>();
}
