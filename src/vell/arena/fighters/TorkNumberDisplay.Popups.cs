using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.Arena;

// How they are seen. A number flies from the alien towards the health of the one whom it concerns; a word stays where it was said.
public sealed partial class TorkNumberDisplay
{
    /// <summary>Of the canvas, around its middle: where popups begin.</summary>
    const float StartRoom = .45f;

    /// <summary>Of the way to the health bar, at the beginning.</summary>
    const float StartsAfter = .5f;
    const float SmallestScale = 1, LargestScale = 2;

    /// <summary>Words stay on their team's side of the middle. They don't rise, or they would meet the numbers at the health bars.</summary>
    const float FromTheMiddle = 230;

    /// <summary>Below the middle of the canvas, so that one word has room over another and both are below the status icons.</summary>
    const float BelowTheMiddle = 260;

    // While the screen's own bars are away, numbers rise in the world itself.
    const float WorldRise = 12.5f, WorldScale = 1.5f;

    static readonly float overTheFeet = BattleLine.FromPixels(150);

    // Fights that nobody watches have neither screen nor cameras.
    [InjectOptional] readonly ClashUIHealthNumberManager.Factory? popups;
    [InjectOptional] readonly DamageNumbersCanvas? canvas;
    [InjectOptional] readonly MatchCameraProvider? cameras;
    [InjectOptional] readonly TileBackingUI? backing;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    void PopUp(in TorkNumber number)
    {
        if (popups == null || canvas == null || cameras == null) return;
        var colours = gameConstants.ColourTable;
        var effect = number.IsHealing ? HealthEffectType.Heal : HealthEffectType.Damage;
        // The look of a blow has a sign of its own.
        string text = number.Kind == PopupKind.Word ? number.Text : number.Text.TrimStart('-');
        if (number.Colour is { } own)
        {
            var look = number.Look ?? colours.DefaultDamageMaterial;
            popups.CreateTextOneShot(Place(number), text, own, own.WithAlpha(0), look, look);
            return;
        }
        var colour = number.MeterType is { } meter ? colours.GetDamageColour(SequenceOf(meter), effect) : colours.GetDamageColour(effect);
        popups.CreateTextOneShot(Place(number), text,
            colour, colours.GetDamageTint(effect), colours.GetDamageBaseMaterial(effect), colours.GetDamageTintMaterial(effect));
    }

    ClashUIHealthNumberManager.PositionConfig Place(in TorkNumber number)
    {
        var rig = Object.GetInParents<TorkAnimationRig>(includeInactive: true);
        Vector3? above = rig?.GetInChildren<SaucerRider>() is { } rider ? rider.Feet + new Vector3(0, overTheFeet, 0) : null;
        float scale = float.Lerp(SmallestScale, LargestScale, number.NormalizedSize);
        if (above is { } from && backing != null && backing.HideState.TryGetCurrentValue(out var mode) && mode == HUDHideMode.HidingAll
            && rig!.GetContextAndPosition().EffectsParent is { } shot)
            return new(shot, true, shot.ToLocal(from), shot.ToLocal(from + new Vector3(0, WorldRise, 0)), scale * WorldScale, number.Kind);
        var (start, end) = GetPath(number, above);
        return new(canvas!.ContentContainer, false, new(start, 0), new(end, 0), scale, number.Kind);
    }

    (Vector2 Start, Vector2 End) GetPath(in TorkNumber number, Vector3? above)
    {
        var content = (UIRect)canvas!.ContentContainer;
        var place = above is { } point ? canvas.Project(cameras!.CombatCamera, point, StartRoom) : content.Rect.Center;
        if (number.Kind == PopupKind.Word || number.MeterType is not { } meter)
        {
            var (middle, isLeft) = (content.Rect.Center.X, combatTorkInstance.TeamType == TeamType.Player);
            place.X = isLeft ? MathF.Min(place.X, middle - FromTheMiddle) : MathF.Max(place.X, middle + FromTheMiddle);
            place.Y = MathF.Min(place.Y, content.Rect.Center.Y - BelowTheMiddle);
            return (place, place);
        }
        bool isOwn = number.HealthNumberType is TorkNumberDisplayType.DamageSelf or TorkNumberDisplayType.HealSelf;
        var side = isOwn == (combatTorkInstance.TeamType == TeamType.Player) ? canvas.LeftTransforms : canvas.RightTransforms;
        var anchor = meter switch
        {
            CombatTorkMeterType.Stability => side.StabilityAnchor,
            CombatTorkMeterType.Burst => side.BurstAnchor,
            _ => side.StaminaAnchor,
        };
        var goal = content.ToLocal(anchor.Position);
        return (Vector2.Lerp(place, new(goal.X, goal.Y), StartsAfter), new(goal.X, goal.Y));
    }

    static TorkSequenceType SequenceOf(CombatTorkMeterType meter) => meter switch
    {
        CombatTorkMeterType.Burst => TorkSequenceType.BaseBurst,
        CombatTorkMeterType.Stability => TorkSequenceType.BaseStability,
        _ => TorkSequenceType.BaseStamina,
    };
}
