using Vell.Game.BattleUi;

namespace Vell.Game.Battle;

public sealed partial class VellNumberDisplay
{
    /// <summary>How far popups rise on the canvas.</summary>
    [Authored] internal float verticalOffsetCanvas = 250;

    // Popups in the world: how far above the fighter's feet they start, and how far they rise from there.
    [Authored] internal float verticalOffsetHealStart, verticalOffsetHealFinish = 6.5f;
    [Authored] internal float verticalOffsetDamageStart = 2.5f, verticalOffsetDamageFinish = 15.5f;
    [Authored] internal float verticalOffsetTextStart = 2.5f, verticalOffsetTextFinish = 2.5f;

    // The share of the canvas within which popups start and end.
    [Authored] internal float screenRectHealStartClampScale = .75f, screenRectHealEndClampScale = .75f;
    [Authored] internal float screenRectDamageStartClampScale = .65f, screenRectDamageEndClampScale = .95f;
    [Authored] internal float screenRectTextStartClampScale = .55f, screenRectTextEndClampScale = .55f;

    // The scales of a popup with the normalised sizes 0 and 1.
    [Authored] internal float smallestScaleSize = 1, largestScaleSize = 2;
    [Authored] internal float worldSpaceScaleMultiplier = 1.5f;

    readonly record struct Path(float StartOffset, float FinishOffset, float StartClamp, float EndClamp);

    Path GetPath(VellTextDisplayType type) => type switch
    {
        VellTextDisplayType.DamageSelf or VellTextDisplayType.DamageOther =>
            new(verticalOffsetDamageStart, verticalOffsetDamageFinish, screenRectDamageStartClampScale, screenRectDamageEndClampScale),
        VellTextDisplayType.HealSelf or VellTextDisplayType.HealOther =>
            new(verticalOffsetHealStart, verticalOffsetHealFinish, screenRectHealStartClampScale, screenRectHealEndClampScale),
        _ => new(verticalOffsetTextStart, verticalOffsetTextFinish, screenRectTextStartClampScale, screenRectTextEndClampScale),
    };

    ClashUIHealthNumberManager.PositionConfig Place(VellTextDisplayType type, float normalizedSize, PopupKind kind)
    {
        float scale = float.Lerp(smallestScaleSize, largestScaleSize, normalizedSize);
        var path = GetPath(type);
        var (parent, position) = battleController.GetContextAndPosition();
        Vector3? start = parent == null ? null : AlignWithPicture(parent.ToWorld(position)) + new Vector3(0, path.StartOffset, 0);

        // While all of the HUD is hidden, popups appear in the world instead of on the canvas.
        if (start is { } worldStart && backingUi != null && backingUi.HideState.TryGetCurrentValue(out var mode) && mode == HUDHideMode.HidingAll)
            return new(parent!, IsWorldSpace: true, parent!.ToLocal(worldStart), parent.ToLocal(worldStart + new Vector3(0, path.FinishOffset, 0)),
                scale * worldSpaceScaleMultiplier, kind);

        var canvas = (UIRect)damageNumbersCanvas!.ContentContainer;
        var (startPoint, endPoint) = start is { } point
            ? (Project(point, path.StartClamp), Project(point, path.EndClamp))
            : (canvas.Rect.Center, canvas.Rect.Center);
        return new(canvas, IsWorldSpace: false, new(startPoint, 0), new(endPoint + new Vector2(0, verticalOffsetCanvas), 0), scale, kind);
    }

    /// <summary>Running fighters are drawn beside their actual position, so numbers start at the x of the picture.</summary>
    Vector3 AlignWithPicture(Vector3 position) => battleController.Get<FighterPicture>() is { } picture ? position with { X = picture.NumbersX } : position;

    Vector2 Project(Vector3 point, float clampScale) => damageNumbersCanvas!.Project(matchCameraProvider!.CombatCamera, point, clampScale);
}
