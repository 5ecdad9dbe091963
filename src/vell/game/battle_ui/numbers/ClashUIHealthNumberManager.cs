/*
 * Moves a popup from start to finish and, in the world, keeps it facing the camera at a constant
 * apparent size. The factory copies the popup, sets its positions and then has it create a text or
 * a stamina display on its panel. The popup lives until that content's promise completes, not
 * until the movement ends.
 */
using System.Collections;

namespace Vell.Game.BattleUi;

/// <summary>A popup over a battlefield. It moves to its place in real time, while the text on it plays its own animation.</summary>
public sealed partial class ClashUIHealthNumberManager : VantrelInitializableBehaviour
{
    /// <summary>Popups in the world are scaled so that they look as large as on a canvas of this height.</summary>
    const float CanvasHeight = 2000;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly MatchCameraProvider matchCameraProvider = null!;
    [Inject] readonly GameConstantsScriptable constants = null!;

    [Authored] internal SceneObject WorldUITextResource = null!, ScreenUITextResource = null!, WorldUIStaminaCompResource = null!;
    [Authored] internal Transform healthNumberPanel = null!;
    [Authored] internal Curve positionTweenCurveX = Curve.Line(0, 0, 1, 1), positionTweenCurveY = Curve.Line(0, 0, 1, 1);
    internal Vector3 start, finish;
    internal bool isWorldSpace;
    Camera combatCamera = null!;

    /// <summary>
    /// Doesn't clamp: mapping .25 from .5–1 to 1–0 gives 1.5, which the fade of ClashUIHealthNumber
    /// cuts to 1. The input range must not be empty.
    /// </summary>
    public static float map(float x, float inMin, float inMax, float outMin, float outMax) =>
        (x - inMin) * (outMax - outMin) / (inMax - inMin) + outMin;

    /// <param name="baseMaterial">The text's style. Null for the usual one, as with <paramref name="tintMaterial"/>.</param>
    public WorldUIText CreateText(
        string text, bool isWorldSpace, TextStyle? baseMaterial, TextStyle? tintMaterial, float scale, Color baseColor, Color tintColor, PopupKind kind = default)
    {
        // The scale goes on the copy, because FaceCamera overwrites the scale of the popup itself
        // in the world.
        var popupText = instantiator.Copy<WorldUIText>(isWorldSpace ? WorldUITextResource : ScreenUITextResource, healthNumberPanel);
        (popupText.Transform.LocalScale, popupText.Transform.LocalPosition) = (new(scale, scale, 1), default);
        if (popupText.Get<Canvas>() is { } canvas) canvas.Camera = matchCameraProvider.CombatCamera;
        popupText.Get<PopupLook>()?.Show(kind, text);
        popupText.SetHealthNumberInfo(text, baseColor, tintColor, baseMaterial, tintMaterial);
        popupText.Animate();
        return popupText;
    }

    /// <param name="normalizedSize">0 for the normal size, 1 for twice that size.</param>
    public WorldUIStaminaComp CreateStaminaComp(float amount, float normalizedSize, HealthEffectType type)
    {
        var staminaPopup = instantiator.Copy<WorldUIStaminaComp>(WorldUIStaminaCompResource, healthNumberPanel);
        float scale = 1 + normalizedSize;
        (staminaPopup.Transform.LocalScale, staminaPopup.Transform.LocalPosition) = (new(scale, scale, 1), default);
        staminaPopup.SetInfo(amount, type);
        staminaPopup.Animate();
        return staminaPopup;
    }

    /// <summary>
    /// Separate curves for X and Y allow a bent path. The Z of start and finish is ignored.
    /// </summary>
    public Vector3 CalculateTargetPosition(float time, float duration)
    {
        float progress = time / duration;
        return new(
            start.X + (finish.X - start.X) * positionTweenCurveX.Evaluate(progress),
            start.Y + (finish.Y - start.Y) * positionTweenCurveY.Evaluate(progress), 0);
    }

    protected override void Initialized()
    {
        combatCamera = matchCameraProvider.CombatCamera;
        StartRoutine(MoveToFinish());
        FaceCamera();
    }

    protected override void LateFrame() => FaceCamera();

    IEnumerator MoveToFinish()
    {
        var combatConstants = constants.CombatConstantsScriptable;
        // A combat speed of 0 gives the longest duration, 1 the shortest. The interpolation isn't
        // clamped, so higher speeds shorten it further.
        float duration = float.Lerp(combatConstants.MaxDamageNumbersTweenDuration, combatConstants.MinDamageNumbersTweenDuration, combatConstants.CombatSpeed);
        for (float time = 0; time < duration; time += World.Time.UnscaledDelta)
        {
            Transform.LocalPosition = CalculateTargetPosition(time, duration);
            yield return null;
        }
        // The loop ends without drawing the full progress, so this puts the popup exactly at the
        // end of its curves.
        Transform.LocalPosition = CalculateTargetPosition(duration, duration);
    }

    void FaceCamera()
    {
        if (!isWorldSpace || !combatCamera.IsAlive()) return;
        // The visible height at this distance, divided by the canvas height, is the size of one
        // canvas unit. At distance 10 and a field of view of 60 degrees that is 11.55 / 2000, or
        // about .0058; twice the distance doubles it.
        float distance = Vector3.Distance(combatCamera.Transform.Position, Transform.Position);
        Transform.Rotation = combatCamera.Transform.Rotation;
        // 360 instead of 180, because the tangent needs half the angle.
        Transform.LocalScale = new(2 * distance * MathF.Tan(combatCamera.FieldOfView * MathF.PI / 360) / CanvasHeight);
    }
}
