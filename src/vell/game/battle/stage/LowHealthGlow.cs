namespace Vell.Game.Battle;

/// <summary>While the player's team is nearly beaten, a red light beats like a heart behind its fighter.</summary>
public sealed class LowHealthGlow : Component
{
    const float FadeTime = .6f, BeatTime = 1.1f, Brightest = 1;

    [Authored] internal SpriteRenderer light = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    float strength;

    protected override void Frame()
    {
        strength = Math.Clamp(strength + (combatSystem.IsPlayerInDanger ? 1 : -1) * World.Time.Delta / FadeTime, 0, 1);
        light.Object.SetActive(strength > 0);
        if (strength > 0) light.Color = light.Color.WithAlpha(strength * Brightest * (.5f + .5f * Beat(World.Time.Phase(BeatTime) * BeatTime)));
    }

    /// <summary>Returns the brightness of a heartbeat: two strokes and a rest.</summary>
    static float Beat(float time) => MathF.Max(Stroke(time), .7f * Stroke(time - .26f));
    static float Stroke(float time) => time < 0 ? 0 : MathF.Exp(-time * 7);
}
