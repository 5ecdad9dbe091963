using Vell.Game.Board;

namespace Vell.Game.Battle;

/// <summary>
/// The light in which each side enters. It belongs <see cref="Distance"/> ahead of the battle's camera, as its child, and grows with what
/// the camera sees.
/// </summary>
static class IntroEffectTemplates
{
    public const float Distance = 100;

    /// <summary>Of a pixel of the arena at that distance and as large as the effects are shown.</summary>
    const float PixelSize = Distance * MathF.PI / 180 / VellIntroEffects.ScalePerDegree / BattleConsole.FightHeight;

    static readonly StateMachine entrance = new StateMachine("Entrance").Trigger("In").Trigger("Out")
        .State("Hidden", Opacity(1, (0, 0)))
        .State("Shown", Opacity(8, (0, 0), (.2f, 1, Ease.Out)).Scale("Rays", (0, .3f), (.35f, 1, Ease.Back)).Turn("Rays", (0, 0), (8, 96, Ease.Linear)))
        .State("Gone", Opacity(.3f, (0, 1), (.3f, 0, Ease.In)))
        .FromAny("Shown", 0, Condition.Triggered("In"))
        .FromAny("Gone", 0, Condition.Triggered("Out"));

    [Template("Prefabs/CombatSystem/IntroEffects")]
    static void IntroEffects(TemplateNode effects) => effects.Add<VellIntroEffects>(intro => (intro.leftIntroEffect, intro.rightIntroEffect) =
        (Entrance(effects.Child("Left"), "glow_amber", -272), Entrance(effects.Child("Right"), "glow_coral", 338)));

    static SceneObject Entrance(TemplateNode side, string glow, float x)
    {
        side.Layer(Layers.Battle).Place(x * PixelSize, -267 * PixelSize);
        Light(side.Child("Rays"), "rays", 900);
        Light(side.Child("Glow"), glow, 860);
        side.Add<Animator>(animator => animator.Machine = entrance);
        return side.Object;
    }

    static void Light(TemplateNode node, string sprite, float size) => node.Add<SpriteRenderer>(light =>
    {
        light.Sprite = node.Resources.Load<Sprite>("kit/fx/" + sprite);
        light.PixelsPerUnit = light.Sprite.Size.X / size / PixelSize;
        (light.SortingLayer, light.SortingOrder) = (SortingLayers.Background, 100);
    });

    static Clip Opacity(float length, params ClipKey[] keys) => new Clip(length)
        .Set<SpriteRenderer>("Glow", static (light, value) => light.Color = light.Color.WithAlpha(value * .9f), keys)
        .Set<SpriteRenderer>("Rays", static (light, value) => light.Color = light.Color.WithAlpha(value * .5f), keys);
}
