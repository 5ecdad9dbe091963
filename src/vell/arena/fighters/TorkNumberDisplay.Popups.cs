using Vell.Game.Battle;
using Vell.Game.BattleUi;

namespace Vell.Arena;

// This part of the class shows the popups. Numbers fly to the health bar of the alien that they concern; words stay where they appear.
public sealed partial class TorkNumberDisplay
{
    /// <summary>Popups begin within this fraction of the canvas, around its centre.</summary>
    const float StartAreaFraction = .45f;

    /// <summary>Numbers begin after this fraction of the way to the health bar.</summary>
    const float StartFraction = .5f;
    const float SmallestScale = 1, LargestScale = 2;

    /// <summary>Words are at least this far from the middle, on their team's side. They don't rise, or they would meet the numbers at the health bars.</summary>
    const float MinDistanceFromMiddle = 230;

    /// <summary>Words are at least this far below the centre of the canvas, so that two of them fit one above the other below the status icons.</summary>
    const float MinDistanceBelowCentre = 260;

    // While the health bars on the screen are hidden, numbers rise in the world itself.
    const float WorldRise = 12.5f, WorldScale = 1.5f;

    static readonly float heightAboveFeet = BattleLine.FromPixels(150);

    // Null in headless fights, which have neither screen nor cameras.
    [InjectOptional] readonly ClashUIHealthNumberManager.Factory? popups;
    [InjectOptional] readonly DamageNumbersCanvas? canvas;
    [InjectOptional] readonly MatchCameraProvider? cameras;
    [InjectOptional] readonly TileBackingUI? hudVisibility;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    void PopUp(in TorkNumber number)
    {
        if (popups == null || canvas == null || cameras == null) return;
        var colours = gameConstants.ColourTable;
        var effect = number.IsHealing ? HealthEffectType.Heal : HealthEffectType.Damage;
        // Removes the minus sign, as the popup for damage adds a sign of its own.
        string text = number.Kind == PopupKind.Word ? number.Text : number.Text.TrimStart('-');
        if (number.Colour is { } customColour)
        {
            var style = number.Look ?? colours.DefaultDamageMaterial;
            popups.CreateTextOneShot(GetPosition(number), text, customColour, customColour.WithAlpha(0), style, style);
            return;
        }
        var colour = number.MeterType is { } meter ? colours.GetDamageColour(ToSequenceType(meter), effect) : colours.GetDamageColour(effect);
        popups.CreateTextOneShot(GetPosition(number), text,
            colour, colours.GetDamageTint(effect), colours.GetDamageBaseMaterial(effect), colours.GetDamageTintMaterial(effect));
    }

    ClashUIHealthNumberManager.PositionConfig GetPosition(in TorkNumber number)
    {
        var rig = Object.GetInParents<TorkAnimationRig>(includeInactive: true);
        var shot = rig?.GetContextAndPosition().EffectsParent;
        // Null while no camera shot shows the alien, and always on battlefields without shots. The middle of the screen then takes the place of the alien.
        Vector3? fighterPoint = shot != null && rig!.GetInChildren<SaucerRider>() is { } rider ? rider.Feet + new Vector3(0, heightAboveFeet, 0) : null;
        float scale = float.Lerp(SmallestScale, LargestScale, number.NormalizedSize);
        if (shot != null && fighterPoint is { } origin && hudVisibility != null && hudVisibility.HideState.TryGetCurrentValue(out var mode)
            && mode == HUDHideMode.HidingAll)
            return new(shot, IsWorldSpace: true, shot.ToLocal(origin), shot.ToLocal(origin + new Vector3(0, WorldRise, 0)), scale * WorldScale, number.Kind);
        var (start, end) = GetPath(number, fighterPoint);
        return new(canvas!.ContentContainer, IsWorldSpace: false, new(start, 0), new(end, 0), scale, number.Kind);
    }

    (Vector2 Start, Vector2 End) GetPath(in TorkNumber number, Vector3? fighterPoint)
    {
        var content = (UIRect)canvas!.ContentContainer;
        var start = fighterPoint is { } point ? canvas.Project(cameras!.CombatCamera, point, StartAreaFraction) : content.Rect.Center;
        if (number.Kind == PopupKind.Word || number.MeterType is not { } meter)
        {
            var (middle, isLeft) = (content.Rect.Center.X, combatTorkInstance.TeamType == TeamType.Player);
            start.X = isLeft ? MathF.Min(start.X, middle - MinDistanceFromMiddle) : MathF.Max(start.X, middle + MinDistanceFromMiddle);
            start.Y = MathF.Min(start.Y, content.Rect.Center.Y - MinDistanceBelowCentre);
            return (start, start);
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
        return (Vector2.Lerp(start, new(goal.X, goal.Y), StartFraction), new(goal.X, goal.Y));
    }

    static TorkSequenceType ToSequenceType(CombatTorkMeterType meter) => meter switch
    {
        CombatTorkMeterType.Burst => TorkSequenceType.BaseBurst,
        CombatTorkMeterType.Stability => TorkSequenceType.BaseStability,
        _ => TorkSequenceType.BaseStamina,
    };
}
