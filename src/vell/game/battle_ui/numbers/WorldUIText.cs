using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>
/// A number or short text over the battlefield. It plays its animation once, in real time, and then resolves <see cref="FinishedPromise"/>.
/// </summary>
public sealed class WorldUIText : Component
{
    /// <summary>The animator's parameter for the position in the animation, from 0 to 1.</summary>
    const string PositionParameter = "Position";

    /// <summary>How far the letters' lower edge is blended from white to their colour, and their outline from that colour to ink.</summary>
    const float Saturation = .75f, OutlineDepth = .6f;

    [Inject] readonly GameConstantsScriptable constants = null!;

    [Authored] internal Label text = null!;
    [Authored] internal Animator animator = null!;
    [Authored] internal string healingStateName = "";
    [Authored] internal List<string> damageStateNames = [];
    readonly Deferred finishedDeferred = new();
    string stateToAnimate = "";
    bool isAnimating;
    Color baseColor = Color.White, tintColor = Color.White;
    TextStyle baseLook = TextStyles.Damage, tintLook = TextStyles.Damage;

    /// <summary>Driven by the animation: 0 is the base colour, 1 the tint.</summary>
    public float TintAmount { get; set; }

    /// <summary>A sign or icon in front of the text, which tells the meaning without the colour.</summary>
    public string Sign { get; set; } = "";

    public IPromise FinishedPromise => finishedDeferred;

    public void SetHealthNumberInfo(string text, Color baseColor, Color tintColor, TextStyle? baseMaterial, TextStyle? tintMaterial)
    {
        this.text.Text = Sign + text;
        (this.baseColor, this.tintColor) = (baseColor, tintColor);
        var defaultLook = TextStyles.Damage with { OutlineColor = Color.Lerp(baseColor.WithAlpha(1), Palette.Ink, OutlineDepth) };
        (baseLook, tintLook) = (baseMaterial ?? defaultLook, tintMaterial ?? defaultLook);
        stateToAnimate = damageStateNames[0];
        UpdateColours();
    }

    /// <summary>Starts the popup's animation. Hides a callback of components that isn't used here.</summary>
    public new void Animate()
    {
        if (!isAnimating && finishedDeferred.IsPending()) StartRoutine(Play());
    }

    protected override void LateFrame() => UpdateColours();

    IEnumerator Play()
    {
        isAnimating = true;
        var combatConstants = constants.CombatConstantsScriptable;
        float duration = float.Lerp(combatConstants.MaxDamageNumbersDuration, combatConstants.MinDamageNumbersDuration, combatConstants.CombatSpeed);
        animator.Play(stateToAnimate);
        // A text that is created after this frame's animations would be seen at full size for one frame before it grows.
        animator.Evaluate(0);
        yield return null;
        for (float time = 0; time < duration; time += World.Time.UnscaledDelta)
        {
            animator.SetFloat(PositionParameter, time / duration);
            yield return null;
        }
        animator.SetFloat(PositionParameter, 1);
        finishedDeferred.Resolve();
        isAnimating = false;
    }

    void UpdateColours()
    {
        var color = Color.Lerp(baseColor, tintColor, TintAmount);
        text.Fill = CornerColors.Vertical(Color.White, Color.Lerp(Color.White, color.WithAlpha(1), Saturation));
        text.Color = Color.White.WithAlpha(color.A);
        text.Look = TintAmount > .5f ? tintLook : baseLook;
    }
}
