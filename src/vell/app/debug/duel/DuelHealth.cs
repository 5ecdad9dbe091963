/*
 * Polls a Meter once per frame and rewrites the health labels only when its current value differs
 * from the one last shown. Build creates the labels, their animator and the display first, because
 * the component added last needs the finished display and the meter before its first frame. A drop
 * also triggers the shake and spawns a separate flying number, while a rise only changes the text.
 */
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Shows a team's health in exact numbers. Lost health flies off as a number of its own.</summary>
sealed class DuelHealth : Component
{
    // The empty paths mean the animated object itself.
    static readonly StateMachine shakeMachine = new StateMachine("Duel health")
        .Trigger("Shake")
        .State("Rests", new Clip(1).Move("", (0, 0)))
        .State("Shakes", new Clip(.3f).Move("", (0, 0), (.05f, -10), (.15f, 10), (.3f, 0)))
        .FromAny("Shakes", duration: 0, Condition.Triggered("Shake"))
        .Transition("Shakes", "Rests", duration: 0, Condition.Played());

    ClashUIHealthDisplay display = null!;
    Meter health = null!;
    /// <summary>
    /// Starts at 0, so the first frame with positive health counts as a rise: it fills the empty
    /// labels without a shake or a flying number.
    /// </summary>
    float shownHealth;

    public static void Build(TemplateNode parent, Meter health)
    {
        var numbers = parent.Child("Numbers").Fill();
        var animator = numbers.Add<Animator>(animator => animator.Machine = shakeMachine);
        const float NumberWidth = 125, SlashWidth = 30;
        // The three boxes adjoin: 0 to 125, 125 to 155 and 155 to 280. Aligning the numbers
        // towards the slash keeps them beside it whatever their digit count.
        var (current, slash, maximum) = (AddText(0, NumberWidth, "", TextAlign.Right), AddText(NumberWidth, SlashWidth, "/", TextAlign.Center),
            AddText(NumberWidth + SlashWidth, NumberWidth, "", TextAlign.Left));
        var display = numbers.Add<ClashUIHealthDisplay>(display =>
            (display.currentHealthText, display.slashText, display.maxHealthText, display.healthDisplayAnimator) = (current, slash, maximum, animator));
        parent.Add<DuelHealth>(component => (component.display, component.health) = (display, health));

        Label AddText(float x, float width, string text, TextAlign align) =>
            numbers.Child("Part").Rect(Anchor.Left, x, 3, width, 40).Text(text, TextStyles.SmallNumber, align);
    }

    protected override void Frame()
    {
        float currentHealth = health.CurrentValue.Current;
        // A change of the maximum alone doesn't get past this check; it appears with the next
        // change of current health.
        if (currentHealth == shownHealth) return;
        display.SetMaxHealth(health.WholeValue);
        display.SetCurrentHealth(currentHealth);
        if (currentHealth < shownHealth)
        {
            display.Shake();
            // Needs the old shownHealth, so the assignment below must stay last: a fall from 100
            // to 70 gives 30.
            ShowLostHealth(shownHealth - currentHealth);
        }
        shownHealth = currentHealth;
    }

    void ShowLostHealth(float lostHealth)
    {
        var number = Object.CreateChild("Lost", isRect: true);
        var text = number.Add<Label>(label => label.Style = TextStyles.Number);
        var flying = number.Add<ClashUIHealthNumber>(flying => flying.text = text);
        flying.SetHealthNumberInfo($"-{lostHealth:0}", 44, Palette.Coral, bounceCurve: Curve.Line(0, 0, 1, 1));
        flying.AnimateDamage(start: new(0, 30, 0), end: new(140, 60, 0), duration: .9f, heightBounceAmount: 60, scaleBegin: 1, scaleEnd: .7f);
    }
}
