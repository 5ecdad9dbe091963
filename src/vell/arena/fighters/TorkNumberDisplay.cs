using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Whether a popup shows damage or healing, and whether it concerns the alien that shows it or another one.</summary>
public enum TorkNumberDisplayType
{
    DamageSelf,
    DamageOther,
    HealSelf,
    HealOther,
}

/// <summary>A popup: the change of a meter, or a word.</summary>
/// <param name="NormalizedSize">From 0 for the smallest popup to 1 for the largest. A normal hit has .5.</param>
/// <param name="Colour">Keeps this colour until it has faded. Null for the colour of the meter.</param>
/// <param name="Look">The style of a word with its own colour. Null for the usual one.</param>
public readonly record struct TorkNumber(
    string Text, float NormalizedSize, CombatTorkMeterType? MeterType, TorkNumberDisplayType HealthNumberType,
    Color? Colour = null, TextStyle? Look = null, PopupKind Kind = PopupKind.Word)
{
    public bool IsHealing => HealthNumberType is TorkNumberDisplayType.HealSelf or TorkNumberDisplayType.HealOther;
}

/// <summary>Shows the numbers that rise from an alien, and the words beside it.</summary>
public sealed partial class TorkNumberDisplay : Component
{
    /// <summary>By how much a hit has to differ from a normal one to be shown larger or smaller.</summary>
    const float Tolerance = .005f;

    /// <summary>In real time, like the popups' movement.</summary>
    const float SecondsBetweenPopups = .3f;

    readonly LensManager<Lens> hideNumbersOverrides = new();
    readonly Queue<TorkNumber> waitingNumbers = new();
    float nextPopupTime;
    CombatTorkInstance combatTorkInstance = null!;

    public event Action<TorkNumber>? OnShow;

    /// <summary>Popups that are created while the lens is held are lost.</summary>
    public Lens RequestHideNumbers() => hideNumbersOverrides.CreateLens();

    /// <param name="modifier">Above 1 for a hit that was strengthened, below 1 for one that was weakened.</param>
    public void CreateDamageNumber(int amount, float modifier, CombatTorkMeterType meterType, TorkNumberDisplayType healthNumberType)
    {
        var culture = System.Globalization.CultureInfo.InvariantCulture;
        string text = meterType == CombatTorkMeterType.Burst
            ? amount.ToString(culture)
            : MathF.Floor(amount / (float)combatTorkInstance.GetMeter(meterType).WholeValue * 100).ToString(culture) + "%";
        var number = new TorkNumber(text, modifier > 1 + Tolerance ? 1 : modifier < 1 - Tolerance ? 0 : .5f, meterType, healthNumberType);
        Show(number with
        {
            Kind = number.IsHealing ? PopupKind.Healing : number.NormalizedSize == 0 || amount == 0 ? PopupKind.BlockedBlow
                : number.NormalizedSize == 1 ? PopupKind.StrongBlow : PopupKind.Blow,
        });
    }

    /// <param name="meterType">Selects the colour of the word if there is no <paramref name="colour"/>.</param>
    public void CreateText(
        string text, float normalizedSize, TorkNumberDisplayType healthNumberType, CombatTorkMeterType? meterType = null, Color? colour = null,
        TextStyle? look = null) => Show(new(text, normalizedSize, meterType, healthNumberType, colour, look));

    protected override void Frame() => PopUpNext();

    /// <summary>Drops the waiting popups, which would be out of date later.</summary>
    protected override void Deactivated() => waitingNumbers.Clear();

    void Show(TorkNumber number)
    {
        if (hideNumbersOverrides.AnyLensesExist()) return;
        OnShow?.Invoke(number);
        waitingNumbers.Enqueue(number);
        PopUpNext();
    }

    void PopUpNext()
    {
        if (waitingNumbers.Count == 0 || World.Time.UnscaledNow < nextPopupTime) return;
        nextPopupTime = World.Time.UnscaledNow + SecondsBetweenPopups;
        PopUp(waitingNumbers.Dequeue());
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public TorkNumberDisplay Create(CombatTorkInstance combatTorkInstance)
        {
            var display = instantiator.Create<TorkNumberDisplay>();
            display.combatTorkInstance = combatTorkInstance;
            return display;
        }
    }
}
