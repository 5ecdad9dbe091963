using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Game.Battle;

/// <summary>Shows the numbers and words that rise from a fighter, one after the other, so that many hits at once stay readable.</summary>
public sealed partial class VellNumberDisplay : VantrelInitializableBehaviour
{
    const float SecondsBetweenPopups = .2f;

    /// <summary>By how much a hit's modifier must differ from 1 for its number to be larger or smaller.</summary>
    const float Tolerance = .005f;

    /// <summary>By how much a hit's modifier must differ from 1 for the hit to count as strong or blocked.</summary>
    const float StrikingDifference = .2f;

    // Missing in simulated fights, which have neither a screen nor cameras.
    [InjectOptional] readonly ClashUIHealthNumberManager.Factory? HealthNumberManagerFactory;
    [InjectOptional] readonly DamageNumbersCanvas? damageNumbersCanvas;
    [InjectOptional] readonly MatchCameraProvider? matchCameraProvider;
    [InjectOptional] readonly TileBackingUI? backingUi;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    readonly LensManager<Lens> hideNumbersOverrides = new();
    readonly Queue<QueuedVellNumberInfo> queue = new();
    VellCharacterBattleController battleController = null!;
    Routine? queueRunRoutine;

    readonly record struct QueuedVellNumberInfo(
        Action<QueuedVellNumberInfo> ToCall, int Amount = 0, float Modifier = 1, VellTextDisplayType HealthTextType = default);

    /// <param name="modifier">The factor by which buffs have changed the damage.</param>
    public void CreateDamageNumber(int amount, float modifier, VellTextDisplayType type) => Enqueue(new(NumberDisplay, amount, modifier, type));

    /// <param name="normalizedSize">From 0 for the smallest text to 1 for the largest.</param>
    public void CreateText(
        string text, float normalizedSize, Color baseColor, Color tintColor, TextStyle? material, TextStyle? tintMaterial, VellTextDisplayType type)
    {
        var defaultStyle = gameConstants.ColourTable.DefaultDamageMaterial;
        Enqueue(new(_ => HealthNumberManagerFactory!.CreateTextOneShot(
            Place(type, normalizedSize, PopupKind.Word), text, baseColor, tintColor, material ?? defaultStyle, tintMaterial ?? defaultStyle)));
    }

    /// <param name="animateToMeters">Ignored.</param>
    public void CreateText(string text, float normalizedSize, VellTextDisplayType type, bool animateToMeters) =>
        Enqueue(new(_ => CreateTextOneShot(text, normalizedSize, type, PopupKind.Word)));

    /// <summary>Until the returned lens finishes, new numbers are dropped. Numbers that are already queued still appear.</summary>
    public Lens RequestHideNumbers() => hideNumbersOverrides.CreateLens();

    void Enqueue(QueuedVellNumberInfo info)
    {
        if (HealthNumberManagerFactory == null || hideNumbersOverrides.AnyLensesExist()) return;
        queue.Enqueue(info);
        if (queueRunRoutine is not { IsRunning: true }) StartRoutine(ref queueRunRoutine, RunQueue());
    }

    IEnumerator RunQueue()
    {
        while (queue.TryDequeue(out var next))
        {
            next.ToCall(next);
            yield return new WaitSeconds(SecondsBetweenPopups);
        }
    }

    void NumberDisplay(QueuedVellNumberInfo info)
    {
        float size = info.Modifier > 1 + Tolerance ? 1 : info.Modifier < 1 - Tolerance ? 0 : .5f;
        CreateTextOneShot(info.Amount.ToString(CultureInfo.InvariantCulture), size, info.HealthTextType, GetKind(info));
    }

    static PopupKind GetKind(QueuedVellNumberInfo info) =>
        info.HealthTextType >= VellTextDisplayType.HealSelf ? PopupKind.Healing
        : info.Modifier >= 1 + StrikingDifference ? PopupKind.StrongBlow
        : IsBlocked(info.Modifier) ? PopupKind.BlockedBlow : PopupKind.Blow;

    /// <summary>Whether the number of a hit with this modifier is shown with a shield.</summary>
    internal static bool IsBlocked(float modifier) => modifier <= 1 - StrikingDifference;

    void CreateTextOneShot(string text, float normalizedSize, VellTextDisplayType type, PopupKind kind)
    {
        var colours = gameConstants.ColourTable;
        var effectType = type > VellTextDisplayType.DamageOther ? HealthEffectType.Heal : HealthEffectType.Damage;
        HealthNumberManagerFactory!.CreateTextOneShot(Place(type, normalizedSize, kind), text, colours.GetDamageColour(effectType),
            colours.GetDamageTint(effectType), colours.GetDamageBaseMaterial(effectType), colours.GetDamageTintMaterial(effectType));
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public VellNumberDisplay Create(VellCharacterBattleController battleController)
        {
            var display = instantiator.Create<VellNumberDisplay>();
            display.battleController = battleController;
            return display;
        }
    }
}
